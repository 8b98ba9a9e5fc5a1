using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows a mission's details before it starts: a picture and a hint on the left, the details on the right.</summary>
public abstract class MissionPopup : GameScreen
{
    protected const float DetailsWidth = 556, PictureWidth = 500, PictureHeight = 266;

    private const float PlayHeight = 108;

    public DisableableButton PlayButton { get; private set; } = null!;

    protected Mission currentMission = null!;
    protected bool isPlayable = true;

    protected abstract string title { get; }
    protected abstract Sprite picture { get; }

    /// <summary>Heading and text below the picture.</summary>
    protected abstract (string heading, string text) advice { get; }

    /// <summary>What is to be done, in order. It stands between the heading and the text.</summary>
    protected virtual IEnumerable<ObjectiveDataAsset> tasks => [];

    /// <summary>The mission's number, on which the chest's contents depend.</summary>
    protected abstract int number { get; }

    /// <summary>Whether the mission was won before, which makes its chest smaller.</summary>
    protected abstract bool wasWon { get; }

    protected abstract void LayDetails(SceneObject panel);

    protected abstract void ButtonPlayPressed();

    /// <summary>Destroys the popup; each mission gets a new one.</summary>
    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(title, 1160, 840, panel =>
    {
        panel.AddColumn(Place.AlongLeft(32, PictureWidth, 108, 124), 20, column =>
        {
            LayPicture(column.AddBox(Place.AlongTop(0, PictureHeight), Look.Tile).sceneObject);
            column.AddColumn(Place.Fill(), 6, LayAdvice).Grow();
        });
        LayDetails(panel);
        PlayButton = panel.AddButton(Localizer.text("PLAY"), ButtonKind.Main,
            Place.BottomRight(32, 32, DetailsWidth, PlayHeight), ButtonPlayPressed,
            static face => (face.icon, face.size) = (Icons.Play, 38))
            .WithKey(Key.Enter, PadButton.South).OnPurpose();
        PlayButton.SetState(isPlayable);
    }, close: Close);

    /// <summary>
    /// Adds what a victory pays: the chest with its coins and cards, and hunter points. What the player finds in the mission comes on top.
    /// </summary>
    /// <param name="number">The mission's number, on which the chest's contents depend.</param>
    internal static void AddPay(SceneObject line, Mission mission, int number, bool wasWon)
    {
        var contents = Chests.MissionChest.RowOfMission(number);
        int hunterPoints = GameData.Instance.GetMissionHunterPointsReward(mission);
        line.AddIcon(Pictures.Of(Chests.MissionChest), 72);
        line.AddColumn(Place.Left(0, 0), 0, chest =>
        {
            chest.AddText(Localizer.text(Chests.MissionChest.ChestName), Lettering.Tag, color: Look.Soft);
            chest.AddLine(Place.TopLeft(0, 0), 14, amounts =>
            {
                Add(amounts, Icons.Coin, contents.CoinsAmount);
                Add(amounts, Icons.Cards, wasWon ? contents.DisplayedCardsAmount : contents.TotalTokenAmount);
            });
        });
        if (hunterPoints > 0 && GameData.Instance.unlocks.Has(Unlock.HunterPoints))
            Add(line, Icons.Hunt, hunterPoints);

        static void Add(SceneObject to, IconSet icon, int amount) =>
            to.AddTextWithIcon(icon.solid, Utils.FormatCount(amount), Lettering.StrongBody);
    }

    private static void AddTasks(SceneObject rows, string[] list)
    {
        for (int i = 0; i < list.Length; i++)
        {
            var line = rows.AddLine(Place.AlongTop(0, 0), 14);
            line.AddText($"{i + 1}", Lettering.StrongBody, color: Look.Faint).hasEvenDigits = true;
            line.AddText(list[i], Lettering.StrongBody).Grow();
        }
    }

    private void LayPicture(SceneObject tile)
    {
        tile.AddRect<Image>("Picture", Place.Fill(), image =>
        {
            image.sprite = picture;
            image.radius = 10;
            image.takesPointer = false;
        });
        var plate = tile.AddBox(Place.BottomLeft(10, 10, 0, 72), Look.Plate).sceneObject;
        plate.LineUp(14, left: 6, right: 20);
        AddPay(plate, currentMission, number, wasWon);
    }

    private void LayAdvice(SceneObject column)
    {
        var (heading, text) = advice;
        column.AddParagraph(heading, Lettering.Label, color: Look.Bone);
        string[] list = [.. tasks.Select(static (task, place) => task.Describe(place))];
        if (list is not [var only] || only != heading) // a single task may be the heading
            column.AddColumn(Place.AlongTop(0, 0), 0, rows => AddTasks(rows, list));
        if (text != "")
            column.AddText(Localizer.text("HINT"), Lettering.StrongSmall, color: Look.Soft);
        column.AddParagraph(text, Lettering.Body, color: Look.Soft).Grow().minSize = 18;
    }
}
