using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Says which rank unlocks a chapter. A click opens the ranks.</summary>
public sealed class LockedChapterInfoHandler : Component
{
    private const float Width = 256;

    private Text _chapter = null!, DescriptionText = null!;

    /// <summary>The chapter, while it is locked until a rank is reached or claimed.</summary>
    private Chapter? _locked;

    private static GameData game => GameData.Instance;

    public static LockedChapterInfoHandler Add(SceneObject page)
    {
        LockedChapterInfoHandler info = null!;
        var button = page.AddButton("", ButtonKind.Ordinary, Place.Center(0, 0, Width, 92),
            static () => MenuStateManager.Instance!.ShowRank(game.Player.level));
        button.focusShare = 0.4f; // it overlaps the corners of islands, and isn't on the way between them
        button.sceneObject.Add<LockedChapterInfoHandler>(added => info = added);
        return info;
    }

    /// <summary>Whether there is a rank to tell of.</summary>
    public bool isWanted => _locked != null;

    public void SetChapter(int chapterNumber)
    {
        var chapter = game.getCampaign().GetChapter(chapterNumber);
        _locked = chapter.IsLockedByRank() ? chapter : null;
        _chapter.text = string.Format(Localizer.text("ZONE"), chapterNumber);
        ShowCondition();
        sceneObject.SetActive(isWanted);
    }

    /// <summary>Says which rank unlocks the chapter: reach it, or, once it is reached, claim its reward.</summary>
    private void ShowCondition() => DescriptionText.text = _locked is not { RankNeededToUnlock: var rank } ? ""
        : string.Format(Localizer.text(game.Player.level < rank ? "REACH_RANK" : "TAKE_RANK"), rank);

    protected override void OnEnable()
    {
        ShowCondition();
        game.experience.LevelChanged += ShowCondition; // a link may bring the rank
    }

    protected override void OnDisable() => GameData.Find()?.experience.LevelChanged -= ShowCondition;

    protected override void Awake()
    {
        sceneObject.AddIcon(Icons.Lock.line, Place.Left(16, -2, 38, 38), Look.Soft);
        _chapter = sceneObject.AddText("", Lettering.StrongBody, Place.Left(64, -16));
        DescriptionText = sceneObject.AddText("", Lettering.Small, Place.Left(64, 18, Width - 64 - 12), Look.Soft);
        DescriptionText.minSize = 15;
    }
}
