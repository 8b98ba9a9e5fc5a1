using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Something new is the player's: it stands in the light, with its name above it. A subclass says what comes next.</summary>
public abstract class Celebration : GameScreen
{
    protected const int Order = 50;
    private const float GrowSeconds = 1, RoomForHead = 60, BeforeBurst = 0.5f, BurstSeconds = 0.1f;

    /// <summary>From which amounts on coins and gems are a larger heap.</summary>
    private static readonly int[] SoftCurrencyLevels = [0, 500, 1500, 4000, 10_000], HardCurrencyLevels = [0, 20, 50, 120, 300];

    private static readonly float[] TreasureSizes = [1.4f, 1, 0.95f, 0.75f, 0.55f];

    protected Facade wall { get; private set; } = null!;
    protected Button ContinueButton { get; private set; } = null!;

    /// <summary>Paper falls there, behind what is to be read.</summary>
    protected SceneObject air { get; private set; } = null!;

    private Skills3DPreview _preview = null!;
    private Splendor _splendor = null!;
    private Text _heading = null!, _title = null!, _about = null!;
    private SceneObject _words = null!, _chest = null!;

    /// <summary>There is only one way on.</summary>
    public override void Back() => ContinueButton.Click();

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected abstract void ContinueButtonClicked();

    protected override void Lay(SceneObject canvas)
    {
        wall = canvas.AddRect<Facade>("Wall", Place.Fill(), static facade => facade.middle = 560);
        _splendor = canvas.AddRect<Splendor>("Splendor", Place.Bottom(0, 40, 900, 760));
        air = canvas.AddRect("Air", Place.Fill());
        _words = canvas.AddRect("Words", Place.Top(0, 200, 1600, 180));
        _words.AddRect<Image>("Shade", Place.Center(0, 0, 1160, 220), static shade => (shade.color, shade.softness, shade.radius, shade.takesPointer) = (Look.Wall.WithAlpha(0.9f), 110, 110, false));
        _heading = _words.AddText("", Lettering.Label, Place.Top(0, 0), Look.Lamp);
        _title = _words.AddText("", Lettering.Screen.At(76), Place.Top(0, 64));
        _about = _words.AddText("", new Lettering(28, FontWeight.Medium), Place.Top(0, 136), Look.Soft);
        _preview = Skills3DPreview.Add(canvas, "Reward", Place.Bottom(0, 36, 576, 688));
        _chest = _preview.sceneObject.AddRect("Chest", Place.Fill(), chest =>
        {
            chest.Add<TouchArea>();
            chest.Add<Button>(static button => button.takesFocus = false).onClick.Bind(() => ContinueButton.Click());
        });
        ContinueButton = canvas.AddButton(Localizer.text("CONTINUE"), ButtonKind.Main, Place.BottomRight(32, 32, 440, 128), ContinueButtonClicked, static face => face.size = 34)
            .WithKey(Key.Enter, PadButton.South);
    }

    /// <param name="isLit">Its light is there already.</param>
    protected void HideReward(bool isLit = false)
    {
        _words.SetActive(false);
        _preview.sceneObject.SetActive(false);
        _splendor.isOn = isLit;
    }

    protected void ShowReward(PlayerReward? reward)
    {
        (_title.text, _about.text) = Describe(reward);
        string next = reward switch
        {
            PlayerRewardSkill { Skill: var card } when Exhibits.CharacterOf(card) != null => string.Format(Localizer.text("RANK_WELCOME"), card.GetName()),
            PlayerRewardChest => Localizer.text("CHEST_OPEN"),
            _ => Localizer.text("CONTINUE"),
        };
        ContinueButton.Get<ButtonFace>()!.label.text = next;
        _words.SetActive(true);
        _preview.sceneObject.SetActive(_splendor.isOn = reward != null);
        _chest.SetActive(reward is PlayerRewardChest); // as everywhere, a click opens it
        switch (reward)
        {
            case PlayerRewardSkill { Skill: var card }: _preview.SetSkill(card); break;
            case PlayerRewardChest { Chest: var chest }: _preview.Show(chest, model => model.Add<Figure>(figure => figure.model = Treasure.Chest(chest.name)), 0.02f, 1.1f); break;
            case PlayerRewardSC { SCAmount: var coins }: ShowTreasure(isOfGems: false, coins); break;
            case PlayerRewardHC { HCAmount: var gems }: ShowTreasure(isOfGems: true, gems); break;
            case PlayerRewardUnlockEvents:
                _preview.Show("events", static model => Cast.Walker(model));
                _preview.Play("move"); // or it would climb out of the stand
                break;
        }
        Confetti.Rain(air);
        if (Motion.isReduced)
            return;
        Tween.Float(0.5f, 1, GrowSeconds, scale => _words.transform.localScale = new Vector3(scale)).SetEase(Ease.OutElastic).SetTarget(this).InRealTime();
    }

    /// <summary>First the reward isn't there; then something bursts, and it is.</summary>
    /// <param name="from">Where it bursts.</param>
    /// <param name="isLit">Its light is there already.</param>
    /// <param name="shown">Runs with the reward.</param>
    protected void BurstOpen(PlayerReward reward, RectTransform from, bool isLit = false, Action? shown = null)
    {
        HideReward(isLit);
        ContinueButton.sceneObject.SetActive(false);
        AudioManager.Instance?.playSound(SoundIds.SOUND_TROPHY_SHOW_NOTIFICATION);
        new Sequence().AppendInterval(BeforeBurst).AppendCallback(() => Confetti.Burst(from, Look.Lamp, on: air)).AppendInterval(BurstSeconds).AppendCallback(() =>
        {
            ShowReward(reward);
            PlaceWords(reward, 200);
            ContinueButton.sceneObject.SetActive(true);
            shown?.Invoke();
        }).SetTarget(this).InRealTime();
    }

    /// <summary>The words stand so far below the screen's edge, and higher if there is somebody below them.</summary>
    protected void PlaceWords(PlayerReward? reward, float top) => ((RectTransform)_words.transform).anchoredPosition =
        new Vector2(0, (reward is PlayerRewardSkill { Skill: var card } && card.Category == SkillCategory.CharacterSkill ? RoomForHead : 0) - top);

    /// <summary>Says in a line of its own what kind of thing it is, and below only its name.</summary>
    protected void Head(string heading, string name) => (_heading.text, _title.text) = (heading, name);

    private static (string title, string about) Describe(PlayerReward? reward) => reward switch
    {
        PlayerRewardSkill { Skill: var card } => (string.Format(Localizer.text(Exhibits.CharacterOf(card) != null ? "RANK_JOINS" : "RANK_GEAR"), card.GetName()), card.GetDescription()),
        PlayerRewardUnlockEvents => (Localizer.text("RANK_EVENTS"), Localizer.text("RANK_EVENTS_DESC")),
        null => (Localizer.text("RANK_NOTHING"), ""),
        _ => (reward.GetName(), Localizer.text(reward is PlayerRewardChest ? "RANK_CHEST_DESC" : "RANK_MONEY_DESC")),
    };

    /// <summary>The more it is, the larger the heap; all of it fits on the stand.</summary>
    private void ShowTreasure(bool isOfGems, int amount)
    {
        int grade = Math.Max(0, Array.FindLastIndex(isOfGems ? HardCurrencyLevels : SoftCurrencyLevels, least => least <= amount));
        _preview.Show((isOfGems, grade), model => StillLifes.BuildTreasure(model, isOfGems, grade), 0.02f, TreasureSizes[grade]);
    }
}
