/*
 * Shows the current reward of InviteLadder in the shop, with the number of friends who came and a
 * button to take it. Lay draws the tile; Take claims the reward first, then plays the shake, and a
 * delayed call shows a new character and the chests. When the chests are done, ShowNext refreshes
 * the tile, if it still exists.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Gives the next reward for invited friends. Without invitations, the house isn't in the street.</summary>
public sealed class InviteFriendTile : ShopTile
{
    private const float ShakeSeconds = 0.5f;

    /// <summary>
    /// Static, so it outlasts the tile. It is set only in OnDisable, which keeps the house notable
    /// during the whole first visit.
    /// </summary>
    private static bool _wasSeen;

    private SceneObject _reward = null!;
    private DisableableButton _take = null!;

    private static int friends => GameData.Instance.Player.totalSuccessfullyInvitedFriends;

    /// <summary>Whether friends have come, or the player hasn't seen the house in this session.</summary>
    public static bool isNotable => InviteLadder.isOn && (!_wasSeen || friends > 0);

    public override float width => 290;
    public override bool isTall => true;

    protected override bool isNews => isNotable;
    protected override string title => Localizer.text("FRIENDS");
    /// <summary>
    /// The space keeps the pairs apart: step 1 with 12 friends gives "1 12", step 11 with 2 gives
    /// "11 2".
    /// </summary>
    protected override string contents => $"{InviteLadder.current} {friends}";

    public override bool Stock() => InviteLadder.isOn;

    protected override void Lay(SceneObject house)
    {
        var (picture, name, color) = RewardTile.Of(InviteLadder.rewards[InviteLadder.current]);
        _reward = house.AddReward(Place.Top(0, 72, 258, 300), picture, name, tint: color);
        if (friends > 0)
            house.AddTag(Utils.FormatCount(friends), Place.TopRight(24, 80), Look.Brick);
        int rank = InviteLadder.requiredRank;
        house.AddColumn(Place.AlongTop(392, 0, 20, 20), 8, column =>
        {
            column.AddParagraph(string.Format(Localizer.text("INVITATION_FRIENDS_CONDITION"), rank), Lettering.Body.At(21));
            column.AddText(string.Format(Localizer.text("EXPERIENCE_TOTAL"), Utils.FormatCount(GameData.Instance.experience.TotalAt(rank))),
                Lettering.StrongSmall, color: Look.Soft);
        });
        _take = house.AddButton(Localizer.text("TAKE"), ButtonKind.Ordinary, Place.Bottom(0, 20, 258, 92), Take);
        _take.SetState(InviteLadder.isReady);
    }

    protected override void OnDisable() => _wasSeen = true;

    /// <summary>Grants the reward, shakes it, and then shows the next one.</summary>
    private void Take()
    {
        // Stops a second press from claiming again during the shake.
        _take.SetState(false);
        // Must be read before Claim, which may move the ladder on.
        var reward = InviteLadder.rewards[InviteLadder.current];
        var chests = ChestHaul.Fill(InviteLadder.Claim());
        var picture = _reward.transform;
        if (!Motion.isReduced)
        {
            picture.PunchScale(new Vector3(0.25f), ShakeSeconds).InRealTime();
            // As left falls from 1 to 0, the picture makes five full swings that fade out, and
            // ends upright. At 0.95, for example, the angle is 20 × 0.95 × sin(9.5π) = -19.
            Tween.Float(1, 0, ShakeSeconds,
                left => picture.localRotation = Headings.ToRotation(0, 0, 20 * left * MathF.Sin(10 * MathF.PI * left)))
                .SetTarget(picture).InRealTime();
        }
        // The menu runs the call, because the shop can be left meanwhile.
        MenuStateManager.Instance!.CallLater(Motion.isReduced ? 0 : ShakeSeconds, () =>
        {
            if (reward is PlayerRewardSkill { Skill: var card })
                ContentUnlockedPanelHandler.Show(card);
            ChestOpeningPanelHandler.Open(chests, whenDone: ShowNext);
        });
    }

    private void ShowNext()
    {
        if (!this.IsAlive())
            return;
        Refresh();
        if (Motion.isReduced)
            return;
        _reward.transform.localScale = new Vector3(1.25f);
        _reward.transform.TweenScale(1, 0.25f).InRealTime();
    }
}
