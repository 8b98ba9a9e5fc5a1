/*
 * Builds a popup with the pass's last reward on the left, and on the right up to eight rewards
 * around the current level, above the button that buys the pass. Show hands in two callbacks:
 * _closed runs when the popup goes away, be it by its button, by Back or after the purchase, and
 * _bought goes to the offer button. Both have to be set before the panel is laid out, because
 * LayPanel passes _bought on. Update watches the player's data for the purchase.
 */
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Sells the pass by showing its next rewards and the last one.</summary>
public sealed class BuyBattlePassPopupHandler : GameScreen
{
    private const float SecondsApart = 0.05f, LightSeconds = 0.25f;
    /// <summary>
    /// Earned is the number of levels to show before the current one, out of the eight in Shown.
    /// </summary>
    private const int Shown = 8, Earned = 3;

    private Action _closed = null!, _bought = null!;

    protected override void Lay(SceneObject canvas) =>
        canvas.AddPopup(Localizer.text("OFFER_BATTLE_PASS"), 1400, 800, LayPanel, CloseButtonPressed, Look.Rarities[2]).SpringIn();

    public override void Back() => CloseButtonPressed();

    /// <param name="bought">Called when the player continues after the purchase.</param>
    public static void Show(Action closed, Action bought) =>
        Open<BuyBattlePassPopupHandler>(order: 30, popup => (popup._closed, popup._bought) = (closed, bought));

    /// <summary>Closes the popup once the pass is bought, behind the payment sheet that says so.</summary>
    protected override void Update()
    {
        // Checked each frame, so the popup closes whichever way the pass came to the player. This
        // ends in _closed, while _bought is left to the offer button.
        if (GameData.Instance.Player.BattlePassVip)
            CloseButtonPressed();
    }

    private void CloseButtonPressed()
    {
        SceneObject.Destroy(sceneObject);
        _closed();
    }

    private void LayPanel(SceneObject panel)
    {
        // current is negative when no level is left to work on.
        int count = BattlePassManager.GetChallengesData().Count, current = BattlePassManager.GetCurrentSlotIndex(),
            earned = BattlePassManager.GetReadyToClaimChallengesCount(vip: true);
        LayLast(panel.AddBox(Place.TopLeft(32, 108, 388, 660), Color.Mix(Look.Rarities[2], Look.Night, 0.45f), 12), count);
        var column = panel.AddColumn(Place.Fill(452, 112, 32, 32), 16).sceneObject;
        string offer = Localizer.text(earned switch { 0 => "PASS_OFFER_ALL", 1 => "PASS_OFFER_ONE", _ => "PASS_OFFER_NOW" });
        column.AddLine(Place.AlongTop(0, 0), 0).AddNamed(Localizer.text("PASS_OFFER"), string.Format(offer, earned));
        // Starts three levels before the current one, but keeps eight in view where there are
        // enough. With 30 levels, current 10 starts at index 7, current 1 at 0, and a finished
        // ladder at 22 instead of 27. The inner Max is needed for fewer than eight levels, because
        // Math.Clamp throws if its upper bound lies below the lower one.
        int first = Math.Clamp((current < 0 ? count : current) - Earned, 0, Math.Max(0, count - Shown));
        // Four cells of 218 and three gaps of 14 take 914 of the column's 916, so eight rewards
        // make two full rows.
        var rewards = column.AddRect<GridLayout>("Rewards", Place.AlongTop(0, 0), static grid =>
            (grid.columns, grid.cellSize, grid.spacing) = (4, new(218, 200), new(14))).sceneObject;
        for (int i = 0; i < Math.Min(Shown, count); i++)
            AddReward(rewards, first + i, i);
        column.AddSpace();
        var foot = column.AddLine(Place.AlongTop(0, 0), 16);
        var facts = foot.AddColumn(Place.Left(0, 0), 10).Grow().sceneObject;
        facts.AddTextWithIcon(Icons.Check.line, Localizer.text("PASS_ONCE"), Lettering.StrongSmall, iconColor: Look.Mint);
        facts.AddTextWithIcon(Icons.Check.line, Localizer.text("PASS_STAYS"), Lettering.StrongSmall, iconColor: Look.Mint);
        OfferButton.AddMain(foot, ShopOffers.BattlePass, Place.Left(0, 0, 460, 104), "BUY_NOW_FOR", 34, _bought);
    }

    /// <summary>Adds the pass's last reward: a character, or a large reward for players who own them all.</summary>
    private static void LayLast(Image wall, int count)
    {
        wall.endColor = Look.Tile;
        var room = wall.sceneObject;
        room.AddRect<LitWindows>("Windows", Place.Fill(0, 0, 0, 120));
        // Takes the last index, so the pass needs at least one level.
        var reward = BattlePassManager.GetReward(count - 1, isVip: true);
        // Stays null for a reward that is not a card, and for a card without a character. The
        // reward's own picture and plain name are used then.
        var who = reward is PlayerRewardSkill { Skill: var card } ? Exhibits.CharacterOf(card) : null;
        // The photograph has twice the size of its place: 776 by 1040 for 388 by 520.
        if (who is { } character)
            room.AddIcon(Pictures.Photograph(character.id, 776, 1040, CameraShot.Figure with { height = 2.35f }),
                Place.Top(0, 16, 388, 520));
        else
            room.AddIcon(RewardTile.Of(reward).picture, Place.Top(0, 110, 330, 330));
        room.AddBox(Place.AlongBottom(0, 120), Look.Tile, 12);
        var name = room.AddText(
            who == null ? reward.GetName() : string.Format(Localizer.text("RANK_JOINS"), reward.GetName()), Lettering.Title,
            Place.AlongBottom(58, 44, 24, 16));
        (name.align, name.minSize) = (TextAlign.Left, 20);
        room.AddText(string.Format(Localizer.text("PASS_WITH_LAST"), count), Lettering.Small, Place.BottomLeft(24, 38), Look.Soft);
    }

    /// <summary>Adds one of the next rewards. They light up in order.</summary>
    private void AddReward(SceneObject rewards, int idx, int order)
    {
        bool isEarned = BattlePassManager.GetChallengeData(idx).Completed;
        var reward = RewardTile.Of(BattlePassManager.GetReward(idx, isVip: true));
        var tile = rewards.AddReward(default, reward.picture, reward.name, ground: isEarned ? Look.Face : null);
        tile.AddText(NumberToStringPool.Get[idx + 1], Lettering.StrongSmall, Place.TopLeft(14, 24), Look.Soft);
        if (isEarned)
            tile.AddSeal(Icons.Present, Place.TopRight(10, 10, 36, 36), Look.Lamp);
        // Starts dim, so that a tile waits at 0.3 until its turn comes.
        var light = tile.Add<Group>(static group => group.alpha = 0.3f);
        // Each tile starts 0.05 s after the one before. The eighth starts at 0.35 s and is fully
        // lit at 0.6 s.
        Tween.Float(0.3f, 1, LightSeconds, alpha => light.alpha = alpha).SetDelay(order * SecondsApart).SetTarget(this).InRealTime();
    }
}
