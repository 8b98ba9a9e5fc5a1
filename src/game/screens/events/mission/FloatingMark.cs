/*
 * Puts a plate on the level's unit displays while this component is enabled, with a Follower that
 * ties it to a point above the object. Disabling only hides the plate, and enabling shows the same
 * one again.
 */
using Grimsquad.Missions;

namespace Grimsquad.Screens;

/// <summary>Marks something in the world that the player is looking for, on a plate that can be read before any ground.</summary>
public sealed class FloatingMark : Component
{
    public Sign sign = Icons.Pointer;
    public string text = "";
    public float height = 3;

    private SceneObject? _plate;

    protected override void OnEnable()
    {
        // The sign and text are read only when a plate is made, so later changes don't reach a
        // living one. Without a level no plate is made, and the next enabling tries again.
        if (!_plate.IsAlive())
            _plate = LevelController.Instance?.unitDisplays?.AddPlate("Mark", Place.Center(0, 0, text.Length > 0 ? TextLayout.Measure(text, 24, FontWeight.Bold) + 66 : 40, text.Length > 0 ? 48 : 40), plate =>
            {
                plate.Add<Follower>(follower => (follower.target, follower.offset) = (transform, new Vector3(0, height, 0)));
                plate.AddIcon(sign.solid, Place.Left(text.Length > 0 ? 6 : 4, 0, text.Length > 0 ? 36 : 32, text.Length > 0 ? 36 : 32));
                plate.AddText(text, new Lettering(24, FontWeight.Bold), Place.Left(48, 0));
            });
        _plate?.SetActive(true);
    }

    protected override void OnDisable()
    {
        if (_plate.IsAlive())
            _plate.SetActive(false);
    }
}
