using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Events;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Builds a mission's display: objectives, arrows, counters, and the pause and result screens.</summary>
internal static class MissionDisplay
{
    private const float Over = FreePart.Overhang;

    /// <summary>
    /// The distance of the line's first plates from the sides and between plates, the width of the list of objectives, and the place of the
    /// next plate.
    /// </summary>
    public const float Gap = 14, Space = 8, ListWidth = 470, ListEnd = Gap + ListWidth + Space;

    private const float PauseWidth = 108;

    /// <summary>The place of the notice of a completed objective, after a delivery's plates.</summary>
    private const float CompletionLeft = 1152, CompletionWidth = 312;

    private static readonly Template Row = new("Objective", row =>
    {
        var display = row.Add<ObjectiveDisplay>(added => added.content = row.Add<Group>());
        display.ObjectiveColor = row.AddBox(Place.TopLeft(2, 14, 14, 14), Look.Lamp, 7);
        display.Checkmark = row.AddIcon(Icons.Check.line, Place.TopLeft(-3, 9, 24, 24), Look.Mint);
        var shine = row.AddBox(Place.Fill(-12, 2, -12, 2), Look.Mint.WithAlpha(0.22f), 8);
        display.ObjectiveCompleteEffect =
            shine.sceneObject.Add<ImageMaskAnimationHandler>(wipe => (wipe.MaskImage, wipe.fadeSpeed) = (shine, 0.05f));
        shine.sceneObject.SetActive(false);
        display.ObjectiveNameTypeWriter = row.Add<Typewriter>(typing =>
        {
            typing.targetText = row.AddText("", new Lettering(23, FontWeight.SemiBold),
                Place.TopLeft(ObjectiveDisplay.TextLeft, 5, ListWidth - 140, 32)); // the clock stands behind it
            typing.targetText.minSize = 17;
            typing.charsPerSecond = int.MaxValue;
        });
        display.ObjectiveProgress = row.AddBar(0, Look.Lamp, Place.AlongTop(39, 5, ObjectiveDisplay.TextLeft, 0), Look.Unlit);
    });

    private static readonly Template Arrow = new("Arrow", static arrow =>
        arrow.Add<IndicatePosition>(pointer => pointer.arrowImage = AddSign(arrow.AddChild("Head"), DrawArrow, scale: 2)));

    private static readonly Template WayMark = new("Way mark", static mark => AddSign(mark, DrawDart).isSign = false);

    private static readonly Template Footprint = new("Footprint", print =>
    {
        var shape = new MeshBuilder();
        var color = Palette.Squad.Glowing(0.9f);
        using var _ = shape.At(0, 0, 0, scale: 2.2f); // large enough to be seen from above
        foreach (int side in (int[])[-1, 1]) // left prints are mirrored, which turns the lower side up
        {
            shape.Face([new(0.1f, 0, 0.2f), new(0.22f, 0, 0.2f), new(0.24f, 0, 0), new(0.1f, 0, 0)], color, new(0, side, 0));
            shape.Face([new(0.11f, 0, -0.04f), new(0.21f, 0, -0.04f), new(0.2f, 0, -0.14f), new(0.12f, 0, -0.14f)], color, new(0, side, 0));
        }
        var mesh = shape.Build();
        print.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.castsShadow, renderer.isSign) = (mesh, false, true));
    });

    private delegate void Drawing(MeshBuilder shape, float height, Color color, float edge = 0);

    /// <summary>Adds a bright sign with a dark edge, which is visible on any ground. One without a colour takes that of its tint.</summary>
    private static MeshRenderer AddSign(SceneObject sign, Drawing draw, float scale = 1, Color? color = null)
    {
        var shape = new MeshBuilder();
        using (shape.At(0, 0, 0, scale: scale))
        {
            draw(shape, 0, Palette.Ink, edge: 0.05f);
            shape.isTinted = color == null;
            draw(shape, 0.03f, (color ?? Color.White).Glowing(color == null ? 0.5f : 0.9f));
        }
        return sign.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.castsShadow, renderer.isSign) = (shape.Build(), false, true));
    }

    /// <summary>Draws an arrow with a shaft. A head alone would seem to point sideways from some angles.</summary>
    private static void DrawArrow(MeshBuilder shape, float height, Color color, float edge)
    {
        const float Wing = 0.34f, Shaft = 0.12f, Length = 0.46f;
        using var _ = shape.At(0, height, 0);
        shape.Face([new(0, 0, Length + 1.6f * edge), new(Wing + 2.2f * edge, 0, -edge), new(-Wing - 2.2f * edge, 0, -edge)],
            color, new(0, -1, 0));
        shape.Face([new(Shaft + edge, 0, -edge), new(Shaft + edge, 0, -Length * 0.75f - edge),
            new(-Shaft - edge, 0, -Length * 0.75f - edge),
            new(-Shaft - edge, 0, -edge)], color, new(0, -1, 0));
    }

    /// <summary>Draws an open angle that points ahead.</summary>
    private static void DrawDart(MeshBuilder shape, float height, Color color, float edge)
    {
        const float Wing = 0.32f, Back = 0.28f, Width = 0.22f;
        using var _ = shape.At(0, height, 0);
        foreach (int side in (int[])[-1, 1])
        {
            float wing = side * (Wing + edge);
            shape.Face([new(0, 0, edge), new(wing, 0, -Back - edge), new(wing, 0, -Back - Width - edge), new(0, 0, -Width - edge)],
                color, new(0, -1, 0));
        }
    }

    /// <summary>Draws a tip that points down and faces the usual camera.</summary>
    private static void DrawTip(MeshBuilder shape, float height, Color color, float edge)
    {
        using var _ = shape.At(-height, 0.2f, -height, 45, 1 + 8 * edge); // the higher one is nearer to the camera
        shape.Face([new(0, -0.3f, 0), new(-0.3f, 0.15f, 0), new(0, 0.05f, 0), new(0.3f, 0.15f, 0)], color, new(0, 0, 1));
    }

    private static void AddPointer<T>(Color color) where T : GroundPointer, new() => _ = new SceneObject(typeof(T).Name, pointer =>
    {
        AddSign(pointer, DrawArrow, scale: 0.9f, color);
        pointer.Add<T>();
    });

    /// <summary>Builds the display, and connects it to the level and its mission.</summary>
    public static void Create(LevelController level, MissionController mission)
    {
        mission.MandatoryObjectivesColors = [Palette.Squad, Look.Sky, Color.Hex("6FE3FF"), Look.Mint]; // streets are warm or violet
        mission.OptionalObjectivesColor = Look.Soft;
        _ = new SceneObject("Arrows",
            arrows => arrows.Add<PathToObjectivesArrowsHandler>(handler =>
                (handler.indicatePositionArrow, handler.wayMark) = (Arrow, WayMark)));
        var liveEvent = level.run!.data.tournament;
        if (liveEvent != null)
        {
            if (EventMode.Of(liveEvent.gameMode).hasCarriers)
                AddPointer<IndicateClosestEnemyWithPresent>(Palette.Hostile);
            else
                AddPointer<IndicateClosestEnemy>(Palette.Hostile);
            AddPointer<IndicateClosestPickup>(Palette.Lamp);
        }
        _ = new SceneObject("Crowd mark", static mark =>
        {
            AddSign(mark, DrawTip, color: Palette.Cream); // as the ring at his feet
            mark.Add<FloatingMark>(static word => (word.text, word.isBeside, word.height) = (Localizer.text("LEAGUE_YOU"), true, 0));
            mark.Add<CrowdMark>();
        });
        _ = new SceneObject("Last moments", static watch => watch.Add<LastMoments>());
        _ = new SceneObject("Footprints",
            prints => prints.Add<PathToObjectiveIndicatorHandler>(handler => handler.footParticle = Footprint));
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
                var pause = plate.AddButton<DelayedButton>("", ButtonKind.Quiet, Place.Fill(0, Over), () => level.togglePause!(),
                    static face => (face.icon, face.size) = (Icons.Pause, 25)).WithKey(Key.Escape, PadButton.Start);
                pause.sceneObject.Add<ButtonTween>(tween => (tween.tweenTarget, tween.tweenWait) = (plate, 0.25f));
            });
            var wave = WaveClearedPanelHandler.Create(canvas);
            mission.CelebrateWave = coins => wave.Show(RewardType.REWARD_COINS, coins);
            canvas.AddRect<FullScreenCountDownHandler>("Countdown", Place.Top(0, 150), count =>
            {
                count.sceneObject.AddBox(Place.Center(0, 0, 136, 136), Look.Plate, 68); // a crowd may stand behind it
                count.TextElement = count.sceneObject.AddText("", Lettering.Screen.At(96), Place.Center(0, 0));
                count.CanvasGroupForAlphaAndScaleChange = count.sceneObject.Add<Group>(static group =>
                    (group.alpha, group.blocksPointer) = (0, false));
            });
        });
        var pauseScreen = GameScreen.Prepare<PauseScreenHandler>(order: 10);
        (level.togglePause, level.debugResumeGame) = (pauseScreen.togglePause, pauseScreen.debugResumeGame);
        level.offerRevive = FailureScreenHandler.OfferRevive;
        level.showResults = GameScreen.Prepare<ResultsScreenHandler>(order: 10).showResults;
    }

    private static void AddObjectives(SceneObject canvas) => canvas.AddPlate("Objectives", FreePart.OnLine(Gap, ListWidth), plate =>
    {
        plate.Add<ColumnLayout>(static column => (column.padding, column.stretches) = (new Padding(20, Over + 2, 18, 2), true));
        plate.Add<FitToContent>(static fit => fit.fitsWidth = false);
        var tracker = plate.Add<ObjectivesTracker>(list =>
        {
            (list.TemplateDisplay, list.rows, list.all) = (Row, plate, plate.Add<Group>());
            (list.openWidth, list.margins, list.keyWidth) = (ListWidth, 42, 74);
        });
        plate.Add<GlassyPlate>(through => through.isRead = () => tracker.isUnfolded);
        plate.AddRect("Header", Place.AlongTop(0, ObjectivesTracker.HeaderHeight), header =>
        {
            tracker.header = (RectTransform)header.transform;
            tracker.title = header.AddRect("Title", Place.TopLeft(0, 0, ListWidth - 102, ObjectivesTracker.HeaderHeight), title =>
            {
                title.AddText(Localizer.text("OBJECTIVES"), new Lettering(26, FontWeight.Bold), Place.Left(0, 0));
                title.AddRect("Arrow", Place.Right(0, 0, 24, 24), middle => // the arrow turns around its middle
                {
                    tracker.HideArrow = middle.AddIcon(Icons.Down.line, Place.Center(0, 0, 24, 24), Look.Soft).sceneObject;
                    tracker.HideArrow.transform.localRotation = Headings.ToRotation(0, 0, 180);
                });
            }).Add<Group>();
            // The key stays when the title folds up.
            header.AddRect("Fold", Place.TopRight(0, 0, 56, ObjectivesTracker.HeaderHeight - 8), fold =>
            {
                tracker.key = fold.AddKeyCap(Key.Tab, Place.Right(0, 0), PadButton.Select).sceneObject;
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
        area.Add<Shortcut>(static shortcut => (shortcut.key, shortcut.padButton) = (Key.Tab, PadButton.Select));
    }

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
        const float Side = 14, Width = CarriedItemsHandler.Width, ClockLeft = 2 * (Width + Space), ClockWidth = 256;
        canvas.AddRect("Delivery", Place.TopLeft(ListEnd, 0),
            dock => mission.HeliObjectivePanelHandlerRef = dock.Add<HeliObjectivePanelHandler>(panel =>
            {
                panel.ShownPosition = Over;
                panel.ElementsWrapperRef = (RectTransform)dock.AddPlate("Panel",
                    Place.TopLeft(0, -panel.HiddenPosition, Width, FreePart.LineHeight + Over), plate =>
                    {
                        (panel.goodsPicture, panel.ProgressTextRef) =
                            CarriedItemsHandler.AddGoods(plate, Icons.Box, Localizer.text("COUNTER_LOADED"));
                        panel.ProgressImageRef = plate.AddBar(0, Look.Lamp, Place.AlongBottom(3, 4, Side, Side), Look.Unlit);
                        panel.clock = plate.AddPlate("Clock", Place.TopLeft(ClockLeft, 0, ClockWidth, FreePart.LineHeight + Over), clock =>
                        {
                            const float NoteLeft = Side + 86, NoteWidth = 150;
                            clock.Add<GlassyPlate>();
                            panel.TimeLeftTextRef = clock.AddText("", Lettering.Label.At(26), Place.Left(Side, Over / 2));
                            clock.AddText(Localizer.text("COUNTER_DEADLINE"), Lettering.Tag.At(16),
                                Place.Left(NoteLeft, Over / 2, NoteWidth, FreePart.LineHeight - 8), Look.BrickTrail).wraps = true;
                        });
                        plate.Add<GlassyPlate>();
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
        plate.AddIcon(Icons.Check.line, Place.Left(14, Over / 2, 26, 26), Look.Mint);
        popup.objectiveName = plate.AddText("", Lettering.StrongSmall, Place.Fill(ObjectivePopup.Left, Over, ObjectivePopup.Right, 0));
        plate.SetActive(false);
    });
}
