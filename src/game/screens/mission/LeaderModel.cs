using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>The leader as he is after a defeat, beside what is said of it.</summary>
internal static class LeaderModel
{
    public static void Add(SceneObject canvas)
    {
        var picture = Studio.Frame(760, 900);
        var stage = Studio.Stage("Beaten leader", picture, new Shot(200, 8, 2.3f, new Vector3(0, 0.95f, 0)), static body =>
        {
            Cast.Soldier(body, CharacterIds.CHARACTER_ASSAULT_RIFLE, Palette.Leader, isBare: true);
            body.Add<CharacterLoader>(loader => loader.models = [body.Get<Figure>()!]);
            var carried = GameData.Instance.getActiveWeapon().id;
            body.Get<Animator>()!.SetFloat("WeaponType", (int)carried);
            Cast.Arm(body, carried);
            Postures.Take(body, Posture.Defeat);
        });
        canvas.AddRect("Leader", Place.BottomRight(40, 0, 760, 900), place =>
        {
            place.Add<Image>(shown => (shown.sprite, shown.takesPointer) = (picture, false));
            place.Add<Curtain>(curtain => curtain.stage = stage);
        });
    }

    /// <summary>The stage goes with the screen.</summary>
    private sealed class Curtain : Component
    {
        public SceneObject stage = null!;

        protected override void OnDestroy() => SceneObject.Destroy(stage);
    }
}
