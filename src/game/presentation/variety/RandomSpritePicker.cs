namespace Grimsquad.Presentation;

/// <summary>Shows its pictures in random order.</summary>
public sealed class RandomSpritePicker : Component
{
    public Sprite[] sprites = [];

    /// <summary>Bounds of the seconds for which each picture is shown.</summary>
    public float minWaitTime, maxWaitTime;

    /// <summary>Despite its name, prevents the same picture from being shown twice in a row.</summary>
    public bool canPickSameTwice = true;

    private Image _image = null!;
    private int _currentSpriteIndex;
    private float _timerTail, _timerHead;

    protected override void Awake()
    {
        _image = Get<Image>()!;
        if (Array.IndexOf(sprites, _image.sprite) < 0)
            _image.sprite = sprites[0];
    }

    protected override void OnEnable() => (_currentSpriteIndex, _timerHead) = (Array.IndexOf(sprites, _image.sprite), Wait());

    protected override void Update()
    {
        _timerTail += Time.delta;
        if (_timerTail < _timerHead)
            return;
        _timerTail -= _timerHead;
        _timerHead = Wait();
        if (canPickSameTwice)
            AudioSourceAndClips.RandomizeNextSound(sprites.Length, ref _currentSpriteIndex);
        else
            _currentSpriteIndex = Chance.Sparkle.Range(0, sprites.Length);
        _image.sprite = sprites[_currentSpriteIndex];
    }

    private float Wait() => Chance.Sparkle.Range(minWaitTime, maxWaitTime);
}
