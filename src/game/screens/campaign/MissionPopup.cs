using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows a mission's details before it starts: a picture and a hint on the left, the details on the right.</summary>
public abstract class MissionPopup : GameScreen
{
    protected const float Width = 1160, Height = 812, Column = 572,
        DetailsWidth = Width - Column - 32, PictureWidth = 500, PictureHeight = 290;

    private const float TaskHeight = 34;

    public DisableableButton PlayButton { get; private set; } = null!;

    protected Mission currentMission = null!;
    protected bool isPlayable = true;

    protected abstract string title { get; }
    protected abstract Sprite picture { get; }

    /// <summary>Heading and text below the picture.</summary>
    protected abstract (string heading, string text) advice { get; }

    /// <summary>What is to be done, in order. It stands between the heading and the text.</summary>
    protected virtual IEnumerable<ObjectiveDataAsset> tasks => [];

    protected abstract void LayDetails(SceneObject panel);

    protected abstract void ButtonPlayPressed();

    /// <summary>Destroys the popup; each mission gets a new one.</summary>
    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(title, Width, Height, panel =>
    {
        panel.AddBox(Place.TopLeft(32, 108, PictureWidth, PictureHeight), Look.Tile);
        panel.AddRect<Image>("Picture", Place.TopLeft(32, 108, PictureWidth, PictureHeight),
            image =>
            {
                image.sprite = picture;
                image.radius = 10;
                image.takesPointer = false;
            });
        var (heading, text) = advice;
        float top = 128 + PictureHeight;
        top += 6 + panel.AddParagraph(heading, Lettering.Label, Place.TopLeft(32, top, PictureWidth, 90), Look.Bone)
            .PreferredHeight(PictureWidth);
        int number = 0;
        foreach (var task in tasks)
        {
            panel.AddText($"{++number}", Lettering.StrongBody, Place.TopLeft(32, top + TaskHeight / 2), Look.Faint);
            panel.AddText(task.Describe(), Lettering.StrongBody, Place.TopLeft(60, top + TaskHeight / 2)).ShrinkTo(PictureWidth - 28);
            top += TaskHeight;
        }
        top += 8;
        panel.AddParagraph(text, Lettering.Body, Place.TopLeft(32, top, PictureWidth, Height - top - 112)).minSize = 18;
        LayDetails(panel);
        PlayButton = panel.AddButton(Localizer.text("PLAY"), ButtonKind.Main,
            Place.BottomRight(32, 32, DetailsWidth, 108), ButtonPlayPressed,
            static face => (face.icon, face.size) = (Icons.Play, 38))
            .WithKey(Key.Enter, PadButton.South);
        PlayButton.SetState(isPlayable);
    }, close: Close);
}
