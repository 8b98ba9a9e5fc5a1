using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>One of those who wait in a mission, small and on his feet.</summary>
internal static class Zombies3DPreview
{
    private static readonly Shot View = new(203, 9, 2.35f, new Vector3(0, 1.02f, 0));

    public static void Add(SceneObject tile, Place place, EnemyIds enemy) => tile.AddRect("Enemy", place, preview => LivePicture.Add(preview, 320, 320, View, model =>
    {
        Cast.Enemy(model, enemy, individual: 4);
        model.Add<Standing>();
    }));

    /// <summary>Whoever comes into sight would otherwise climb out of the ground first.</summary>
    private sealed class Standing : Component
    {
        protected override void OnEnable() => Get<Animator>()!.Play("move");
    }
}
