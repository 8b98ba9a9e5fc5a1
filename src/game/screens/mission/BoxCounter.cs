using Grimsquad.Combat;

namespace Grimsquad.Screens;

/// <summary>
/// Counts the supply boxes found, out of all in the mission. It is shown at the start and for a while after each find, but not before the
/// player has learnt what they are.
/// </summary>
internal sealed class BoxCounter : Component
{
    public const float Width = 114;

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
        sceneObject.AddPlate("Plate", Place.Fill(), plate =>
        {
            plate.Add<SeenThrough>();
            plate.AddIcon(Icons.Box.solid, Place.Left(12, FreePart.Overhang / 2, 32, 32));
            _text = plate.AddText($"0/{_all}", Lettering.Label.At(26), Place.Left(52, FreePart.Overhang / 2));
        });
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
        _text.text = $"{found}/{_all}";
        if (_shown >= 0)
            _text.transform.PunchScale(new Vector3(0.4f), 0.3f, 1);
        _shown = found;
    }
}
