/*
 * Shows an activity's rewards in a popup and hands them out after the server has agreed. Show
 * stores the activity and a callback, Lay builds tiles and button from the activity, and OnGetBtn
 * sends the request. An answer with ret 0 leads to Take, which grants, saves, calls back and
 * closes; another answer or a failure leads to LetTryAgain. Describe and Grant share ChestOf and
 * CardOf, so a tile shows the same chest or card that is granted.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A gift of the publisher. It is handed out once the publisher has agreed.</summary>
public sealed class GiftPanel : GameScreen
{
    // By the numbers that the publisher uses
    private static readonly Skill?[] SkillType =
        [null, VantorSkills.Grenade, VantorSkills.HealthPack, VantorSkills.Turret, VantorSkills.Minefield, VantorSkills.FreezingGrenade, VantorSkills.OrbitalStrike, VantorSkills.Stimpack, VantorSkills.Decoy];

    /// <summary>
    /// The position is the reward's type, so the order must stay: type 2 is CharacterShotgun here
    /// but HealthPack in SkillType. Type 0 has no card.
    /// </summary>
    private static readonly Skill?[] CharacterType =
    [
        null, VantorSkills.CharacterAssaultRifle, VantorSkills.CharacterShotgun, VantorSkills.CharacterGrenadeLauncher, VantorSkills.CharacterFlamethrower,
        VantorSkills.CharacterMachineGun, VantorSkills.CharacterShotgunSheriff, VantorSkills.CharacterSanta, VantorSkills.CharacterChinese, VantorSkills.CharacterBlackMale,
    ];

    private const string Source = "ActivityGift";

    private FennickServer.Activity currentActivity = null!;
    /// <summary>
    /// Does nothing by default, so Take can call it without a null check.
    /// </summary>
    private Action _onClaimed = static () => { };
    private DisableableButton getBtn = null!;

    public static void Show(FennickServer.Activity activity, Action onClaimed) =>
        Open<GiftPanel>(order: 30, gift => (gift.currentActivity, gift._onClaimed) = (activity, onClaimed));

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) => canvas.AddPopup(Localizer.text("GIFT"), 760, 600, panel =>
    {
        // If the lookup gives an empty text, the description itself is shown.
        string description = Localizer.text(currentActivity.description);
        panel.AddParagraph(description == "" ? currentActivity.description : description, Lettering.Body, Place.AlongTop(PanelFace.RoofHeight + 32, 80, 32, 32));
        RewardTile.AddAll(panel, 200, [.. currentActivity.rewards.Take(3).Select(Describe)]);
        getBtn = panel.AddButton(Localizer.text("TAKE"), ButtonKind.Main, Place.AlongBottom(32, 96, 32, 32), OnGetBtn, static face => face.size = 32).WithKey(Key.Enter, PadButton.South);
        // The button appears only at status 1; otherwise the gift can just be looked at.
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

    /// <summary>
    /// Serves both a refusal and a failed request. Only the refusal has already lifted the fade, so
    /// it is lifted here too.
    /// </summary>
    private void LetTryAgain()
    {
        FadeManager.Instance?.Fade.SetActive(false);
        getBtn.SetState(true);
    }

    private void Take()
    {
        // Chests are gathered while granting and opened together at the end, after the gift has
        // closed.
        List<TokenCurrencyChest> chests = [];
        foreach (var reward in currentActivity.rewards)
            Grant(reward, chests);
        // Saved before the callback runs, so the rewards are stored whatever it does.
        GameData.Instance.savePlayerData(true);
        _onClaimed();
        // The callback may have destroyed this screen already.
        if (this.IsAlive())
            Close();
        if (chests.Count == 0)
            return;
        ChestOpeningPanelHandler.Instance.ChestsConfigs = chests;
        ChestOpeningPanelHandler.Instance.Open();
    }

    private static void Grant(FennickServer.ActivityReward reward, List<TokenCurrencyChest> chests)
    {
        var game = GameData.Instance;
        switch (reward.category)
        {
            case DailyRewardType.Coin:
                game.addCoins(reward.count, Source);
                break;
            case DailyRewardType.Gem:
                game.addGems(reward.count, Source);
                break;
            case DailyRewardType.Card:
                chests.Add(DailySign.CardChest((CardLevel)reward.type, reward.count));
                break;
            case DailyRewardType.Chest:
                chests.Add(ChestOf(reward));
                break;
            default:
                // An unknown category or type has no card and grants nothing.
                if (CardOf(reward) is not { } card)
                    break;
                // Checked before tokens are added, since they would raise the count and a new card
                // would no longer be registered as bought.
                if (game.getTokenCount(card.Id) < 1)
                {
                    game.AddBoughtSkillId(card.Id);
                    game.AddBoughtBeforeUnlockSkillId(card.Id);
                }
                game.addTokens(card.Id, reward.count);
                break;
        }
    }

    /// <summary>
    /// Types other than 2 and 3, such as 1 or 7, give the small chest.
    /// </summary>
    private static TokenCurrencyChest ChestOf(FennickServer.ActivityReward reward) => reward.type switch { 3 => Chests.LargeChest, 2 => Chests.MediumChest, _ => Chests.SmallChest };

    /// <summary>
    /// Other categories search an empty list, and ElementAtOrDefault gives null outside a list:
    /// type 9 is the last character, but no skill, as those end at 8.
    /// </summary>
    private static Skill? CardOf(FennickServer.ActivityReward reward) =>
        (reward.category == DailyRewardType.Skill ? SkillType : reward.category == DailyRewardType.Character ? CharacterType : []).ElementAtOrDefault(reward.type);

    /// <summary>
    /// A card's type is clamped to the three colours, so type 1 takes index 0 and type 5 takes
    /// index 2. A reward without a card gets an info icon and no text.
    /// </summary>
    private static RewardTile Describe(FennickServer.ActivityReward reward) => reward.category switch
    {
        DailyRewardType.Coin => new(Pictures.Coins, string.Format(Localizer.text("DAILY_COINS"), Utils.FormatCount(reward.count))),
        DailyRewardType.Gem => new(Pictures.Gems, string.Format(Localizer.text("DAILY_GEMS"), reward.count)),
        DailyRewardType.Card => new(Icons.Cards.full, $"+{reward.count}", Look.Rarities[Math.Clamp(reward.type - 1, 0, 2)]),
        DailyRewardType.Chest => new(Pictures.Of(ChestOf(reward)), Localizer.text(ChestOf(reward).ChestName)),
        _ => CardOf(reward) is { } card ? new(Pictures.Of(card), card.GetName()) : new(Icons.Info.line, ""),
    };
}
