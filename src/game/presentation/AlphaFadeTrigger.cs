namespace Grimsquad.Presentation;

/// <summary>
/// Opens up a building while it hides the player. It is on an object of its own in the middle of the building, with a trigger box that
/// covers the ground behind the building, as the camera sees it. It looks for the player only in there.
/// </summary>
public sealed partial class AlphaFadeTrigger : Component
{
    private const float FadedAlpha = 0.25f;
    private const float FadeSeconds = 0.35f;

    /// <summary>
    /// Seconds for which the building stays open after the player was last hidden. Otherwise it would open and close all the time while he
    /// fights around it.
    /// </summary>
    private const float StaySeconds = 10;

    /// <summary>The same in a film, which only lasts a few seconds and shows whole houses.</summary>
    private const float StayInFilm = 0.3f;

    /// <summary>Metres of ground behind the building that one metre of its height hides from the camera.</summary>
    private const float HiddenByMetre = 1.63f;

    /// <summary>The player has to be shown if he is hidden from this many metres above the ground.</summary>
    private const float ShownHeight = 1;

    /// <summary>
    /// The building opens if it hides ground within Clear metres of the player, which he runs while it sinks, and closes once it would hide
    /// none within Departure metres. Otherwise it would come back while he still fights beside that ground, and soon sink again.
    /// </summary>
    private const float Clear = 1.5f, Departure = 4.5f;

    /// <summary>In metres. Lower buildings, such as trams, have no round windows.</summary>
    private const float LowestHouse = 3;

    /// <summary>
    /// In metres. While a building is open, it is this high for shots and throws: no shot passes over the walls that stay, but grenades do.
    /// </summary>
    private const float OpenHeight = 1.6f;

    /// <summary>
    /// The way from hidden ground to the camera's usual place, 13 m above it. The real camera starts closer, runs ahead of the player and
    /// shakes.
    /// </summary>
    private static readonly Vector3 ToCamera = new Vector3(-HiddenByMetre / MathF.Sqrt(2), 1, -HiddenByMetre / MathF.Sqrt(2)) * 13;

    /// <summary>The object that fades with all its children, except panes with "Glass" in their name.</summary>
    public SceneObject Renderers = null!;

    /// <summary>The box of the building, from which the hidden ground is calculated. Without one, the trigger keeps its size.</summary>
    public BoxCollider? ParentCollider;

    /// <summary>Shown only while the building is transparent. If there are none, a veil in the building's shape remains.</summary>
    public SceneObject[] ObjectsToDisable = [];

    /// <summary>Additional width of the trigger, in tens of metres.</summary>
    public float overSizeModificator = 1;

    /// <summary>All parts of this building, if it has several. They open and close together.</summary>
    public IReadOnlyList<AlphaFadeTrigger> parts;

    /// <summary>
    /// True while a film is shown. Then houses only open if they hide the player himself, not the ground around him, and trams stay whole.
    /// </summary>
    public static bool isFilm;

    /// <summary>True if the map's meshes are merged later. <see cref="Initialize"/> is called after that.</summary>
    public static bool waitsForMerging;

    private readonly List<MeshRenderer> renderers = [];
    private float _alpha = 1, _height;

    /// <summary>The player's collider, from when he enters the trigger until he has left it and the building is whole again.</summary>
    private Collider? _player;
    private bool _isInside, _isOpen;
    private float _closesAt;

    public AlphaFadeTrigger() => parts = [this];

    /// <summary>Adds such a trigger to a building.</summary>
    /// <param name="foundation">Shown while the building is transparent. Without one, a veil in its shape remains.</param>
    public static void AddTo(SceneObject building, SceneObject? foundation = null) => building.AddChild("Fade", fade =>
    {
        fade.layer = Layers.ColliderPlayerOnly; // enemies in the trigger would cost a third of a fight's physics
        fade.Add<BoxCollider>(box => box.isTrigger = true);
        fade.Add<AlphaFadeTrigger>(trigger =>
        {
            (trigger.Renderers, trigger.ParentCollider) = (building, building.Get<BoxCollider>());
            trigger.ObjectsToDisable = foundation == null ? [] : [foundation];
        });
    });

    protected override void Start()
    {
        if (!waitsForMerging)
            Initialize();
    }

    /// <summary>Looks for the building's meshes, and covers the ground that they hide.</summary>
    public void Initialize()
    {
        renderers.Clear();
        Renderers.GetAllInChildren(renderers);
        renderers.RemoveAll(static renderer => renderer.name.Contains("Glass"));
        if (ParentCollider == null)
            return;
        _height = ParentCollider.size.Y;
        CoverHiddenGround(ParentCollider.size);
        foreach (var renderer in renderers)
            (renderer.isLow, renderer.opensUp) = (ParentCollider.size.Y < LowestHouse, ObjectsToDisable.Length > 0);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (IsPlayer(other))
            (_player, _isInside) = (other, true);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (IsPlayer(other))
            _isInside = false;
    }

    protected override void Update()
    {
        if (_player == null || !isFilm && _player.IsAlive() && !_player.isActiveAndEnabled)
            return; // where he died, everything stays as it is
        float closesAt = Time.now + StaySeconds; // if it is that already, another part has just looked for all
        if (_closesAt < closesAt && _isInside && !(isFilm && _height < LowestHouse) && _player.IsAlive() && _player.isActiveAndEnabled
            && HidesGround(_player.transform.position))
        {
            for (int i = 0; i < parts.Count; i++)
                parts[i].StayOpen(_player, closesAt);
        }
        if (_isOpen && Time.now >= _closesAt - (isFilm ? StaySeconds - StayInFilm : 0))
        {
            _isOpen = false;
            FadeTo(1).OnComplete(() => ChangeObjectsToDisable(false));
        }
        if (!_isInside && !_isOpen)
            _player = null;
    }

    /// <summary>Whether it is the player. The people that he escorts are on the same layer.</summary>
    private static bool IsPlayer(Collider other) => other.sceneObject is { layer: Layers.Player, tag: "Player" };

    private void StayOpen(Collider player, float closesAt)
    {
        (_player, _closesAt) = (player, closesAt);
        if (_isOpen)
            return;
        _isOpen = true;
        FadeTo(FadedAlpha);
        ChangeObjectsToDisable(true);
    }

    /// <summary>Whether the building hides ground near the player. An open one also counts ground further away.</summary>
    private bool HidesGround(Vector3 player) =>
        HidesGround(player, isFilm ? 0 : Clear) || _isOpen && !isFilm && HidesGround(player, Departure);

    /// <summary>Whether the building hides a place, or one that is so many metres beside, before or behind it in the picture.</summary>
    private bool HidesGround(Vector3 place, float around)
    {
        place.Y += ShownHeight;
        var (beyond, aside) = (Headings.ToDirection(45) * around, Headings.ToDirection(135) * around);
        return Hides(place) || Hides(place + aside) || Hides(place - aside) || Hides(place + beyond) || Hides(place - beyond);

        bool Hides(Vector3 point)
        {
            foreach (var renderer in renderers)
            {
                if (renderer.IsAlive() && Sightlines.AreBlocked(point, point + ToCamera, renderer))
                    return true;
            }
            return false;
        }
    }

    private Tween FadeTo(float alpha)
    {
        Tweens.Kill(sceneObject);
        return Tween.Float(_alpha, alpha, FadeSeconds, updateAlphaValue).SetEase(Ease.InOutSine).SetTarget(sceneObject);
    }

    private void updateAlphaValue(float alpha)
    {
        _alpha = alpha;
        foreach (var renderer in renderers)
        {
            if (renderer.IsAlive())
                renderer.alpha = alpha;
        }
    }

    private void ChangeObjectsToDisable(bool enable)
    {
        foreach (var item in ObjectsToDisable)
            item.SetActive(enable);
        if (ParentCollider == null || ObjectsToDisable.Length == 0)
            return;
        float height = enable ? MathF.Min(OpenHeight, _height) : _height;
        ParentCollider.size = ParentCollider.size with { Y = height };
        ParentCollider.center = ParentCollider.center with { Y = height / 2 };
    }
}
