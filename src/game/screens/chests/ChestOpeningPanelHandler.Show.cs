/*
 * Runs the show for the first haul in the queue. Prepare resets the screen and puts the chest on
 * stage, TapToOpenClicked plays the lid, ShowItems lays out the contents and lets them appear one
 * by one, and Conclude removes the chest and brings up the buttons. The two sequence fields tell
 * which phase is running, and Advance and SkipAnimationClicked go by them. Since the same objects
 * serve one chest after another, Prepare must undo whatever the previous run left behind.
 */
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>The animation: the chest drops in, its lid opens, and cards and coins come out. Each step can be skipped.</summary>
public sealed partial class ChestOpeningPanelHandler
{
    /// <summary>
    /// SecondsToPlace is shorter than SecondsToLand, so the sparks burst while the item is still
    /// settling.
    /// </summary>
    private const float SecondsBetweenItems = 0.4f, SecondsAfterOpening = 0.05f, SecondsAfterItems = 1, SecondsToPlace = 0.3f;

    /// <summary>Seconds until an item has come to rest, and those in which the chest recoils from it.</summary>
    private const float SecondsToLand = 0.5f, RecoilSeconds = 0.3f;

    private const float TitleY = 56, RowY = 168, RoomOfChest = 132, ItemGap = 44;

    /// <summary>Seconds in which a single row of items sinks to the middle, where the chest has made room.</summary>
    private const float SettleSeconds = 0.6f;
    /// <summary>
    /// Where items start, as an offset from the middle of the grid. Negative Y points down.
    /// </summary>
    private static readonly Vector2 Mouth = new(0, -230);

    private Text _title = null!, _hint = null!, _refundText = null!;
    private SceneObject _refund = null!, _grid = null!, _chest = null!, _tap = null!;
    private Button ContinueButton = null!;

    /// <summary>Points at the continue button for new players.</summary>
    private TutorialHandHandler _hand = null!;
    private Facade _wall = null!;
    private RewardGlow _glow = null!;
    private SceneObject? _stage;
    /// <summary>
    /// Null for chests that show no model, so calls on it need a null check unless
    /// IsNotShowingChest was ruled out.
    /// </summary>
    private Animator? chestAnimation;
    /// <summary>
    /// Not created when motion is reduced.
    /// </summary>
    private RandomAnimationPlayer? _rattling;

    /// <summary>How far the items sink once the chest is gone.</summary>
    private float _room;
    /// <summary>
    /// At most one of them is set at a time. Both are null before the chest is opened and again
    /// after Conclude, and wasTapped tells these two cases apart by the continue button.
    /// </summary>
    private Sequence? chestAnimationSequence, cardsAppearingSequence;

    public Button continueButton => ContinueButton;

    /// <summary>The button on the chest itself, for the tutorial. Usually the full-screen button above it takes the clicks.</summary>
    public Button chestButton { get; private set; } = null!;

    /// <summary>Parent of the items that came out of the chest.</summary>
    public SceneObject items => _grid;

    /// <summary>Whether the player has opened the chest on show.</summary>
    public bool wasTapped => chestAnimationSequence != null || cardsAppearingSequence != null || ContinueButton.sceneObject.activeSelf;

    public void TapToOpenClicked()
    {
        // Makes repeated calls harmless. Prepare already opens a chest without a model, and Open
        // and OnContinueClicked then call this again for the same chest.
        if (wasTapped)
            return;
        var chest = getCurrentChestConfig();
        _hint.sceneObject.SetActive(_glow.isOn = false);
        AudioManager.Instance?.playSound(chest.IsNotShowingChest ? SoundIds.SOUND_FREE_CHEST_OPEN : chest.ChestOpenSound);
        SceneObject.Destroy(_rattling);
        chestAnimation?.Play("Open");
        chestAnimationSequence = new Sequence();
        // Brightens the wall from 0.4, where Prepare left it, to 1 while the lid opens; halfway it
        // is at 0.7. Without a model the sequence holds only the callback, so the items come
        // without this wait.
        if (!chest.IsNotShowingChest)
            chestAnimationSequence.Append(Tween.Float(0, 1, chestAnimation!.GetSeconds("Open") + SecondsAfterOpening,
                share => _wall.light = 0.4f + 0.6f * share));
        chestAnimationSequence.AppendCallback(() =>
        {
            // Must be cleared before the items start, or the next skip would pick this finished
            // sequence instead of that of the cards.
            chestAnimationSequence = null;
            ShowItems();
        }).SetTarget(this).InRealTime();
    }

    /// <summary>Skips the running animation: the chest's first, then the cards'.</summary>
    public void SkipAnimationClicked()
    {
        // Moves the lid to its last frame, as completing the sequence doesn't touch the animator.
        // The sequence's callback must still run on completion, because it starts the items. So
        // one press ends just one phase.
        if (chestAnimationSequence != null)
            chestAnimation?.Play("Open", phase: 1);
        (chestAnimationSequence ?? cardsAppearingSequence)?.Complete();
    }

    protected override void Lay(SceneObject canvas)
    {
        _wall = canvas.AddRect<Facade>("Wall", Place.Fill());
        _glow = canvas.AddRect<RewardGlow>("Glow", Place.Bottom(0, 40, 900, 760));
        _chest = canvas.AddRect("Chest", Place.Bottom(0, -10, 760, 620));
        _chest.Add<TouchArea>();
        chestButton = _chest.Add<Button>(static button => button.takesFocus = false);
        chestButton.onClick.Bind(TapToOpenClicked);
        _title = canvas.AddText("", Lettering.Screen, Place.Top(0, TitleY));
        _grid = canvas.AddRect("Items", Place.Fill());
        _hint = canvas.AddText(Localizer.text("OPEN"), Lettering.Label, Place.Bottom(0, 56), Look.Soft);
        _hint.sceneObject.AddKeyCap(Key.Enter, Place.Left(_hint.preferredWidth / 2 + 20, 0), PadButton.South);
        _refund = canvas.AddBox(Place.BottomRight(32, 160, 432, 84), Look.Wall, 12).sceneObject;
        _refund.LineUp(12, left: 12, right: 16);
        _refund.AddIcon(Pictures.Gems, 76);
        _refundText = _refund.AddText("", Lettering.StrongBody).Grow();
        // Covers the whole screen, chest included. The buttons for the extra chest and for
        // continuing are added later, so they lie above it.
        _tap = canvas.AddRect("Tap", Place.Fill(), area =>
        {
            area.Add<TouchArea>();
            area.Add<Button>(static button => button.takesFocus = false).WithKey(Key.Enter, PadButton.South).onClick.Bind(Advance);
            area.Add<Shortcut>(static shortcut => shortcut.key = Key.Space);
        });
        LayExtraChest(canvas);
        ContinueButton = canvas.AddButton(Localizer.text("CONTINUE"),
            ButtonKind.Main, Place.BottomRight(32, 32, 432, 112), OnContinueClicked,
            static face => face.size = 34)
            .WithKey(Key.Enter, PadButton.South);
        // Ties the continue button to the opposite of the tap area. No other code here activates
        // it, so hiding the tap area is what lets the player go on, and both can use Enter without
        // a clash.
        _tap.Add<LinkActiveState>(link => (link.linkedObjects, link.IsStateNegated) = ([ContinueButton.sceneObject], true));
        _hand = TutorialHandHandler.Create(canvas);
        _hand.setUIPosition(ContinueButton.sceneObject, aside: 0.35f);
    }

    /// <summary>
    /// The first press opens the chest, the second skips the lid and the third brings out all
    /// remaining items.
    /// </summary>
    private void Advance()
    {
        if (chestAnimationSequence == null && cardsAppearingSequence == null)
            TapToOpenClicked();
        else
            SkipAnimationClicked();
    }

    /// <summary>
    /// Runs from OnEnable, after the new hauls have joined the queue, and needs at least one there.
    /// </summary>
    private void Prepare()
    {
        _haul = _hauls[0];
        var chest = getCurrentChestConfig();
        // Disabling the screen kills the tweens but leaves these fields set. If they weren't
        // cleared, wasTapped would stay true and the new chest couldn't be opened.
        chestAnimationSequence = cardsAppearingSequence = null;
        foreach (var thing in _grid.transform)
            SceneObject.Destroy(thing.sceneObject); // items and sparks of the previous chest
        ((RectTransform)_grid.transform).anchoredPosition = Vector2.Zero;
        int cards = _haul.cards.Sum(static card => card.amount);
        // Without a model the title names the contents instead: the number of cards, or the coins
        // if there are no cards.
        _title.text = !chest.IsNotShowingChest ? Localizer.textOrOwn(chest.ChestName)
            : cards > 0 ? Localizer.count("XX_TOKENS", cards) : Localizer.count("REWARD_COINS", getTotalCoinsAmount());
        _wall.light = chest.IsNotShowingChest ? 1 : 0.4f;
        HideExtraChest();
        _hand.sceneObject.SetActive(false);
        _refund.SetActive(false);
        // This also hides the continue button through the link made in Lay. It must come before
        // TapToOpenClicked below, which does nothing while that button is active.
        _tap.SetActive(true);
        _hint.sceneObject.SetActive(_glow.isOn = !chest.IsNotShowingChest);
        _chest.SetActive(!chest.IsNotShowingChest);
        if (_stage.IsAlive())
            SceneObject.Destroy(_stage);
        // Drops the animator of the previous chest, which a chest without a model would otherwise
        // still play.
        chestAnimation = null;
        if (chest.IsNotShowingChest)
        {
            // With no chest to tap, the contents come out by themselves.
            TapToOpenClicked();
            return;
        }
        ShowChest(chest.name);
        AudioManager.Instance?.playSound(chest.ChestShowSound);
        GrowChest(0, 1, Ease.OutBack);
    }

    private void ShowChest(string model)
    {
        // The same size as the chest's rectangle in Lay. Change both together, or the picture is
        // stretched.
        var picture = Studio.Frame(760, 620);
        _stage = Studio.Stage("Chest", picture, new CameraShot(203, 24, 2.7f, new Vector3(0, 0.72f, 0)), figure =>
        {
            figure.Add<Figure>(shown => shown.model = Treasure.Chest(model));
            chestAnimation = figure.Add<Animator>(static animator => animator.graph = Treasure.ChestGraph);
            if (!Motion.isReduced)
                _rattling = figure.Add<RandomAnimationPlayer>(static waiting => waiting.AnimationClips = ["Rattle"]);
        });
        // The image is added for the first chest and reused for later ones, which only change its
        // sprite.
        var image = _chest.Get<Image>() ?? _chest.Add<Image>(static added => added.takesPointer = false);
        image.sprite = picture;
    }

    private void GrowChest(float from, float to, Ease ease)
    {
        // Sets the first size at once, since the tween starts after a short delay. With reduced
        // motion it jumps to the final size and no tween runs.
        _chest.transform.localScale = new Vector3(Motion.isReduced ? to : from);
        if (!Motion.isReduced)
            Tween.Float(from, to, 0.6f, scale => _chest.transform.localScale = new Vector3(scale))
                .SetEase(ease).SetDelay(0.02f).SetTarget(this).InRealTime();
    }

    private void ShowItems()
    {
        (Sprite picture, string nameId, int amount)[] money =
            [(Pictures.Coins, "CHEST_COINS", getTotalCoinsAmount()), (Pictures.Gems, "RANK_GEMS", _haul.gems)];
        // Kinds with nothing in them get no item and take no place in the rows.
        money = Array.FindAll(money, static kind => kind.amount > 0);
        // Up to four items share one row; more are split over two, with the larger half on top.
        // Five items give 3 columns, so 3 and 2, and seven give 4 and 3.
        int count = _haul.cards.Count + money.Length, columns = count < 5 ? 4 : (count + 1) / 2;
        bool hasTwoRows = count > columns;
        float width = hasTwoRows ? 216 : 264, height = width * CardFace.Proportion;
        columns = Math.Min(columns, count);
        // Without a chest below, the row starts lower, at 168 + 132 = 300.
        float top = RowY + (getCurrentChestConfig().IsNotShowingChest ? RoomOfChest : 0);

        // The distance from the row's top to where it would be centred. With a grid 1080 high,
        // items 400 high and a top of 168 it is 340 - 168 = 172. Two rows stay where they are, and
        // a row never moves up.
        _room = hasTwoRows ? 0 : Math.Max(0, (((RectTransform)_grid.transform).size.Y - height) / 2 - top);
        cardsAppearingSequence = new Sequence();
        for (int i = 0; i < count; i++)
        {
            int row = i / columns, inRow = Math.Min(columns, count - row * columns);
            // Centres each row by itself. Two items of width 216 in the second row sit at -130 and
            // 130, half of 216 + 44 to either side.
            var place = Place.Top((i % columns - (inRow - 1) / 2f) * (width + ItemGap), top + row * (height + ItemGap), width, height);
            var item = i < _haul.cards.Count ? AddCard(place, _haul.cards[i].card, _haul.cards[i].amount)
                : AddMoney(place, money[i - _haul.cards.Count]);
            // Despite its name, UpgradePrices holds the card's rarity here. Null stands for money,
            // which gets its own sound and colour.
            var rarity = i < _haul.cards.Count ? _haul.cards[i].card.UpgradePrices : (RarityIds?)null;
            cardsAppearingSequence.InsertCallback(i * SecondsBetweenItems, () =>
            {
                Appear(item, rarity);
                item.Get<SkillCardHandler>()?.CountUp(SecondsToLand);
                CallLater(SecondsToPlace, () =>
                {
                    // The item may have been destroyed for the next chest by the time this runs.
                    if (item.IsAlive())
                        Sparks.Burst(_grid, place, rarity is { } kind ? Look.Rarities[(int)kind] : Look.Coin,
                            20 + 12 * (int)(rarity ?? RarityIds.RARE));
                });
            });
            if (item.Get<SkillCardHandler>() is { isNews: true } news)
                ShowNews(news, place);
            // Items are created at their final place but hidden. Appear shows them and reads that
            // place as the goal of the flight.
            item.SetActive(false);
        }
        // Counts the cards only. Three cards and two kinds of money appear from 0 to 1.6 seconds,
        // and the end comes at 3 * 0.4 + 1 = 2.2. As there are at most two kinds of money, the
        // last one still has 0.6 seconds to land.
        cardsAppearingSequence.InsertCallback(_haul.cards.Count * SecondsBetweenItems + SecondsAfterItems, Conclude)
            .SetTarget(this).InRealTime();
        game.cards.Report();
    }

    private SceneObject AddCard(Place place, Skill card, int amount)
    {
        var shown = _grid.AddSkillCard(place, card, amount);
        // The queued chests were granted before the first was shown, so the player's total already
        // includes them. This is how many of the same card are still to come: 3 and 2 in two later
        // chests make 5.
        shown.unopened = _hauls.Skip(1).SelectMany(static later => later.cards).Where(later => later.card == card)
            .Sum(static later => later.amount);
        if (card.AreAllTokensFound())
            shown.DisplayMaxAmount();
        return shown.sceneObject;
    }

    /// <summary>Celebrates a card that allows an upgrade, once its bar is full.</summary>
    private void ShowNews(SkillCardHandler card, Place place) => card.onReady = () =>
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_LEVEL_UP);
        // Brings the card in front of its neighbours. Items are placed by position and not by
        // order, so none of them moves.
        card.transform.SetAsLastSibling();
        Sparks.Burst(_grid, place, Look.Mint, 70);
    };

    private SceneObject AddMoney(Place place, (Sprite picture, string nameId, int amount) kind) => _grid.AddRect(kind.nameId, place, item =>
    {
        // Scales texts and picture with the item: 1.1 at a width of 264 and 0.9 at 216.
        float unit = place.size.X / 240;
        item.Add<PanelFace>(static face =>
        {
            face.roof = Look.Lamp;
            face.roofSill = Look.LampSill;
            face.roofHeight = 36;
        });
        item.AddText(Localizer.text(kind.nameId), new Lettering(18 * unit, FontWeight.Bold), Place.TopLeft(12 * unit, 17), Look.LampInk);
        item.AddIcon(kind.picture, Place.Center(0, -20 * unit, 200 * unit, 200 * unit));
        item.AddText(SkillCardHandler.WriteAmount(kind.amount), new Lettering(46 * unit, FontWeight.Bold), Place.Bottom(0, 56 * unit));
    });

    /// <summary>Lets an item fly out of the chest to its place.</summary>
    private void Appear(SceneObject item, RarityIds? rarity)
    {
        item.SetActive(true);
        Sound(rarity);
        if (Motion.isReduced)
            return;
        // Ends the recoil from the previous item first. A skip lets several items appear at once,
        // and each punch must start from the chest's normal size.
        Tweens.Complete(_chest);
        _chest.transform.PunchScale(new Vector3(0.05f, -0.08f, 0), RecoilSeconds, 1).SetTarget(_chest).InRealTime();
        var rect = (RectTransform)item.transform;
        // Has to be read before the tween below starts to move the item.
        var to = rect.anchoredPosition;
        var from = new Vector2(0, -((RectTransform)_grid.transform).size.Y / 2 + Mouth.Y);
        float tilt = (Chance.Sparkle.value < 0.5f ? -1 : 1) * Chance.Sparkle.Range(30, 45);
        rect.localScale = Vector3.Zero;
        Tween.Float(0, 1, 0.3f, scale => rect.localScale = new Vector3(scale)).SetEase(Ease.OutBack).SetTarget(item).InRealTime();
        // Takes as long as SecondsToLand, the time in which the card counts up. The tilt of 30 to
        // 45 degrees to either side fades to 0 on the way.
        Tween.Float(0, 1, 0.5f, share =>
        {
            rect.anchoredPosition = Vector2.Lerp(from, to, share);
            rect.localRotation = Headings.ToRotation(0, 0, tilt * (1 - share));
        }).SetEase(Ease.OutBack).SetTarget(item).InRealTime();
    }

    private static void Sound(RarityIds? rarity)
    {
        var audio = AudioManager.Instance;
        if (audio == null)
            return;
        if (rarity is not { } id)
        {
            audio.playSound(SoundIds.SOUND_SHOW_TOKEN_GOLD);
            return;
        }
        var specs = RarityConfig.getSpecs(id)!;
        audio.playSound(specs.ShowSoundId);
        audio.playSound(specs.AdditionalSoundId);
        // Some rarities add a third sound after a delay. The audio manager holds the call, so it
        // isn't among those that this screen cancels when it closes.
        if (specs.AdditionalDelayedSoundId != SoundIds.SOUND_NONE && specs.DelayOfTheSound > 0)
            audio.CallLater(specs.DelayOfTheSound, () => audio.playSound(specs.AdditionalDelayedSoundId), inRealTime: true);
    }

    /// <summary>Lets the items sink to the middle of the screen.</summary>
    private void SettleItems()
    {
        // Moves the grid and not the items, so their own flights aren't disturbed. Prepare puts it
        // back to zero.
        var items = (RectTransform)_grid.transform;
        if (Motion.isReduced)
            items.anchoredPosition = new Vector2(0, -_room);
        else
            Tween.Float(0, 1, SettleSeconds, share => items.anchoredPosition = new Vector2(0, -_room * share))
                .SetEase(Ease.InOutCubic).SetTarget(this).InRealTime();
    }

    /// <summary>Ends the animation and shows the buttons.</summary>
    private void Conclude()
    {
        cardsAppearingSequence = null;
        GrowChest(1, 0, Ease.InBack);
        _tap.SetActive(false);
        // Read once before the lesson starts, so that the steps below all go by the same answer.
        bool isTaught = TutorialChestOpening.isDue;
        if (!isTaught) // otherwise the lesson's text takes the chest's place
            SettleItems();
        // The hand is only for players who are still learning, and stays away while a lesson
        // guides them.
        _hand.sceneObject.SetActive(!game.lessons.areBasicsDone && !MenuTutorial.isRunning && !isTaught);
        if (isTaught)
            MenuTutorial.Start<TutorialChestOpening>();
        OfferExtraChest();
        _refund.SetActive(_haul.refundedGems > 0);
        // Refunds can be fractions and are rounded up, so 2.3 reads as 3 and a visible box never
        // says 0.
        _refundText.text = Localizer.count("CHEST_GEMS_BACK", (int)MathF.Ceiling(_haul.refundedGems));
    }
}
