namespace Grimsquad.Presentation;

/// <summary>
/// Lowers a building to its ground floor while it hides the player or somebody whom he has to see. It returns once nobody has been behind
/// it for some time. It is on an object of its own in the middle of the building, with a trigger box around the ground behind the
/// building, as the camera sees it. It looks for the player only in there. As long as he is beside it, it stays open.
/// </summary>
public sealed partial class AlphaFadeTrigger : Component
{
    private const float FadedAlpha = 0.25f;

    /// <summary>The seconds in which the building opens and returns. It returns slowly, because nothing hurries then.</summary>
    private const float OpenSeconds = 0.6f, ReturnSeconds = 1.2f;

    /// <summary>
    /// Seconds for which the building stays open after it would last have been in the way, and the metres from its walls within which the
    /// player keeps it open. Otherwise it would open and close all the time while he fights around it or walks along it.
    /// </summary>
    private const float StaySeconds = 6, BesideReach = GroundReach;

    /// <summary>Metres of ground behind the building that one metre of its height hides from the camera.</summary>
    private const float HiddenByMetre = 1.63f;

    /// <summary>
    /// People have to be shown if they are hidden from this many metres above the ground. Films show them from head to foot.
    /// </summary>
    private const float ShownHeight = 1, ShownInFilm = 0.2f;

    /// <summary>
    /// The building opens if it hides one of the <see cref="watchedPeople"/> within PeopleReach metres of the player, or ground within
    /// GroundReach metres, between him and the camera, on which he can walk. For trams and the like, that is TramReach. What is on the
    /// other side of the building doesn't count.
    /// </summary>
    private const float PeopleReach = 13, GroundReach = GroundAround.Reach, TramReach = 4;

    /// <summary>Ground counts up to this far outside the picture, as a share of its width and height.</summary>
    private const float PictureMargin = 0.1f;

    /// <summary>Seconds between two looks at the player.</summary>
    private const float LookSeconds = 0.2f;

    /// <summary>In metres. Lower buildings, such as trams, only make way for the player himself.</summary>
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

    /// <summary>The places of all people whom the player has to see: his squad, enemies near him, and those that he aims at.</summary>
    public static readonly List<Vector3> watchedPeople = [];

    /// <summary>
    /// True while a film is shown. In films, houses are whole unless they stand between the camera and the player, and none changes twice.
    /// </summary>
    public static ref bool isFilm => ref IsFilm.value;

    private static readonly SceneValue<bool> IsFilm = new();

    /// <summary>True if the map's meshes are merged later. <see cref="Initialize"/> is called after that.</summary>
    public static bool waitsForMerging;

    private readonly List<MeshRenderer> renderers = [];
    private float _alpha = 1, _height;

    /// <summary>The player's collider, from when he enters the trigger until he has left it and the building is whole again.</summary>
    private Collider? _player;
    private bool _isInside, _isOpen;

    /// <summary>Whether the building stays as it is until the film ends.</summary>
    private bool _isSettled;
    private float _closesAt, _nextLook;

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
        if (_player == null)
            return;
        if (isFilm)
        {
            if (!_isSettled && Time.now >= _nextLook)
                LookInFilm(_player);
            return;
        }
        _isSettled = false;
        if (_player.IsAlive() && !_player.isActiveAndEnabled)
            return; // where he died, everything stays as it is
        if (_isInside && Time.now >= _nextLook)
            Look(_player);
        if (_isOpen && Time.now >= _closesAt && !IsBeside(_player.transform.position))
            Close();
        if (!_isInside && !_isOpen)
            _player = null;
    }

    /// <summary>Whether it is the player. The people that he escorts are on the same layer.</summary>
    private static bool IsPlayer(Collider other) => other.sceneObject is { layer: Layers.Player, tag: "Player" };

    private void Look(Collider player)
    {
        _nextLook = Time.now + LookSeconds;
        float closesAt = Time.now + StaySeconds; // if it is about that already, another part has just looked for all
        if (_closesAt > closesAt - LookSeconds / 2 || !player.IsAlive() || !player.isActiveAndEnabled
            || !HidesSomebody(player.transform.position))
            return;
        for (int i = 0; i < parts.Count; i++)
            parts[i].StayOpen(player, closesAt);
    }

    /// <summary>
    /// Opens the building if it hides the player from the film's camera, and lets it return if it is open for another reason.
    /// </summary>
    private void LookInFilm(Collider player)
    {
        _nextLook = Time.now + LookSeconds;
        bool isInTheWay = player.IsAlive() && HidesInFilm(player.transform.position);
        if (!isInTheWay && !_isOpen)
            return;
        for (int i = 0; i < parts.Count; i++)
        {
            parts[i]._isSettled = true;
            if (isInTheWay)
                parts[i].StayOpen(player, Time.now + StaySeconds);
            else if (parts[i]._isOpen)
                parts[i].Close();
        }
    }

    private bool HidesInFilm(Vector3 player)
    {
        for (int i = 0; i < parts.Count; i++)
        {
            if (parts[i]._height >= LowestHouse && parts[i].Hides(player, player + ActionCamera.Offset, ShownInFilm))
                return true;
        }
        return false;
    }

    private void Close()
    {
        _isOpen = false;
        FadeTo(1).OnComplete(() => ChangeObjectsToDisable(false));
    }

    private void StayOpen(Collider player, float closesAt)
    {
        (_player, _closesAt) = (player, closesAt);
        if (_isOpen)
            return;
        _isOpen = true;
        FadeTo(FadedAlpha);
        ChangeObjectsToDisable(true);
    }

    private bool HidesSomebody(Vector3 player)
    {
        if (Hides(player, player + ToCamera))
            return true;
        var camera = Camera.main;
        var eye = camera?.transform.position ?? player + ToCamera;
        bool isHouse = _height >= LowestHouse;
        return HidesAny(GroundAround.Of(player), isHouse ? GroundReach : TramReach)
            || (isHouse && HidesAny(watchedPeople, PeopleReach));

        bool HidesAny(List<Vector3> places, float reach)
        {
            foreach (var place in places)
            {
                if (Vector3.Distance(place, player) < reach && IsInPicture(camera, place) && Hides(place, eye) && !Separates(player, place))
                    return true;
            }
            return false;
        }
    }

    /// <summary>Whether the building stands between two places. Then people there can't strike or shoot each other.</summary>
    private bool Separates(Vector3 one, Vector3 other)
    {
        one.Y = other.Y = ShownHeight;
        var pace = Vector3.One / (other - one);
        for (int i = 0; i < parts.Count; i++)
        {
            if (parts[i].ParentCollider is { } walls && walls.bounds.Crosses(one, pace))
                return true;
        }
        return false;
    }

    private bool IsBeside(Vector3 place)
    {
        for (int i = 0; i < parts.Count; i++)
        {
            if (parts[i].ParentCollider is { bounds: var walls }
                && Vector3.Distance(place, Vector3.Clamp(place, walls.min, walls.max)) < BesideReach)
                return true;
        }
        return false;
    }

    private static bool IsInPicture(Camera? camera, Vector3 place) =>
        camera?.WorldToViewport(place) is not { } seen
        || (seen.Z > 0 && MathF.Abs(seen.X - 0.5f) < 0.5f + PictureMargin && MathF.Abs(seen.Y - 0.5f) < 0.5f + PictureMargin);

    private bool Hides(Vector3 place, Vector3 eye, float height = ShownHeight)
    {
        place.Y += height;
        foreach (var renderer in renderers)
        {
            if (renderer.IsAlive() && Sightlines.AreBlocked(place, eye, renderer))
                return true;
        }
        return false;
    }

    private Tween FadeTo(float alpha)
    {
        Tweens.Kill(sceneObject);
        return Tween.Float(_alpha, alpha, alpha < 1 ? OpenSeconds : ReturnSeconds, updateAlphaValue)
            .SetEase(Ease.InOutSine).SetTarget(sceneObject);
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
