namespace Grimsquad.Missions;

/// <summary>Marks an object that the player is looking for with a floating plate.</summary>
public sealed class FloatingMark : Component
{
    public Sign sign = Icons.Pointer;
    public string text = "";
    public float height = 3;

    private SceneObject? _plate;

    protected override void OnEnable()
    {
        if (!_plate.IsAlive())
        {
            bool hasText = text.Length > 0;
            var place = hasText ? Place.Center(0, 0, TextLayout.Measure(text, 24, FontWeight.Bold) + 66, 48) : Place.Center(0, 0, 40, 40);
            _plate = LevelController.Instance?.unitDisplays?.AddPlate("Mark", place, plate =>
            {
                plate.Add<Follower>(follower => (follower.target, follower.offset) = (transform, new Vector3(0, height, 0)));
                plate.AddIcon(sign.solid, hasText ? Place.Left(6, 0, 36, 36) : Place.Left(4, 0, 32, 32));
                plate.AddText(text, new Lettering(24, FontWeight.Bold), Place.Left(48, 0));
            });
        }
        _plate?.SetActive(true);
    }

    protected override void OnDisable()
    {
        if (_plate.IsAlive())
            _plate.SetActive(false);
    }
}
