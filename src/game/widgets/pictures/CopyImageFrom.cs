namespace Grimsquad.Widgets;

/// <summary>Copies the picture of another image.</summary>
[ExternalOnly]
public sealed class CopyImageFrom : Component
{
    public Image OriginalImage = null!, CopiedImage = null!;

    protected override void Start() => CopiedImage.sprite = OriginalImage.sprite;
}
