namespace Grimsquad.Presentation;

/// <summary>Shows its pictures in random order.</summary>
public sealed class RandomSpritePicker : Component
{
    public Sprite[] sprites = [];

    /// <summary>Bounds of the seconds for which each picture is shown.</summary>
    public float minWaitTime, maxWaitTime;

    /// <summary>Despite its name, prevents the same picture from being shown twice in a row.</summary>
    [SetOutside] public bool canPickSameTwice = true;

    private Image image = null!;
    private int currentSpriteIndex;
    private float timerTail, timerHead;

    protected override void Awake()
    {
        image = Get<Image>()!;
        if (Array.IndexOf(sprites, image.sprite) < 0)
            image.sprite = sprites[0];
    }

    protected override void OnEnable() => (currentSpriteIndex, timerHead) = (Array.IndexOf(sprites, image.sprite), Wait());

    protected override void Update()
    {
        timerTail += Time.delta;
        if (timerTail < timerHead)
            return;
        timerTail -= timerHead;
        timerHead = Wait();
        if (canPickSameTwice)
            AudioSourceAndClips.RandomizeNextSound(sprites.Length, ref currentSpriteIndex);
        else
            currentSpriteIndex = Chance.Sparkle.Range(0, sprites.Length);
        image.sprite = sprites[currentSpriteIndex];
    }

    private float Wait() => Chance.Sparkle.Range(minWaitTime, maxWaitTime);
}
