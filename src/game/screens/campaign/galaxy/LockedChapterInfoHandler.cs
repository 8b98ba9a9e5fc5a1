using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Says which rank opens a chapter, and leads to the ranks.</summary>
public sealed class LockedChapterInfoHandler : Component
{
    private Text _chapter = null!, DescriptionText = null!;

    public static LockedChapterInfoHandler Add(SceneObject page)
    {
        LockedChapterInfoHandler info = null!;
        page.AddButton("", ButtonKind.Ordinary, Place.Center(0, 0, 236, 92), static () => MenuStateManager.Instance!.Show<RanksProgressionPanelHandler>()).sceneObject.Add<LockedChapterInfoHandler>(added => info = added);
        return info;
    }

    /// <summary>The chapter is closed. If closed ones tell why, the player can also do something about that: ranks are first handed out after the lessons.</summary>
    public bool isWanted { get; private set; }

    public void SetChapter(int chapterNumber)
    {
        var chapter = GameData.Instance.getCampaign().GetChapter(chapterNumber);
        isWanted = chapter.IsLockedByRank() && (GameData.Instance.getPlayerLevel() < chapter.RankNeededToUnlock || RankLadder.hasUnclaimed);
        if (isWanted)
            (_chapter.text, DescriptionText.text) = (string.Format(Localizer.text("ZONE"), chapterNumber), TellWhen(chapter));
        sceneObject.SetActive(isWanted);
    }

    /// <summary>What opens a closed chapter. A rank that was reached only counts once its reward is taken, which may be told as well.</summary>
    public static string TellWhen(Chapter chapter) =>
        string.Format(Localizer.text(GameData.Instance.getPlayerLevel() < chapter.RankNeededToUnlock ? "REACH_RANK" : "TAKE_RANK"), chapter.RankNeededToUnlock);

    protected override void Awake()
    {
        sceneObject.AddIcon(Icons.Lock.line, Place.Left(16, -2, 38, 38), Look.Soft);
        _chapter = sceneObject.AddText("", Lettering.StrongBody, Place.Left(64, -16));
        DescriptionText = sceneObject.AddText("", Lettering.Small, Place.Left(64, 18), Look.Soft);
    }
}
