using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// The next chest that the campaign's stars earn, and how many stars are missing. The new stars of a mission fly into it.
/// </summary>
public sealed class ChapterChestRewardUIHandler : Component
{
    private const string NameId = "STAR_CHEST";

    private static readonly Lettering Count = new(22, FontWeight.SemiBold);

    /// <summary>Says that the chest holds this much now: each rank brings more.</summary>
    private SceneObject _inside = null!;

    private Text StarsAmountText = null!, StarsMissingText = null!, CoinsAmountText = null!, CardsAmountText = null!;
    private Bar _bar = null!;
    private OnOffToggleHandler _reward = null!;
    private Image _chest = null!;
    private ChapterChestStarsAnimation ChapterChestStarsAnimation = null!;

    private static GameData game => GameData.Instance;

    /// <summary>All stars except those that still have to fly in.</summary>
    private static int getPlayerStarsCount => game.stars.count - game.LastMissionStarsObtained;

    private static List<StarsRewardChest> ladder => game.getCampaign().ChestRewards;

    private static int starsNeeded => game.getCampaign().GetStarsRequired(game.Player.ClaimedCampaignChestsAmount);

    /// <summary>Whether a chest is earned. The first ones wait until star chests are open.</summary>
    public static bool canChestBeClaimed => getPlayerStarsCount >= starsNeeded && game.unlocks.Has(Unlock.StarChest);

    public void UpdateReward()
    {
        int claimed = game.Player.ClaimedCampaignChestsAmount, stars = getPlayerStarsCount;
        int required = game.getCampaign().GetStarsRequired(claimed);
        var chest = CopyNext();
        _chest.sprite = Pictures.Of(chest);
        StarsAmountText.text = $"{stars} / {required}";
        _inside.SetActive(stars < required && game.unlocks.Has(Unlock.Ranks));
        CoinsAmountText.text = Utils.FormatCount(chest.CoinsAmount);
        CardsAmountText.text = Utils.FormatCount(chest.TotalTokenAmount);
        StarsMissingText.text = string.Format(Localizer.text("YOU_NEED"), required - stars);
        _bar.value = (float)stars / required;
        _reward.SetToggle(stars >= required);
    }

    /// <summary>Opens the next chest if it is earned, or else shows what it holds.</summary>
    public void ClaimButtonClicked()
    {
        var chest = CopyNext();
        if (!canChestBeClaimed)
        {
            ChestContentPopupHandler.Show(chest);
            return;
        }
        game.EditPlayer().ClaimedCampaignChestsAmount++;
        ChestOpeningPanelHandler.Open([chest], whenDone: UpdateReward); // its contents are saved together with the count
        MenuNavigationBar.inst?.UpdateNotificationsStatus();
    }

    /// <summary>Copies the next chest. It is one of the shop's, but is called a star chest here.</summary>
    private static TokenCurrencyChest CopyNext()
    {
        var chest = ladder[Math.Min(game.Player.ClaimedCampaignChestsAmount, ladder.Count - 1)].ChestReward.Copy(); // the last one repeats
        chest.ChestName = NameId;
        return chest;
    }

    protected override void Awake()
    {
        _chest = sceneObject.AddIcon(Icons.Box.solid, Place.Left(8, 0, 128, 128));
        var button = sceneObject.MakeButton(ClaimButtonClicked, dips: _chest.sceneObject);
        sceneObject.Add<RowFace>(face =>
        {
            face.control = button;
            face.plain = Look.Wall;
            face.radius = 12;
        });
        sceneObject.AddText(Localizer.text(NameId), Lettering.Label, Place.TopLeft(148, 28));
        sceneObject.AddLine(Place.TopLeft(148, 64), 10, contents =>
        {
            _inside = contents.AddText(Localizer.text("STAR_CHEST_INSIDE"), Count, color: Look.Soft).sceneObject;
            CoinsAmountText = contents.AddTextWithIcon(Icons.Coin.solid, "", Count);
            CardsAmountText = contents.AddTextWithIcon(Icons.Cards.solid, "", Count);
        });
        _reward = sceneObject.AddProgress(Place.TopRight(16, 80, 120, 36), Calling.StarChest, progress =>
        {
            var line = progress.AddLine(Place.AlongTop(84, 32, 148, 24), 16);
            StarsAmountText = line.AddTextWithIcon(Icons.Star.solid, "", Count, color: Look.Soft);
            _bar = line.AddBar(0, Look.Lamp, Place.Left(0, 0, 0, 16), Look.Unlit).Grow();
            StarsMissingText = line.AddText("", Count, color: Look.Soft);
        });
        ChapterChestStarsAnimation = sceneObject.AddRect<ChapterChestStarsAnimation>("Stars", Place.Left(8, 0, 128, 128));
        ChapterChestStarsAnimation.StarsLanded += () =>
        {
            Confetti.Burst(_chest.rectTransform, Look.Lamp, 30);
            if (Motion.isReduced)
                return;
            _chest.transform.PunchScale(new Vector3(0.5f), 0.7f, vibrato: 1).SetEase(Ease.OutExpo).SetTarget(_chest).InRealTime();
            StarsAmountText.transform.PunchScale(new Vector3(0.5f), 1.4f, vibrato: 1)
                .SetEase(Ease.OutExpo).SetTarget(StarsAmountText).InRealTime();
        };
        ChapterChestStarsAnimation.StarsAddingAnimEnded += () =>
        {
            game.LastMissionStarsObtained = 0;
            if (game.lessons.areBasicsDone)
                AudioManager.Instance?.playSound(SoundIds.SOUND_CHEST_SHOW);
            UpdateReward();
            MenuNavigationBar.inst?.UpdateNotificationsStatus();
        };
    }

    protected override void OnEnable()
    {
        UpdateReward();
        TakeStars();
    }

    /// <summary>Lets the last mission's stars fly in, unless they already have.</summary>
    public void TakeStars()
    {
        if (game.LastMissionStarsObtained < 1)
            return;
        ChapterChestStarsAnimation.Play(game.LastMissionStarsObtained);
        AudioManager.Instance?.playSound(SoundIds.SOUND_GALAXYMAP_CHEST_STARS);
    }
}
