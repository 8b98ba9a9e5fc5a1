/*
 * Lays out the invitation code with a copy button, three steps that explain inviting, and a row of
 * reward tiles built from InviteLadder. Taking a reward claims it at once; then the tile shakes,
 * the panels for its contents open, and ShowNext rebuilds the row around the new current reward.
 * Tiles are found by their index in the rewards, and a tile's picture and name by being its first
 * children. The page may be destroyed while those panels are open, so the way back checks that it
 * still lives.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows the player's invitation code, the rewards for invited friends, and how it works.</summary>
public sealed class FriendsPage : ProfilePage
{
    private const float ShakeSeconds = 0.5f;

    /// <summary>The number of first children that belong to a tile's picture and name.</summary>
    private const int PictureAndName = 2;

    /// <summary>
    /// Has to be set before the page is laid out, because Lay reads the code without a null check.
    /// </summary>
    public FennickServer.Invitation invitation = null!;

    /// <summary>
    /// Child i is the tile of reward i. LayLadder replaces the whole row, so a tile must not be
    /// kept across a call to it.
    /// </summary>
    private SceneObject _ladder = null!;

    private static GameData game => GameData.Instance;

    public override string note =>
        game.Player.inviteRewardsCollected + game.Player.totalSuccessfullyInvitedFriends == 0
            ? Localizer.text("FRIENDS_NONE")
            : "";

    protected override void Lay(SceneObject page)
    {
        LayLadder();
        page.AddColumn(Place.AlongTop(224, 0), 8, LaySteps);
        var plate = page.AddBox(Place.AlongBottom(0, 128, right: 352), Look.Tile, 12).sceneObject;
        plate.AddText(Localizer.text("FRIENDS_CODE"), Lettering.StrongBody, Place.TopLeft(24, 34));
        plate.AddText(Localizer.text("FRIENDS_CODE_HINT"), Lettering.Small, Place.TopRight(24, 34), Look.Soft);
        plate.AddRect<CodeWindows>("Code", Place.AlongBottom(16, 56, 24, 24),
            code => (code.text, code.count) = (invitation.code, invitation.code.Length));
        page.AddButton(Localizer.text("COPY"), ButtonKind.Main, Place.BottomRight(0, 0, 336, 128), () => Copy(invitation.code),
            static face => (face.icon, face.size) = (Icons.Copy, 34)).WithKey(Key.Enter, PadButton.South);
    }

    private void LaySteps(SceneObject steps)
    {
        int rank = InviteLadder.requiredRank;
        AddStep(steps, Icons.Mail, "FRIENDS_INVITE", Localizer.text("FRIENDS_INVITE_HINT"));
        AddStep(steps, Icons.Star, "FRIENDS_RANK", string.Format(Localizer.text("FRIENDS_RANK_HINT"), rank))
            .AddText(string.Format(Localizer.text("EXPERIENCE_TOTAL"), Utils.FormatCount(game.experience.TotalAt(rank))),
                Lettering.StrongSmall, Place.Right(24, 0), Look.Soft);
        // The last step has three forms: a general hint without a thank-you code, the progress in
        // ranks while the player's rank is too low for the code, and then the code itself to copy.
        if (invitation.thanks == "")
            AddStep(steps, Icons.Check, "FRIENDS_COUNT", Localizer.text("FRIENDS_COUNT_HINT"));
        else if (game.Player.level < rank)
            AddStep(steps, Icons.Present, "FRIENDS_THANKS", string.Format(Localizer.text("FRIENDS_THANKS_LATER"), rank))
                .AddWindows(rank, game.Player.level, Place.Right(24, 0, 50 * rank, 24), Look.Well, 6);
        else
            AddStep(steps, Icons.Present, "FRIENDS_THANKS", string.Format(Localizer.text("FRIENDS_THANKS_HINT"), invitation.thanks))
                .AddButton(Localizer.text("COPY"), ButtonKind.Ordinary, Place.Right(12, 0, 160, 60), () => Copy(invitation.thanks),
                    static face => (face.icon, face.size) = (Icons.Copy, 22));
    }

    /// <summary>
    /// Returns the entry, so that the caller can add a text, windows or a button at its right end.
    /// </summary>
    private static SceneObject AddStep(SceneObject steps, IconSet icon, string nameId, string hint) =>
        steps.AddEntry(Place.AlongTop(0, 84), icon.line, 44, Localizer.text(nameId), hint, tint: Look.Soft);

    private static void Copy(string code)
    {
        Clipboard.text = code;
        Toast.Show(Localizer.text("COPIED"));
    }

    private void LayLadder()
    {
        // The first call comes from Lay, when there is no row to remove yet.
        if (_ladder.IsAlive())
            SceneObject.Destroy(_ladder);
        _ladder = sceneObject.AddLine(Place.AlongTop(0, 208), 8);
        var rewards = InviteLadder.rewards;
        int current = InviteLadder.current, taken = game.Player.inviteRewardsCollected;
        for (int i = 0; i < rewards.Count; i++)
        {
            // The current tile doesn't count as taken, even if the number of collected rewards has
            // passed its index.
            bool isCurrent = i == current, isTaken = i < taken && !isCurrent, isReady = isCurrent && InviteLadder.isReady;
            // Counts the friends still missing, including the one for the current tile: with
            // current 2, tile 4 says 3. A ready tile has no note, because its button fills the 62
            // high foot.
            string note = isTaken ? Localizer.text("FRIENDS_TAKEN") : isReady ? "" : isCurrent ? Localizer.text("FRIENDS_ONE")
                : Localizer.count("FRIENDS_MORE", i - current + 1);
            var (picture, name, color) = RewardTile.Of(rewards[i]);
            var tile = _ladder.AddReward(Place.Left(0, 0, 0, 208), picture, name, note, isTaken ? Look.Wall : null,
                (color ?? Color.White).WithAlpha(isTaken ? 0.4f : 1), foot: 62).Grow();
            if (isTaken)
                tile.AddBox(Place.Fill(), Look.Tile).outline = 2;
            if (isCurrent && game.Player.totalSuccessfullyInvitedFriends is > 0 and var friends)
                tile.AddTag(Utils.FormatCount(friends), Place.TopRight(8, 8), Look.Brick);
            if (isReady)
                tile.AddButton(Localizer.text("TAKE"), ButtonKind.Ordinary,
                    Place.AlongBottom(8, 52, 8, 8), Take, static face => face.size = 22);
        }
    }

    /// <summary>Grants the current reward, shakes its tile, and then shows the next one.</summary>
    private void Take()
    {
        // Reward and tile are looked up before the claim, since InviteLadder.current is read again
        // afterwards to find the next tile.
        var reward = InviteLadder.rewards[InviteLadder.current];
        var tile = _ladder.transform[InviteLadder.current];
        // Without its button the tile can't be taken a second time during the shake.
        tile.sceneObject.GetInChildren<Button>()!.sceneObject.SetActive(false);
        // The claim doesn't wait for the animation, so closing the page early doesn't lose the
        // reward.
        var chests = ChestHaul.Fill(InviteLadder.Claim());
        if (!Motion.isReduced)
            Shake(tile[0]);
        // The menu runs the call, because this page can be closed meanwhile.
        MenuStateManager.Instance!.CallLater(Motion.isReduced ? 0 : ShakeSeconds, () =>
        {
            // A skill card gets its own panel in addition to the chests.
            if (reward is PlayerRewardSkill { Skill: var card })
                ContentUnlockedPanelHandler.Show(card);
            ChestOpeningPanelHandler.Open(chests, whenDone: () => ShowNext(tile));
        });
    }

    private static void Shake(Transform picture)
    {
        // The sine makes five swings while left falls from 1 to 0, and the angle shrinks along
        // with it. At 0.95 the picture leans by 19 degrees; it ends upright at 0.
        picture.PunchScale(new Vector3(0.25f), ShakeSeconds).InRealTime();
        Tween.Float(1, 0, ShakeSeconds,
            left => picture.localRotation = Headings.ToRotation(0, 0, 20 * left * MathF.Sin(10 * MathF.PI * left)))
            .SetTarget(picture).InRealTime();
    }

    /// <summary>Shrinks the taken reward away, and lets the next one pop up.</summary>
    private void ShowNext(Transform taken)
    {
        // The chests may have been closed after the page was.
        if (!this.IsAlive())
            return;
        if (Motion.isReduced)
        {
            LayLadder();
            return;
        }
        // Shrinking ends after 0.5 seconds, before the row is rebuilt at 0.7.
        for (int i = 0; i < PictureAndName; i++)
            taken[i].TweenScale(0, 0.2f).SetDelay(0.3f).InRealTime();
        CallLater(0.7f, () =>
        {
            LayLadder();
            // Looked up anew, because the row and its tiles have just been replaced.
            var next = _ladder.transform[InviteLadder.current];
            for (int i = 0; i < PictureAndName; i++)
            {
                next[i].localScale = new Vector3(1.25f);
                next[i].TweenScale(1, 0.25f).InRealTime();
            }
        });
    }
}
