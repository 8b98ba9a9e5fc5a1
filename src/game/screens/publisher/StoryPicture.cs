using System.Globalization;
using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Pictures for the publisher's stories: downloaded, or the game's own, named "district:2" or by the id of a character or enemy.
/// </summary>
internal static class StoryPicture
{
    private const string District = "district:";
    private const int Timeout = 30;

    /// <summary>The evening sky behind the game's own pictures.</summary>
    public static readonly Color Dusk = Color.Hex("2A2440"), Afterglow = Color.Hex("8A4F4E");

    public static void Add(SceneObject row, Place place, FennickServer.Story story, bool isWide)
    {
        var frame = row.AddBox(place, isWide ? Dusk : Look.Face, isWide ? 10 : 8);
        if (isWide)
            frame.endColor = Afterglow;
        if (FindOwn(story.img, isWide) is { } own)
            frame.sceneObject.AddPicture(own);
        else if (story.img.Contains("://"))
            Load(frame.sceneObject, story.img, story.md5);
        else
            frame.sceneObject.AddIcon(Icons.News.line, Place.Center(0, 0, 44, 44), Look.Soft);
    }

    /// <summary>Loads a picture from the publisher and fades it in. If that fails, the frame stays empty.</summary>
    public static void Load(SceneObject frame, string address, string md5) => Http.inst.Load(address, photo =>
    {
        if (!frame.IsAlive())
            return;
        var picture = frame.AddPicture(RenderTarget.Of(photo));
        picture.color = Color.White.WithAlpha(0);
        picture.TweenAlpha(1, 0.3f).InRealTime();
    }, static () => { }, "", Timeout, md5);

    private static Image AddPicture(this SceneObject frame, Sprite picture) =>
        frame.AddRect<Image>("Picture", Place.Fill(),
            image =>
            {
                image.sprite = picture;
                image.keepsShape = picture is RenderTarget { photo: not null };
                image.radius = 8;
                image.takesPointer = false;
            });

    /// <summary>Returns one of the game's own pictures, or null for an unknown name.</summary>
    public static Sprite? FindOwn(string name, bool isWide)
    {
        if (name.StartsWith(District, StringComparison.Ordinal)
            && int.TryParse(name[District.Length..], CultureInfo.InvariantCulture, out int district) && district >= 0
            && district < Districts.All.Count)
            return isWide ? Pictures.Quarter(district) : MapPictures.House(district, Miniature.HousesOf(district)[0], isWon: true, 72, 72);
        if (Skill.All.GetValueOrDefault(name) is { } card)
            return isWide && Enum.TryParse<CharacterIds>(name, out var who)
                ? Pictures.TakeOnSquare(new Vector2(796, 240), 2.4f, 0.46f, 0, who, 1.6f) : Pictures.Of(card);
        return Enum.TryParse<EnemyIds>(name, out var dead) ? isWide ? Pictures.Horde(dead) : MapPictures.Enemy(dead) : null;
    }
}
