namespace Grimsquad.Presentation;

/// <summary>Shows one of its pictures after the other, in no order.</summary>
public sealed class RandomSpritePicker : Component
{
    public Sprite[] sprites = [];

    /// <summary>Seconds that a picture stays.</summary>
    public float minWaitTime, maxWaitTime;

    /// <summary>Off, the next one may be the same again.</summary>
    public bool canPickSameTwice = true;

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
