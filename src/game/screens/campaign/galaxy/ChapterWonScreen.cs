/*
 * Runs the full-screen show after a chapter's last mission is won. A caller reads due and passes
 * that chapter to Show. Lay then builds the scene with words and continue button hidden, and Start
 * schedules a timeline that calls Light for each island and finally Celebrate, which reveals both.
 * _show tells the two phases apart: while it is set, GoOn only skips ahead; once it is null, GoOn
 * records the chapter, closes the screen and runs the caller's callback.
 */
using Grimsquad.Content.City;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>
/// Celebrates a won chapter once: its islands light up one after the other, the town behind them brightens, and a button leads to the next
/// chapter, unless a rank still locks that.
/// </summary>
public sealed class ChapterWonScreen : GameScreen
{
    private const int Order = 50;
    private const float FirstLight = 0.9f, SecondsApart = 0.36f, MostWidth = 372, RowWidth = 1800;

    /// <summary>
    /// Played in order as islands light up; from the fourth island on, Start's index stays at the
    /// last sound.
    /// </summary>
    private static readonly SoundIds[] Steps = [SoundIds.SOUND_RESULTS_PANEL_STAR_1, SoundIds.SOUND_RESULTS_PANEL_STAR_2,
        SoundIds.SOUND_RESULTS_PANEL_STAR_3];

    private readonly List<WonIsland> _islands = [];
    private int _chapter;
    private Action _closed = null!;
    private DuskTown _town = null!;
    private SceneObject _words = null!, _air = null!;
    private Button _continue = null!;
    /// <summary>
    /// Set from Start until Celebrate clears it, so GoOn reads null as "the show has ended".
    /// </summary>
    private Sequence? _show;

    private static GameData game => GameData.Instance;

    /// <summary>The chapter that the last won mission completed, or 0 in the middle of a chapter.</summary>
    private static int justWon
    {
        get
        {
            // A chapter is complete when the next one begins right after the last won mission. If
            // chapter 2 starts at mission 6, five wins give 1, while four wins give 0, since 5 is
            // not 6.
            var campaign = game.getCampaign();
            int done = game.missionsWon, chapter = done == 0 ? 0 : campaign.GetMissionChapterNumber(done);
            return chapter > 0 && campaign.GetChapterFirstPlanetNumber(chapter + 1) == done + 1 ? chapter : 0;
        }
    }

    /// <summary>The chapter that is still to be celebrated, or 0.</summary>
    public static int due => justWon > game.Player.celebratedChapters ? justWon : 0;

    /// <summary>
    /// Lay already needs _chapter for the islands and texts, so both values are set in this
    /// callback and not after opening.
    /// </summary>
    public static void Show(int chapter, Action closed) =>
        Open<ChapterWonScreen>(Order, screen => (screen._chapter, screen._closed) = (chapter, closed));

    public override void Back() => GoOn();

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas)
    {
        canvas.Add<TouchArea>();
        _town = canvas.AddRect<DuskTown>("Town", Place.Fill());
        _air = canvas.AddRect("Air", Place.Fill());
        // Has to come before LayWords, which counts the stars of the islands laid here.
        LayIslands(canvas.AddRect("Islands", Place.Center(0, 10, RowWidth, 560)));
        _words = canvas.AddRect("Words", Place.Top(0, 64, 1800, 180), LayWords);
        _continue = canvas.AddButton(game.getCampaign().GetChapter(_chapter + 1).IsLockedByRank() ? Localizer.text("GO_ON")
            : string.Format(Localizer.text("ZONE_NEXT"), Districts.NameOfZone(_chapter + 1)), ButtonKind.Main,
            Place.BottomRight(32, 32, 640, 128), GoOn, static face => face.size = 34)
            .WithKey(Key.Enter, PadButton.South);
        // Covers the screen while the continue button is inactive, so that a click anywhere or the
        // same key skips the show. It is added after _continue because its link refers to that
        // button.
        canvas.AddRect("Skip", Place.Fill(), skip =>
        {
            skip.Add<TouchArea>();
            skip.Add<Button>(static button => button.takesFocus = false).WithKey(Key.Enter, PadButton.South).onClick.Bind(GoOn);
            skip.Add<LinkActiveState>(link => (link.linkedObjects, link.IsStateNegated) = ([_continue.sceneObject], true));
        });
        _words.SetActive(false);
        _continue.sceneObject.SetActive(false);
    }

    protected override void Start()
    {
        AudioManager.Instance?.playSound(SoundIds.SOUND_TROPHY_SHOW_NOTIFICATION);
        _show = new Sequence();
        for (int i = 0; i < _islands.Count; i++)
        {
            // The callback runs after the loop has moved on, so it needs its own copy of the
            // index.
            int number = i;
            _show.InsertCallback(FirstLight + i * SecondsApart, () => Light(number));
            _show.PlaySound(FirstLight + i * SecondsApart, Steps[Math.Min(number, Steps.Length - 1)]);
        }
        // One interval after the last island: with five islands they light up from 0.9 to 2.34 s,
        // and the end is at 2.7 s. The town brightens over the 1.8 s between.
        float end = FirstLight + _islands.Count * SecondsApart;
        _show.Insert(FirstLight, Tween.Float(0, 1, end - FirstLight, light => _town.light = light));
        _show.InsertCallback(end, Celebrate).SetTarget(this).InRealTime();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Tweens.Kill(this);
    }

    private void LayIslands(SceneObject row)
    {
        var campaign = game.getCampaign();
        int count = campaign.GetChapterMissionsCount(_chapter), first = campaign.GetChapterFirstPlanetNumber(_chapter),
            district = Districts.OfChapter(_chapter);
        int[] miniatures = ChapterMapUIHandler.GetCityMiniatures(_chapter, count);
        // Islands share the row evenly and overlap by 4 % unless the width limit applies: six get
        // a step of 300 and a size of 312, four a step of 450 and a size of 372.
        float step = RowWidth / count, size = Math.Min(MostWidth, step * 1.04f);
        for (int i = 0; i < count; i++)
        {
            // Centres the row around 0 and shifts neighbours up and down in turn; five islands
            // stand at -720, -360, 0, 360 and 720.
            var place = Place.Center((i - (count - 1) / 2f) * step, i % 2 == 0 ? -34 : 34, size, size);
            _islands.Add(row.AddRect<WonIsland>($"Island {i + 1}", place, island =>
            {
                var block = campaign.GetTile(campaign.GetMission(first + i));
                island.infested = MapPictures.Island(district, miniatures[i], false, block);
                island.won = MapPictures.Island(district, miniatures[i], true, block);
                // Mission numbers start at 1 but the star records at 0, hence the - 1.
                for (int star = 0; star < 3; star++)
                    island.stars[star] = game.stars.Has(first + i - 1, star);
            }));
        }
    }

    private void LayWords(SceneObject words)
    {
        int won = _islands.Sum(static island => island.stars.Count(static star => star));
        words.AddText(string.Format(Localizer.text("ZONE_WON"), Districts.NameOfZone(_chapter)), Lettering.Screen.At(76),
            Place.Top(0, 56, 1700, 0)).align = TextAlign.Center;
        var lettering = new Lettering(30, FontWeight.SemiBold);
        var line = words.AddLine(Place.Top(0, 146), 32);
        line.AddText(string.Format(Localizer.text("ZONE"), _chapter), lettering, color: Look.Soft);
        line.AddTextWithIcon(Icons.Star.solid, $"{won} / {_islands.Count * 3}", lettering, color: Look.Lamp);
    }

    private void Light(int number)
    {
        _islands[number].Light();
        Confetti.Burst(_islands[number].rectTransform, Look.Lamp, 14, _air);
    }

    private void Celebrate()
    {
        // Cleared first, so the next GoOn closes the screen instead of completing the show again.
        _show = null;
        _words.SetActive(true);
        _continue.sceneObject.SetActive(true);
        Confetti.Rain(_air);
        AudioManager.Instance?.playSound(SoundIds.SOUND_VICTORY_PANEL);
        if (!Motion.isReduced)
            Tween.Float(0.5f, 1, 0.5f, scale => _words.transform.localScale = new Vector3(scale))
                .SetEase(Ease.OutElastic).SetTarget(this).InRealTime();
    }

    /// <summary>
    /// Skips to the end of the show, or closes the screen once it has ended. Only then the chapter counts as celebrated, so the
    /// show is repeated after a crash.
    /// </summary>
    private void GoOn()
    {
        if (_show != null)
        {
            _show.Complete();
            return;
        }
        var player = game.EditPlayer();
        // Max keeps the record from falling if an earlier chapter is shown. It is written before
        // _closed runs, so the callback already sees the new value.
        player.celebratedChapters = Math.Max(player.celebratedChapters, _chapter);
        Close();
        _closed();
    }

    /// <summary>A mission's island, dark and mossy until it is lit.</summary>
    private sealed class WonIsland : Graphic
    {
        public RenderTarget infested = null!, won = null!;
        public readonly bool[] stars = new bool[3];

        private bool _isLit;
        /// <summary>
        /// Runs from 0 to 1 once lit, and serves as both the won picture's opacity and the stars'
        /// scale.
        /// </summary>
        private float _light;

        public WonIsland() => takesPointer = false;

        public void Light()
        {
            _isLit = true;
            if (!Motion.isReduced)
                transform.PunchScale(new Vector3(0.14f), 0.5f, vibrato: 1).SetEase(Ease.OutExpo).SetTarget(this).InRealTime();
        }

        protected override void Update() => _light = Motion.Approach(_light, _isLit ? 1 : 0, 0.25f);

        protected override void Draw(Painter painter)
        {
            var rect = rectTransform.rect;
            // The won picture fades in over the infested one, which is no longer drawn at full
            // light. At 0.5 the stars are 22 wide, half their final size.
            if (_light < 1)
                painter.Picture(rect, infested, PlanetUIHandler.Infested.Times(0.62f));
            painter.Picture(rect, won, Color.White.WithAlpha(_light));
            for (int star = 0; star < 3; star++)
                painter.Sprite((star - 1) * 46, -rect.height * 0.42f, 44 * _light, Icons.Star.full, stars[star] ? Look.Lamp : Look.Line);
        }
    }
}
