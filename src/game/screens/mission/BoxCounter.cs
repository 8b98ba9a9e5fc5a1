using Grimsquad.Combat;

namespace Grimsquad.Screens;

/// <summary>
/// Counts the supply boxes found, out of all in the mission. It is shown at the start and for a while after each find, but not before the
/// player has learnt what they are.
/// </summary>
internal sealed class BoxCounter : Component
{
    public const float Width = 128;

    private const float ShownSeconds = 12, FadeSeconds = 0.5f;

    private Text _text = null!;
    private Group _group = null!;
    private int _all, _shown = -1;
    private float _until;

    private static GameData game => GameData.Instance;

    /// <summary>Whether the player knows what supply boxes are.</summary>
    public static bool areKnown => game.lessons.WasShown("BOX_NEAR") || game.hasFoundBoxes;

    protected override void Start()
    {
        _all = game.run.data.mission?.CampaignDropBoxes ?? 0;
        _group = sceneObject.Add<Group>();
        _text = sceneObject.AddAmount(Icons.Box, $"0 / {_all}", Place.Right(0, 0));
        _text.sceneObject.GetInParents<Image>()!.sceneObject.Add<SeenThrough>();
        var plate = sceneObject.AddPlate("Name", Place.AlongBottom(-36, 32), static plate => plate.Add<SeenThrough>());
        var name = plate.AddText(Localizer.text("SUPPLY_BOXES"), Lettering.Tag, Place.Fill(6, 0, 6, 0), Look.Soft);
        (name.align, name.minSize) = (TextAlign.Center, 11);
        sceneObject.SetActive(_all > 0);
    }

    protected override void Update()
    {
        int found = game.run.data.boxesFound;
        if (found != _shown || !areKnown)
            _until = Time.now + ShownSeconds;
        _group.alpha = Motion.Approach(_group.alpha, Time.now < _until && areKnown ? 1 : 0, FadeSeconds);
        if (found == _shown)
            return;
        _text.text = $"{found} / {_all}";
        if (_shown >= 0)
            _text.transform.PunchScale(new Vector3(0.4f), 0.3f, 1);
        _shown = found;
    }
}
