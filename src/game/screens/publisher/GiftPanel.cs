using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A gift of the publisher. It is handed out once the publisher has agreed.</summary>
public sealed class GiftPanel : GameScreen
{
    // By the numbers that the publisher uses
    private static readonly Skill?[] SkillType =
        [null, VantorSkills.Grenade, VantorSkills.HealthPack, VantorSkills.Turret, VantorSkills.Minefield, VantorSkills.FreezingGrenade, VantorSkills.OrbitalStrike, VantorSkills.Stimpack, VantorSkills.Decoy];

    private static readonly Skill?[] CharacterType =
    [
        null, VantorSkills.CharacterAssaultRifle, VantorSkills.CharacterShotgun, VantorSkills.CharacterGrenadeLauncher, VantorSkills.CharacterFlamethrower,
        VantorSkills.CharacterMachineGun, VantorSkills.CharacterShotgunSheriff, VantorSkills.CharacterSanta, VantorSkills.CharacterChinese, VantorSkills.CharacterBlackMale,
    ];

    private FennickServer.Activity currentActivity = null!;
    private Action _onClaimed = static () => { };
    private DisableableButton getBtn = null!;

    public static void Show(FennickServer.Activity activity, Action onClaimed) =>
        Open<GiftPanel>(order: 30, gift => (gift.currentActivity, gift._onClaimed) = (activity, onClaimed));

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("GIFT"), 760, 600, panel =>
    {
        string description = Localizer.text(currentActivity.description);
        bool hasPicture = currentActivity.img != "";
        if (hasPicture)
            StoryPicture.Load(panel.AddBox(Place.TopLeft(32, PanelFace.RoofHeight + 20, 92, 92), Look.Tile).sceneObject, currentActivity.img, currentActivity.md5);
        panel.AddParagraph(description == "" ? currentActivity.description : description, Lettering.Body, Place.AlongTop(PanelFace.RoofHeight + 28, 80, hasPicture ? 144 : 32, 32));
        RewardTile.AddAll(panel, 200, currentActivity.rewards.Take(3).SelectMany(static reward => Translate(reward).TakeLast(1)));
        getBtn = panel.AddButton(Localizer.text("TAKE"), ButtonKind.Main, Place.AlongBottom(32, 96, 32, 32), OnGetBtn, static face => face.size = 32).WithKey(Key.Enter, PadButton.South);
        getBtn.sceneObject.SetActive(currentActivity.status == 1);
    }, Close);

    /// <summary>While the publisher is asked, the button rests, so that nobody claims twice.</summary>
    private void OnGetBtn()
    {
        getBtn.SetState(false);
        FadeManager.Instance?.Fade.SetActive(true);
        FennickServer.inst!.GetActivityReward(currentActivity.activityid, answer =>
        {
            FadeManager.Instance?.Fade.SetActive(false);
            if (answer.ret == 0)
                Take();
            else
                LetTryAgain();
        }, LetTryAgain);
    }

    private void LetTryAgain()
    {
        FadeManager.Instance?.Fade.SetActive(false);
        getBtn.SetState(true);
    }

    private void Take()
    {
        var chests = PlayerReward.GrantAll(currentActivity.rewards.SelectMany(Translate), "ActivityGift");
        _onClaimed();
        if (this.IsAlive())
            Close();
        ChestOpeningPanelHandler.OpenLate(chests);
    }

    /// <summary>A card that was never found is unlocked, too.</summary>
    private static IEnumerable<PlayerReward> Translate(FennickServer.ActivityReward reward)
    {
        switch (reward.category)
        {
            case DailyRewardType.Coin:
                yield return new PlayerRewardSC(reward.count);
                break;
            case DailyRewardType.Gem:
                yield return new PlayerRewardHC(reward.count);
                break;
            case DailyRewardType.Card:
                yield return new PlayerRewardCards(DailyReward.RarityOf((CardLevel)reward.type), reward.count);
                break;
            case DailyRewardType.Chest:
                yield return new PlayerRewardChest(ChestOf(reward));
                break;
            default:
                if (CardOf(reward) is not { } card)
                    break;
                if (GameData.Instance.getTokenCount(card.Id) < 1)
                    yield return new PlayerRewardSkill(card) { isAheadOfRank = true };
                yield return new PlayerRewardTokens(card, reward.count);
                break;
        }
    }

    private static TokenCurrencyChest ChestOf(FennickServer.ActivityReward reward) => reward.type switch { 3 => Chests.LargeChest, 2 => Chests.MediumChest, _ => Chests.SmallChest };

    private static Skill? CardOf(FennickServer.ActivityReward reward) =>
        (reward.category == DailyRewardType.Skill ? SkillType : reward.category == DailyRewardType.Character ? CharacterType : []).ElementAtOrDefault(reward.type);
}
