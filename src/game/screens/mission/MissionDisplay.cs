/*
 * Builds the mission's canvas and hands its parts to the components that drive them. Create is the
 * way in: it sets the objectives' colours, adds the plates, and last gives the level its callbacks
 * for pausing, reviving and showing results. The helpers place their plates along the top by
 * shared constants and write references to texts, bars and panels into the tracker, the mission
 * and other handlers, which fill and show them later. Several parts therefore start empty,
 * transparent or inactive.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Builds a mission's display: objectives, counters, and the pause and result screens.</summary>
internal static class MissionDisplay
{
    /// <summary>
    /// Plates are taller than the line by this much. What is centred on a plate is therefore moved
    /// down by Over / 2, and what fills it begins at Over.
    /// </summary>
    private const float Over = FreePart.Overhang;

    /// <summary>
    /// The distance of the line's first plates from the sides and between plates, the width of the list of objectives, and the place of the
    /// next plate.
    /// </summary>
    public const float Gap = 14, Space = 8, ListWidth = 470, ListEnd = Gap + ListWidth + Space;

    /// <summary>
    /// Also decides where the currencies begin: Gap + PauseWidth + Space = 14 + 108 + 8 = 130, so
    /// they move along if the pause plate gets wider.
    /// </summary>
    private const float PauseWidth = 108;

    /// <summary>The place of the notice of a completed objective, after a delivery's plates.</summary>
    private const float CompletionLeft = 1152, CompletionWidth = 312;

    /// <summary>
    /// The pattern for one row of the list. AddObjectives gives it to the tracker as
    /// TemplateDisplay, so a change here affects the rows made from it.
    /// </summary>
    private static readonly Template Row = new("Objective", row =>
    {
        var display = row.Add<ObjectiveDisplay>(added => added.content = row.Add<Group>());
        display.ObjectiveColor = row.AddBox(Place.TopLeft(2, 17, 14, 14), Look.Lamp, 7);
        // Shares its centre with the dot above, at 2 + 14 / 2 = -3 + 24 / 2 = 9 across and 17 + 14
        // / 2 = 12 + 24 / 2 = 24 down. Move both together.
        display.Checkmark = row.AddIcon(Icons.Check.line, Place.TopLeft(-3, 12, 24, 24), Look.Mint);
        var shine = row.AddBox(Place.Fill(-12, 2, -12, 2), Look.Mint.WithAlpha(0.22f), 8);
        display.ObjectiveCompleteEffect =
            shine.sceneObject.Add<ImageMaskAnimationHandler>(wipe => (wipe.MaskImage, wipe.fadeSpeed) = (shine, 0.05f));
        shine.sceneObject.SetActive(false);
        display.ObjectiveNameTypeWriter = row.Add<Typewriter>(typing =>
        {
            typing.targetText = row.AddText("", new Lettering(20, FontWeight.SemiBold),
                Place.TopLeft(ObjectiveDisplay.TextLeft, 1, ListWidth - 140, 46)); // the clock stands behind it
            (typing.targetText.wraps, typing.targetText.spacing) = (true, 1.1f); // long names take two lines of the same size
            // At this rate the name appears practically at once, though it still goes through the
            // typewriter that the display refers to.
            typing.charsPerSecond = int.MaxValue;
        });
        display.ObjectiveProgress = row.AddBar(0, Look.Lamp, Place.AlongBottom(1, 4, ObjectiveDisplay.TextLeft), Look.Unlit);
    });

    /// <summary>Builds the display, and connects it to the level and its mission.</summary>
    public static void Create(LevelController level, MissionController mission)
    {
        // Streets are warm or violet
        mission.MandatoryObjectivesColors = [Palette.Squad, Look.Sky, Color.Hex("6FE3FF"), Color.Hex("8FF5C8")];
        mission.OptionalObjectivesColor = Look.Soft;
        // Draws nothing, but has to be there from the start: it clears the tips of the last fight,
        // then listens for who kills the player.
        _ = new SceneObject("Last moments", static watch => watch.Add<LastMoments>());
        Canvas.Create("Mission display", canvas =>
        {
            canvas.Get<Canvas>()!.takesFocus = false;
            canvas.Get<Canvas>()!.hasTextEdges = true;
            AddObjectives(canvas);
            AddCounter(canvas, mission);
            AddDelivery(canvas, mission);
            AddCompletion(canvas, mission);
            CurrencyGameplayHandler.AddAll(canvas, Gap + PauseWidth + Space);
            canvas.AddPlate("Pause", FreePart.OnLine(Gap, PauseWidth, isRight: true), plate =>
            {
                plate.Add<GlassyPlate>();
                // The level's togglePause is set only at the end of Create, so the click goes
                // through Pause, which reads it when the button is pressed.
                var pause = plate.AddButton<DelayedButton>("", ButtonKind.Quiet, Place.Fill(0, Over), () => Pause(level),
                    static face => (face.icon, face.size) = (Icons.Pause, 25)).WithKey(Key.Escape, PadButton.Start);
                // The tween is aimed at the whole plate, not at the button alone.
                pause.sceneObject.Add<ButtonTween>(tween => (tween.tweenTarget, tween.tweenWait) = (plate, 0.25f));
            });
            var wave = WaveClearedPanelHandler.Create(canvas);
            mission.CelebrateWave = coins => wave.Show(RewardType.REWARD_COINS, coins);
            canvas.AddRect<FullScreenCountDownHandler>("Countdown", Place.Top(0, 150), count =>
            {
                // Half of this as the corner radius turns the square plate into a circle.
                const float Size = FullScreenCountDownHandler.Size;
                count.sceneObject.AddBox(Place.Center(0, 0, Size, Size), Look.Plate, Size / 2); // a crowd may stand behind it
                count.TextElement = count.sceneObject.AddText("", Lettering.Screen.At(96), Place.Center(0, 0));
                // Transparent until the countdown changes it, and clicks pass through it to what
                // lies behind.
                count.CanvasGroupForAlphaAndScaleChange = count.sceneObject.Add<Group>(static group =>
                    (group.alpha, group.blocksPointer) = (0, false));
            });
        });
        // Both prepared screens exist before they are needed, and the level gets only delegates to
        // them. Pause calls togglePause without a null check, so it must be set before the player
        // can press the button.
        var pauseScreen = GameScreen.Prepare<PauseScreenHandler>(order: 10);
        (level.togglePause, level.debugResumeGame) = (pauseScreen.togglePause, pauseScreen.debugResumeGame);
        // Not prepared like the other two: OfferRevive opens its screen on demand, and returns
        // false if there is nothing to offer.
        level.offerRevive = FailureScreenHandler.OfferRevive;
        level.showResults = GameScreen.Prepare<ResultsScreenHandler>(order: 10).showResults;
    }

    /// <summary>Pauses the mission, or skips the flight home after a victory.</summary>
    private static void Pause(LevelController level)
    {
        // All three must hold. A level that is won but not yet leaving still pauses as usual, and
        // if the game no longer runs and no pause is open, togglePause does nothing.
        if (level is { isWon: true, isLeaving: true, gameRunning: true })
            level.endGame(0);
        else
            level.togglePause!();
    }

    private static void AddObjectives(SceneObject canvas) => canvas.AddPlate("Objectives", FreePart.OnLine(Gap, ListWidth), plate =>
    {
        plate.Add<ColumnLayout>(static column => (column.padding, column.stretches) = (new Padding(20, Over + 2, 18, 2), true));
        // Only the height follows the rows. The width is left to the tracker, which gets openWidth
        // and keyWidth below.
        plate.Add<FitToContent>(static fit => fit.fitsWidth = false);
        var tracker = plate.Add<ObjectivesTracker>(list =>
        {
            (list.TemplateDisplay, list.rows, list.all) = (Row, plate, plate.Add<Group>());
            (list.openWidth, list.margins, list.keyWidth) = (ListWidth, 42, 74);
        });
        // Comes after the tracker because the lambda asks it, at each call, whether the list is
        // unfolded.
        plate.Add<GlassyPlate>(through => through.isRead = () => tracker.isUnfolded);
        plate.AddRect("Header", Place.AlongTop(0, ObjectivesTracker.HeaderHeight), header =>
        {
            tracker.header = (RectTransform)header.transform;
            tracker.title = header.AddRect("Title", Place.TopLeft(0, 0, ListWidth - 102, ObjectivesTracker.HeaderHeight), title =>
            {
                title.AddText(Localizer.text("OBJECTIVES"), ObjectivesTracker.Title, Place.Left(0, 0));
                title.AddRect("Arrow", Place.Right(0, 0, 24, 24), middle => // the arrow turns around its middle
                {
                    tracker.HideArrow = middle.AddIcon(Icons.Down.line, Place.Center(0, 0, 24, 24), Look.Soft).sceneObject;
                    // Half a turn makes the down icon point up at first.
                    tracker.HideArrow.transform.localRotation = Headings.ToRotation(0, 0, 180);
                });
            }).Add<Group>();
            // The key stays when the title folds up.
            header.AddRect("Fold", Place.TopRight(0, 0, 56, ObjectivesTracker.HeaderHeight - 8), fold =>
            {
                tracker.key = fold.AddKeyCap(Key.Tab, Place.Right(0, 0), PadButton.Select).sceneObject;
                // At 68 wide in an area of 56, and moved out by 6 on the right, it sticks out by 6
                // on either side and so is centred.
                tracker.clock = fold.AddRect("Clock", Place.Right(-6, 0, 68, 30), clock =>
                {
                    clock.AddIcon(Icons.Star.solid, Place.Left(0, 0, 22, 22), Look.Lamp);
                    tracker.clockText = clock.AddText("", Lettering.StrongSmall, Place.Right(0, 0), Look.Lamp);
                });
                AddFold(fold, tracker.ToggleHidingObjectives);
            });
        });
    });

    /// <summary>Lets a click on an area, or Tab, fold and unfold a list.</summary>
    public static void AddFold(SceneObject area, Action fold)
    {
        area.Add<TouchArea>();
        area.Add<Button>(static button => button.takesFocus = false).onClick.Bind(fold);
        // The shortcut has only keys and no action of its own; the action is bound to the button
        // on the same object.
        area.Add<Shortcut>(static shortcut => (shortcut.key, shortcut.padButton) = (Key.Tab, PadButton.Select));
    }

    /// <summary>
    /// Begins at ListEnd, 14 + 470 + 8 = 492, where the delivery's panel begins too. With no width,
    /// a scale of zero and the plate inactive, it stays unseen until the mission changes all of
    /// these through the references set here.
    /// </summary>
    private static void AddCounter(SceneObject canvas, MissionController mission) =>
        canvas.AddPlate("Counter", FreePart.OnLine(ListEnd, 0), panel =>
    {
        panel.Add<GlassyPlate>();
        mission.TopObjectiveCounterBackground = (RectTransform)panel.transform;
        mission.TopObjectiveCounter = panel.AddText("", new Lettering(28, FontWeight.Bold), Place.Center(0, Over / 2));
        mission.TopObjectiveCounterNote = panel.AddText("", Lettering.Tag, Place.Center(0, Over / 2));
        panel.transform.localScale = Vector3.Zero;
        panel.SetActive(false);
    });

    /// <summary>Adds the goods on board, beside those that the player carries, and the time until the helicopter leaves.</summary>
    private static void AddDelivery(SceneObject canvas, MissionController mission)
    {
        // ClockLeft counts from the goods' plate: it leaves room for two plates of Width, each
        // with a Space after it, the second for what the player carries.
        const float Side = 14, Width = CarriedItemsHandler.Width, ClockLeft = 2 * (Width + Space), ClockWidth = 256;
        canvas.AddRect("Delivery", Place.TopLeft(ListEnd, 0),
            dock => mission.HeliObjectivePanelHandlerRef = dock.Add<HeliObjectivePanelHandler>(panel =>
            {
                // The handler's positions count upwards, while Place counts downwards, hence the
                // minus sign below. Shown, the plate stands Over above the edge, which leaves
                // LineHeight visible.
                panel.ShownPosition = Over;
                panel.ElementsWrapperRef = (RectTransform)dock.AddPlate("Panel",
                    Place.TopLeft(0, -panel.HiddenPosition, Width, FreePart.LineHeight + Over), plate =>
                    {
                        (panel.goodsPicture, panel.ProgressTextRef) =
                            CarriedItemsHandler.AddGoods(plate, Icons.Box, Localizer.text("COUNTER_LOADED"));
                        panel.ProgressImageRef = plate.AddBar(0, Look.Lamp, Place.AlongBottom(3, 4, Side, Side), Look.Unlit);
                        // A child of the goods' plate though it stands beside it, so it moves and
                        // disappears with that plate.
                        panel.clock = plate.AddPlate("Clock", Place.TopLeft(ClockLeft, 0, ClockWidth, FreePart.LineHeight + Over), clock =>
                        {
                            // The note reaches from 14 + 86 = 100 to 250, within the clock's 256.
                            // The time has the 86 before it.
                            const float NoteLeft = Side + 86, NoteWidth = 150;
                            clock.Add<GlassyPlate>();
                            panel.TimeLeftTextRef = clock.AddText("", Lettering.Label.At(26), Place.Left(Side, Over / 2));
                            clock.AddText(Localizer.text("COUNTER_DEADLINE"), Lettering.Tag.At(16),
                                Place.Left(NoteLeft, Over / 2, NoteWidth, FreePart.LineHeight - 8), Look.BrickTrail).wraps = true;
                        });
                        plate.Add<GlassyPlate>();
                        // Only the plate is switched off. The handler sits on the dock, which
                        // stays active, so it can still bring the plate in.
                        plate.SetActive(false);
                    }).transform;
            }));
    }

    /// <summary>Adds the notice of a completed objective. It stands on the line, where it covers no fight.</summary>
    private static void AddCompletion(SceneObject canvas, MissionController mission) => canvas.AddPlate("Completion",
        FreePart.OnLine(CompletionLeft, CompletionWidth), plate =>
    {
        plate.Add<GlassyPlate>();
        var popup = mission.ObjectivePopupComplete = plate.Add<ObjectivePopup>(static notice => notice.mostWidth = CompletionWidth);
        popup.sign = plate.AddIcon(Icons.Check.line, Place.Left(14, Over / 2, 26, 26), Look.Mint);
        popup.objectiveName = plate.AddText("", Lettering.StrongSmall,
            Place.Fill(ObjectivePopup.Left, Over + 5, ObjectivePopup.Right, 5));
        popup.objectiveName.wraps = true;
        // Here the popup sits on the inactive plate itself, so it has to be woken through the
        // mission's ObjectivePopupComplete.
        plate.SetActive(false);
    });
}
