/*
 * Builds one small portrait for the row that HorizontalBrowser turns through, and gives the
 * browser its tag, frame and grey state. Add makes the picture from the card, and ProfileScreen
 * copies that picture into the large portrait when the element becomes active.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A small picture of a squad member, in the row below the leader's picture.</summary>
public sealed class LeaderPicture : Component, IBrowsableElement
{
    /// <summary>Five pictures fill the row.</summary>
    public const float Width = 62, Height = 74, Step = Width + 9;

    public Image picture = null!;

    private Skill _card = null!;
    private Image _frame = null!;

    public string CustomTag => _card.Id;
    public bool IsBrowsable { get; private set; } = true;

    /// <summary>
    /// The place counts from the middle of the row and may be negative: -1 lies 71 to the left.
    /// </summary>
    public static LeaderPicture Add(SceneObject row, int place, Skill card) =>
        row.AddRect<LeaderPicture>(card.Id, Place.Center(place * Step, 0, Width, Height), small =>
    {
        small._card = card;
        small.sceneObject.Add<TouchArea>();
        small.sceneObject.AddBox(Place.Fill(), Look.Tile, 8);
        // Parsing throws for an id that is no CharacterIds name, so only character cards may come
        // here.
        small.picture = small.sceneObject.AddIcon(Pictures.Photograph(Enum.Parse<CharacterIds>(card.Id), 720, 860,
            CameraShot.Figure with { height = 2.45f, middle = new Vector3(0, 1.02f, 0) }), Place.Fill());
        small._frame = small.sceneObject.AddBox(Place.Fill(-3, -3, -3, -3), Look.Bone, 10);
        small._frame.outline = 3;
        // Stays hidden until SetActive marks this picture as the chosen one.
        small._frame.enabled = false;
    });

    public void SetActive(bool isActive) => _frame.enabled = isActive;

    public void SetBrowsable(bool isBrowsable) => (IsBrowsable, picture.isGrey) = (isBrowsable, !isBrowsable);

    /// <summary>Names the object; the picture needs no label.</summary>
    public void SetLabel(string label) => sceneObject.name = label;
}
