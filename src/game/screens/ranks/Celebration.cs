/*
 * Provides the stage on which a subclass presents a reward. Lay builds the wall, light, confetti
 * layer, texts, preview and continue button, after which the subclass calls ShowReward directly or
 * BurstOpen for a delayed entrance, and decides in ContinueButtonClicked what comes next. Back and
 * a click on a shown chest press the same continue button, so there is one way forward. The
 * animations run in real time with this screen as their target, which lets a subclass stop them
 * together.
 */
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Celebrates a new reward, shown in a light with its name above it. Subclasses define what follows.</summary>
public abstract class Celebration : GameScreen
{
    protected const int Order = 50;
    private const float GrowSeconds = 1, RoomForHead = 60, BeforeBurst = 0.5f, BurstSeconds = 0.1f;

    /// <summary>Amounts of coins and gems from which the heap is larger.</summary>
    private static readonly int[] SoftCurrencyLevels = [0, 500, 1500, 4000, 10_000], HardCurrencyLevels = [0, 20, 50, 120, 300];

    /// <summary>
    /// Scale of the preview for each grade that ShowTreasure finds. It needs as many entries as
    /// each of the two tables of levels, since one index serves them all.
    /// </summary>
    private static readonly float[] TreasureSizes = [1.4f, 1, 0.95f, 0.75f, 0.55f];

    protected Facade wall { get; private set; } = null!;
    protected Button ContinueButton { get; private set; } = null!;

    /// <summary>Parent of the falling confetti, behind the texts.</summary>
    protected SceneObject air { get; private set; } = null!;

    private Skills3DPreview _preview = null!;
    private RewardGlow _glow = null!;
    private Text _heading = null!, _title = null!, _about = null!;
    /// <summary>
    /// The first holds the shade and the three texts, so that they are hidden, moved and scaled as
    /// one.
    /// </summary>
    private SceneObject _words = null!, _chest = null!;

    /// <summary>Presses the continue button, the only choice.</summary>
    public override void Back() => ContinueButton.Click();

    public override void Close() => SceneObject.Destroy(sceneObject);

    /// <summary>
    /// Runs for a press of the continue button, including those passed on by Back and by the chest.
    /// </summary>
    protected abstract void ContinueButtonClicked();

    protected override void Lay(SceneObject canvas)
    {
        wall = canvas.AddRect<Facade>("Wall", Place.Fill(), static facade => facade.middle = 560);
        _glow = canvas.AddRect<RewardGlow>("Glow", Place.Bottom(0, 40, 900, 760));
        air = canvas.AddRect("Air", Place.Fill());
        _words = canvas.AddRect("Words", Place.Top(0, 200, 1600, 180));
        _words.AddRect<Image>("Shade", Place.Center(0, 0, 1160, 220),
            static shade =>
            {
                shade.color = Look.Wall.WithAlpha(0.9f);
                shade.softness = 110;
                shade.radius = 110;
                shade.takesPointer = false;
            });
        _heading = _words.AddText("", Lettering.Label, Place.Top(0, 0), Look.Lamp);
        _title = _words.AddText("", Lettering.Screen.At(76), Place.Top(0, 64));
        _about = _words.AddText("", new Lettering(28, FontWeight.Medium), Place.Top(0, 136), Look.Soft);
        _preview = Skills3DPreview.Add(canvas, "Reward", Place.Bottom(0, 36, 576, 688));
        // An area over the preview that ShowReward activates for chests only. It takes no focus,
        // and it looks up ContinueButton when clicked, because that is created only further down.
        _chest = _preview.sceneObject.AddRect("Chest", Place.Fill(), chest =>
        {
            chest.Add<TouchArea>();
            chest.Add<Button>(static button => button.takesFocus = false).onClick.Bind(() => ContinueButton.Click());
        });
        ContinueButton = canvas.AddButton(Localizer.text("CONTINUE"),
            ButtonKind.Main, Place.BottomRight(32, 32, 440, 128), ContinueButtonClicked,
            static face => face.size = 34)
            .WithKey(Key.Enter, PadButton.South);
    }

    /// <param name="isLit">Whether the light is already on.</param>
    protected void HideReward(bool isLit = false)
    {
        // Hides the heading too, since it shares this parent with the name and the description.
        _words.SetActive(false);
        _preview.sceneObject.SetActive(false);
        _glow.isOn = isLit;
    }

    /// <summary>
    /// Fills in the texts, the button and the preview for a reward. Null is allowed and means a
    /// rank without one: the texts say so, and the preview and the light stay off.
    /// </summary>
    protected void ShowReward(PlayerReward? reward)
    {
        (_title.text, _about.text) = Describe(reward);
        // Only a skill that Exhibits links to a character gets the welcome. Other skills fall
        // through to the plain text.
        string next = reward switch
        {
            PlayerRewardSkill { Skill: var card } when Exhibits.CharacterOf(card) != null => string.Format(Localizer.text("RANK_WELCOME"),
                card.GetName()),
            PlayerRewardChest => Localizer.text("CHEST_OPEN"),
            _ => Localizer.text("CONTINUE"),
        };
        ContinueButton.Get<ButtonFace>()!.label.text = next;
        _words.SetActive(true);
        // The inner assignment switches the light together with the preview.
        _preview.sceneObject.SetActive(_glow.isOn = reward != null);
        _chest.SetActive(reward is PlayerRewardChest); // a click on a chest opens it, as everywhere
        switch (reward)
        {
            case PlayerRewardSkill { Skill: var card }: _preview.SetSkill(card); break;
            case PlayerRewardChest { Chest: var chest }: _preview.Show(chest,
                model => model.Add<Figure>(figure => figure.model = Treasure.Chest(chest.name)), 0.02f, 1.1f); break;
            case PlayerRewardSC { SCAmount: var coins }: ShowTreasure(isOfGems: false, coins); break;
            case PlayerRewardHC { HCAmount: var gems }: ShowTreasure(isOfGems: true, gems); break;
            case PlayerRewardUnlockEvents:
                _preview.Show("events", static model => Cast.Walker(model));
                _preview.Play("move"); // skips the animation that climbs out of the ground
                break;
        }
        Confetti.Rain(air);
        // Reduced motion leaves out the growing of the texts. Everything above has already been
        // shown by then.
        if (Motion.isReduced)
            return;
        // The elastic easing swings past full size before it settles at 1.
        Tween.Float(0.5f, 1, GrowSeconds, scale => _words.transform.localScale = new Vector3(scale))
            .SetEase(Ease.OutElastic).SetTarget(this).InRealTime();
    }

    /// <summary>Shows the reward after a burst of confetti.</summary>
    /// <param name="from">Where the confetti bursts.</param>
    /// <param name="isLit">Whether the light is already on.</param>
    /// <param name="shown">Called when the reward appears.</param>
    protected void BurstOpen(PlayerReward reward, RectTransform from, bool isLit = false, Action? shown = null)
    {
        HideReward(isLit);
        // Hidden until the reward appears, so that nobody can go on before seeing it.
        ContinueButton.sceneObject.SetActive(false);
        AudioManager.Instance?.playSound(SoundIds.SOUND_TROPHY_SHOW_NOTIFICATION);
        // The confetti bursts after 0.5 seconds and the reward follows 0.1 seconds later, 0.6
        // seconds after the call.
        var burst = new Sequence().AppendInterval(BeforeBurst).AppendCallback(() => Confetti.Burst(from, Look.Lamp, on: air));
        burst.AppendInterval(BurstSeconds).AppendCallback(() =>
        {
            ShowReward(reward);
            // A character's texts stand 60 higher, to clear its head: 60 - 200 puts them 140 below
            // the top instead of 200.
            PlaceWords(reward, 200);
            ContinueButton.sceneObject.SetActive(true);
            // Comes last, so that the callback finds the reward, texts and button in place and can
            // still change them.
            shown?.Invoke();
        }).SetTarget(this).InRealTime();
    }

    /// <summary>Places the texts at a distance from the screen's top, and higher above a character.</summary>
    protected void PlaceWords(PlayerReward? reward, float top) => ((RectTransform)_words.transform).anchoredPosition =
        new Vector2(0,
            (reward is PlayerRewardSkill { Skill: var card } && card.Category == SkillCategory.CharacterSkill ? RoomForHead : 0) - top);

    /// <summary>Shows the kind of reward as a heading above its name.</summary>
    protected void ShowHeading(string heading, string name) => (_heading.text, _title.text) = (heading, name);

    /// <summary>
    /// The arm for null must stay before the last one, which reads the reward's name. That last arm
    /// describes whatever isn't a skill, the events or a chest as money.
    /// </summary>
    private static (string title, string about) Describe(PlayerReward? reward) => reward switch
    {
        PlayerRewardSkill { Skill: var card } =>
            (string.Format(Localizer.text(Exhibits.CharacterOf(card) != null ? "RANK_JOINS" : "RANK_GEAR"),
                card.GetName()), card.GetDescription()),
        PlayerRewardUnlockEvents => (Localizer.text("LIVE_EVENTS"), Localizer.text("RANK_EVENTS_DESC")),
        null => (Localizer.text("RANK_NOTHING"), ""),
        _ => (reward.GetName(), Localizer.text(reward is PlayerRewardChest ? "RANK_CHEST_DESC" : "RANK_MONEY_DESC")),
    };

    /// <summary>Shows a heap of coins or gems that grows with the amount.</summary>
    private void ShowTreasure(bool isOfGems, int amount)
    {
        // Picks the highest level that the amount reaches. For 1600 coins that is 1500, so grade 2
        // and scale 0.95; the same number of gems passes 300 and gives grade 4. An amount below 0
        // finds nothing, and the -1 is raised to 0.
        int grade = Math.Max(0, Array.FindLastIndex(isOfGems ? HardCurrencyLevels : SoftCurrencyLevels, least => least <= amount));
        _preview.Show((isOfGems, grade), model => StillLifes.BuildTreasure(model, isOfGems, grade), 0.02f, TreasureSizes[grade]);
    }
}
