namespace Grimsquad.Widgets;

/// <summary>Copies the picture of another image, so that it needn't be taken again.</summary>
public sealed class CopyImageFrom : Component
{
    public Image OriginalImage = null!, CopiedImage = null!;

    protected override void Start() => CopiedImage.sprite = OriginalImage.sprite;
}
