using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>A small live preview of an enemy.</summary>
internal static class Zombies3DPreview
{
    private static readonly CameraShot View = new(203, 9, 2.35f, new Vector3(0, 1.02f, 0));

    public static void Add(SceneObject tile, Place place,
        EnemyIds enemy) => LivePicture.Add(tile.AddRect("Enemy", place), 320, 320, View, model =>
    {
        Cast.Enemy(model, enemy, individual: 4);
        model.Add<Standing>();
    });

    /// <summary>Skips the animation in which enemies climb out of the ground.</summary>
    private sealed class Standing : Component
    {
        protected override void OnEnable() => Get<Animator>()!.Play("move");
    }
}
