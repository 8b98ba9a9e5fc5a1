using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>
/// Marks an object that the player is looking for with a floating plate. It is nearly clear where it would cover something more important.
/// </summary>
public sealed class FloatingMark : Component
{
    private const float Beside = 34, Small = 17, Clear = 0.25f;

    public IconSet icon = Icons.Pointer;
    public string text = "";
    public float height = 3;
    public SignRank rank = SignRank.Way;

    /// <summary>Shows a small plate to the right of the object in place of one above it, where it would hide heads and numbers.</summary>
    public bool isBeside;

    private SceneObject? _plate;
    private Group _group = null!;
    private RectTransform _room = null!;

    protected override void OnEnable()
    {
        if (!_plate.IsAlive())
        {
            _plate = LevelController.Instance?.displays.canvas?.AddRect("Mark", Place.Center(0, 0), mark =>
            {
                mark.Add<Follower>(follower => (follower.target, follower.offset) = (transform, new Vector3(0, height, 0)));
                _group = mark.Add<Group>();
                _room = (RectTransform)(isBeside ? AddWord(mark) : AddPlate(mark)).transform;
            });
        }
        _plate?.SetActive(true);
    }

    protected override void LateUpdate()
    {
        if (!_plate.IsAlive())
            return;
        bool hasRoom = SignOrder.HasRoom(_room, isBeside ? SignRank.Name : rank, _room.size);
        _group.alpha = SignOrder.Fade(_group.alpha, hasRoom, Clear);
    }

    protected override void OnDisable()
    {
        if (_plate.IsAlive())
            _plate.SetActive(false);
    }

    private SceneObject AddWord(SceneObject mark) =>
        mark.AddPlate("Plate", Place.Left(Beside, 0, TextLayout.Measure(text, Small, FontWeight.Bold) + 20, 30), plate =>
            plate.AddText(text, new Lettering(Small, FontWeight.Bold), Place.Center(0, 0)));

    private SceneObject AddPlate(SceneObject mark)
    {
        bool hasText = text.Length > 0;
        var place = hasText ? Place.Center(0, 0, TextLayout.Measure(text, 24, FontWeight.Bold) + 66, 48) : Place.Center(0, 0, 40, 40);
        return mark.AddPlate("Plate", place, plate =>
        {
            plate.AddIcon(icon.solid, hasText ? Place.Left(6, 0, 36, 36) : Place.Left(4, 0, 32, 32));
            plate.AddText(text, new Lettering(24, FontWeight.Bold), Place.Left(48, 0));
        });
    }
}
