/*
 * Shows the special event's stages in a row with the final prize beside them, and takes tickets
 * for the current stage. Lay builds the fixed parts; Refresh rebuilds the stages, updates the
 * prices and then calls Choose, which describes the chosen stage and places the frame. Play pays,
 * notes the stage in the game session and starts the mission. When the page is next enabled,
 * OnEnable compares that note with the current stage to learn whether it was won, and Update then
 * runs the short animation to the next stage.
 */
using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The special event's page: its stages, the last stage's reward, and the ways to get tickets.</summary>
public sealed class SpecialEventPage : EventsPage
{
    /// <summary>
    /// One stage and its gap make a step of 258, which is also the distance that the frame travels
    /// after a won stage.
    /// </summary>
    private const float StageWidth = 228, StageHeight = 344, Gap = 30, FinalWidth = 356;

    // Seconds after the player's return from a won stage: first its check mark appears, then the frame moves to the next stage.
    private const float CheckLands = 0.5f, FrameLeaves = 1, StepSeconds = 0.35f, ReturnSeconds = FrameLeaves + StepSeconds;

    /// <summary>
    /// Seconds after opening in which the page takes no tickets. Its main button stands where the map's did, and a double click there must
    /// not pay.
    /// </summary>
    private const float TicketsRest = 0.6f;

    /// <summary>
    /// Holds the stages, the final prize and the frame, and is emptied whenever they are rebuilt.
    /// </summary>
    private SceneObject _stages = null!;
    private TicketPlate _tickets = null!;
    private Button _play = null!;

    /// <summary>The description of the chosen stage, at the foot. The arrow stands beside the player's best.</summary>
    private Text _number = null!, _task = null!, _rule = null!, _best = null!;
    private SceneObject _arrow = null!;

    /// <summary>
    /// Counted from 1, like the event's stages. It is the current stage on opening and changes with
    /// each choice.
    /// </summary>
    private int _chosen;

    /// <summary>Marks the chosen stage.</summary>
    private Image _frame = null!;

    /// <summary>The check mark of the stage that was won last.</summary>
    private SceneObject? _lastCheck;
    /// <summary>
    /// Seconds since the return from a won stage. At ReturnSeconds, 1.35, or more no animation is
    /// running.
    /// </summary>
    private float _sinceReturn = ReturnSeconds, _openedAt;

    private static GameData game => GameData.Instance;

    /// <summary>Price of the current stage, in tickets.</summary>
    public static Price price => new(GameCurrency.EVENT_TICKETS, SpecialEvent.CostOf(SpecialEvent.stage));

    protected override void Lay(SceneObject page)
    {
        AddBackButton();
        _stages = page.AddRect("Stages", Place.Fill());
        _tickets = new TicketPlate(page, Place.BottomLeft(Left, Bottom + 144, TicketPlate.Width, TicketPlate.Height));
        LayFoot(page);
    }

    protected override void OnEnable()
    {
        _chosen = SpecialEvent.stage;
        _openedAt = Time.realNow;
        var session = game.GameSession;
        // The animation starts only if the event has moved on by one since the last paid run.
        // Played stage 3 with stage 4 now open begins at 0; a lost run leaves both equal and skips
        // it, as does reduced motion.
        _sinceReturn = session.PlayedStage > 0 && session.PlayedStage == _chosen - 1 && !Motion.isReduced ? 0 : ReturnSeconds;
        // Cleared once read, so that opening the page again doesn't repeat the animation.
        session.PlayedStage = 0;
        // Subscribed before the base call, because that call may disable the page. OnDisable then
        // finds the handler to remove; in the other order it would be added to a page already
        // closed.
        game.purse.tickets.Changed += ShowTickets;
        base.OnEnable(); // turns to the map if the event has ended, which disables this page
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        // Find can give null, and then there is no purse to leave.
        GameData.Find()?.purse.tickets.Changed -= ShowTickets;
    }

    protected override void Update()
    {
        base.Update();
        if (_sinceReturn >= ReturnSeconds)
            return;
        // True only in the frame in which the clock passes 0.5, for example from 0.49 to 0.51, so
        // the sound plays once.
        if (_sinceReturn < CheckLands && _sinceReturn + Time.realDelta >= CheckLands)
            AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_STAR_1);
        _sinceReturn += Time.realDelta;
        // Placed after the clock advances, so the last step already lies past the end and leaves
        // the frame and the check mark exactly in place.
        PlaceFrame();
    }

    protected override void Refresh()
    {
        if (!game.IsSpecialEventInProgress())
        {
            // Turning to the map disables this page, so nothing below may go on to describe an
            // event that is over.
            panel.Turn<EventsMap>(); // the event has just ended
            return;
        }
        waiting.sceneObject.SetActive(false); // nothing here comes from the league
        title.text = Localizer.text(SpecialEvent.month.nameId);
        about.text = string.Format(Localizer.text("TWO_FACTS"), EventTexts.WriteRibbon(),
            string.Format(Localizer.text("STAGEXY"), SpecialEvent.stage, SpecialEvent.stagesCount));
        // Creates a new frame and check mark, so Choose has to follow to put them in place.
        ShowStages();
        // A change of 0 updates the prices without the bounce.
        ShowTickets(0);
        Choose(_chosen);
    }

    private void ShowStages()
    {
        foreach (var old in _stages.transform)
            SceneObject.Destroy(old.sceneObject);
        // The first stage is only a provisional place; PlaceFrame moves the frame to the chosen
        // one.
        _frame = _stages.AddBox(PlaceOf(1), Look.Bone, 15);
        _frame.outline = 4;
        var rewards = SpecialEvent.rewards;
        // Stages count from 1 and rewards from 0. A stage beyond the list gets null and is drawn
        // without a reward.
        for (int stage = 1; stage <= SpecialEvent.stagesCount; stage++)
            AddStage(stage, rewards.ElementAtOrDefault(stage - 1)?.ToReward());
        if (rewards[^1].ToReward() is { } prize)
            AddFinal(prize);
    }

    /// <summary>
    /// The third stage, for example, starts 2 * 258 = 516 to the right of the first.
    /// </summary>
    private static Place PlaceOf(int stage) =>
        Sinking(Place.TopLeft(Left + 8 + (stage - 1) * (StageWidth + Gap), 300, StageWidth, StageHeight));

    /// <summary>
    /// A stage is won, next or locked, depending on its number against the current one. With stage
    /// 3 open, 1 and 2 are won and 4 is locked.
    /// </summary>
    private void AddStage(int stage, PlayerReward? reward)
    {
        int open = SpecialEvent.stage;
        bool isWon = stage < open, isNext = stage == open, isLocked = stage > open;
        var mode = SpecialEvent.StageOf(stage)!.mode;
        var house = _stages.AddHouse(string.Format(Localizer.text("STAGE_NUMBER"), stage), PlaceOf(stage), house =>
        {
            if (isNext)
                house.Get<PanelFace>()!.wall = Look.Face;
            // The stages are added in rising order, so the field ends up with the mark of the
            // stage won last, the one that is animated.
            if (isWon)
                _lastCheck = house.AddSeal(Icons.Check, Place.TopRight(10, 14, 30, 30), Look.Mint);
            if (isLocked)
                house.AddIcon(Icons.Lock.line, Place.TopRight(8, 13, 32, 32), Look.Soft);
            house.AddIcon(Pictures.Of(mode), Place.Top(0, 46, 228, 228),
                Color.White.WithAlpha(isWon ? 0.4f : isLocked ? 0.55f : 1)).isGrey = isLocked;
            house.AddText(EventTexts.NameOf(mode), Lettering.Small, Place.Top(0, 250, StageWidth - 20), Look.Soft);
            var ink = isWon ? Look.Soft : Look.Bone;
            house.AddText(string.Format(Localizer.text(EventMode.Of(mode).stageGoalId), EventTexts.Write(mode, SpecialEvent.GoalOf(stage))),
                Lettering.StrongBody, Place.Top(0, 280, StageWidth - 20), ink);
            if (reward != null)
                AddReward(house, reward, ink, isWon);
        }, isNext ? Look.Bone : isWon ? Look.Face : null);
        house.MakeButton(() =>
        {
            // Ends a running animation; otherwise the frame would slide in beside the clicked
            // stage from its left neighbour.
            _sinceReturn = ReturnSeconds;
            Choose(stage);
        });
    }

    /// <summary>
    /// Coins and gems show their amounts, anything else its name. The text shrinks to fit, since
    /// names vary in length.
    /// </summary>
    private static void AddReward(SceneObject house, PlayerReward reward, Color ink, bool isWon)
    {
        var (icon, text) = reward switch
        {
            PlayerRewardSC coins => (Icons.Coin, Utils.FormatCount(coins.SCAmount)),
            PlayerRewardHC gems => (Icons.Gem, Utils.FormatCount(gems.HCAmount)),
            _ => (Icons.Cards, reward.GetName()),
        };
        house.AddTextWithIcon(icon.solid, text, Lettering.StrongBody.At(22),
            Place.Top(0, 318), ink, Color.White.WithAlpha(isWon ? 0.5f : 1)).ShrinkTo(StageWidth - 60);
    }

    /// <summary>Adds the last stage's reward. A character is shown as a figure, anything else as a picture.</summary>
    private void AddFinal(PlayerReward prize)
    {
        // Only a skill reward has a card. For other prizes the colour falls back to RARE and the
        // rarity's text stays empty.
        var card = (prize as PlayerRewardSkill)?.Skill;
        var color = Look.Rarities[(int)(card?.UpgradePrices ?? RarityIds.RARE)];
        string rarity = card == null ? "" : RarityConfig.getSpecs(card.UpgradePrices)!.getRarityString();
        _stages.AddHouse(prize.GetName(), Sinking(Place.TopRight(Right + 8, 132, FinalWidth, 512)), house =>
        {
            var top = Color.Mix(color, Color.Hex("1A1C28"), 0.42f);
            var room = house.AddBox(Place.AlongTop(PanelFace.LowRoof, 366, 16, 16), top, 0);
            room.endColor = Color.Mix(top, Look.Wall, 0.72f);
            room.sceneObject.AddRect<LitWindows>("Windows", Place.Fill());
            if (card != null && Exhibits.CharacterOf(card) is { id: var who })
                room.sceneObject.AddIcon(Pictures.Photograph(who, 680, 800, new CameraShot(208, 10, 2.55f, new Vector3(0, 1.14f, 0))),
                    Place.Top(0, 2, 311, 366));
            else
                room.sceneObject.AddIcon(RewardTile.Of(prize).picture, Place.Center(0, 0, 290, 290));
            house.AddText(string.Format(
                Localizer.text(card != null && Exhibits.CharacterOf(card) != null ? "SPECIAL_JOINS" : "SPECIAL_YOURS"),
                SpecialEvent.stagesCount), Lettering.StrongBody, Place.Bottom(0, 58, FinalWidth - 32));
            if (card != null)
                house.AddText(Localizer.text(card.Category == SkillCategory.CharacterSkill ? "CATEGORY_CHARACTERS" : "CATEGORY_GEAR"),
                    Lettering.Small, Place.Bottom(0, 28), Look.Soft);
        }, color, rarity).MakeButton(() => Choose(SpecialEvent.stagesCount)).takesFocus = false;
    }

    /// <summary>
    /// Handles changes of the purse and is also called by Refresh. The plate and the play button
    /// have to show the same price.
    /// </summary>
    private void ShowTickets(int change)
    {
        _tickets.Show(price);
        if (change != 0)
            _tickets.Bounce();
        _play.Get<ButtonFace>()!.ShowPrice(price);
    }

    private void LayFoot(SceneObject page)
    {
        var plate = page.AddBox(Place.BottomLeft(Left, Bottom, 1228, 128), Look.Wall, 12).sceneObject;
        plate.LineUp(24, left: 24, right: 32);
        _number = plate.AddBox(Place.Left(0, 0, 80, 80), Look.Bone)
            .sceneObject.AddText("", new Lettering(40, FontWeight.Bold), Place.Center(0, 0), Look.Ink);
        (_task, _rule) = plate.AddNamed();
        _arrow = plate.AddRect("Arrow", Place.Left(0, 0, 30, 30));
        _best = plate.AddText("", Lettering.StrongBody, color: Look.Soft);
        // The button gets no price here; ShowTickets writes it on each Refresh.
        _play = page.AddButton(Localizer.text("EVENT_PLAY"), ButtonKind.Main, Place.BottomRight(Right, Bottom, 440, 128), Play,
            static face => face.size = 38).WithKey(Key.Enter, PadButton.South).OnPurpose();
    }

    /// <summary>Pays the tickets and starts the mission, or says that tickets are missing and where to get them.</summary>
    private void Play()
    {
        if (Time.realNow < _openedAt + TicketsRest || SpecialEvent.ToTournament() is not { } tournament)
            return;
        // Checked before the connection, so that a player without enough tickets is told so at
        // once.
        if (!price.canBePaid)
        {
            Toast.Refuse(string.Format(Localizer.text("TICKETS_MISSING"), price.missing));
            _tickets.Highlight();
            return;
        }
        CheckInternetConnection.Hold(() =>
        {
            // The price is read again because this callback may run later than the click. The
            // transition is tested before TryPay, so no tickets are taken while a scene is already
            // changing.
            var cost = price;
            if (SceneChange.isTransitioning || !cost.TryPay())
                return;
            // Noted only after payment, and before the mission starts, for OnEnable to compare on
            // the player's return.
            game.GameSession.PlayedStage = SpecialEvent.stage;
            SWRVE.SendPurchase("SpecialLiveEventEnter", SWRVE.Currency.SPECIAL_EVENT_TICKETS, cost.amount, 1);
            LiveEventsController.Instance!.PlayLiveEvent(tournament);
        });
    }

    /// <summary>Selects a stage and describes it at the bottom. Only the current stage can be played.</summary>
    private void Choose(int stage)
    {
        // PlaceFrame reads the chosen stage, so it has to be set first.
        _chosen = stage;
        PlaceFrame();
        int open = SpecialEvent.stage;
        _play.sceneObject.SetActive(stage == open);
        var mode = SpecialEvent.StageOf(stage)!.mode;
        _number.text = $"{stage}";
        // WriteTime takes hundredths of a second: 90 seconds are passed as 9000.
        _task.text = string.Format(Localizer.text(SpecialEvent.StageOf(stage)!.DescriptionId),
            EventTexts.Write(mode, SpecialEvent.GoalOf(stage)),
            LiveEventModeController.WriteTime((int)(100 * SpecialEvent.SecondsOf(stage))));
        _rule.text = Localizer.text(stage < open ? "STAGE_WON" : stage > open ? "STAGE_LOCKED" : "STAGE_OPEN");
        int best = game.Player.currentSpecialEventScore;
        // The stored best belongs to the current stage only, so other stages show none; 0 means
        // that it has not been played.
        _best.text = stage != open ? "" : best > 0 ? string.Format(Localizer.text("BEST_BEFORE"), EventTexts.Write(mode, best))
            : Localizer.text("EVENT_NOT_PLAYED");
        // The arrow depends on the stage's mode and is therefore built anew, but only when there
        // is a text for it to stand beside.
        foreach (var old in _arrow.transform)
            SceneObject.Destroy(old.sceneObject);
        if (_best.text != "")
            EventTexts.AddBetterArrow(_arrow, EventMode.Of(mode), Place.Fill());
    }

    /// <summary>Places the frame around the chosen stage or, after a won stage, on its way there.</summary>
    private void PlaceFrame()
    {
        // The part of the step still to go: 1 until a second has passed, then falling to 0 at
        // 1.35. At 1.175 it is 0.5, and the frame stands 129 to the left of its goal.
        float toGo = _sinceReturn >= ReturnSeconds ? 0
            : 1 - Ease.InOutSine.At(Math.Clamp((_sinceReturn - FrameLeaves) / StepSeconds, 0, 1));
        // The frame is 28 wider than the stage and starts 14 further left, so it stands out
        // equally on both sides.
        var place = PlaceOf(_chosen);
        ((RectTransform)_frame.transform).Set(place with { position = place.position + new Vector2(-14 - toGo * (StageWidth + Gap), 8),
            size = place.size + new Vector2(28, 16) });
        // The mark may have been destroyed with the old stages, or there may be no won stage. Its
        // scale stays 0 until 0.5 seconds, then grows slightly past 1 and settles there at 0.85.
        if (_lastCheck.IsAlive())
            _lastCheck.transform.localScale = new Vector3(_sinceReturn >= ReturnSeconds ? 1
                : Ease.OutBack.At(Math.Clamp((_sinceReturn - CheckLands) / StepSeconds, 0, 1)));
    }
}
