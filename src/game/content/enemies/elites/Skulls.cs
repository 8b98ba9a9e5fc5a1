using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

using static BodyBuilder;

/// <summary>
/// Skulls above enemies that the player has to find, turned towards the camera: pale for swarm leaders, violet for elites.
/// </summary>
internal static class Skulls
{
    public static readonly Template Swarm = Make(Palette.Cream), Elite = Make(Color.Mix(Palette.Giant, Palette.Cream, 0.3f));

    private static Template Make(Color color)
    {
        var skull = new MeshBuilder();
        var bone = color.Glowing(0.4f);
        skull.Body(bone, 0.08f, new(0.12f, 0.15f, 0.15f), new(0.26f, 0.21f, 0.2f),
            new(0.42f, 0.19f, 0.19f, -0.01f), new(0.5f, 0.1f, 0.11f, -0.02f));
        skull.Box(-0.11f, 0, 0.02f, 0.11f, 0.14f, 0.17f, bone.Times(0.85f), hasBottom: true);
        foreach (int side in Sides)
            skull.Patch(side * 0.09f, 0.28f, 0.055f, 0.06f, 0.206f, Palette.Ink);
        skull.Patch(0, 0.18f, 0.025f, 0.03f, 0.19f, Palette.Ink);
        for (int i = -1; i < 2; i++)
            skull.Patch(i * 0.06f, 0.06f, 0.008f, 0.05f, 0.175f, Palette.Ink);
        var mesh = skull.Build();
        return new Template("Skull", sprite =>
        {
            var holder = sprite.Add<Holder>();
            sprite.AddChild("Skull", child =>
            {
                child.transform.localPosition = new Vector3(0, 2.15f, 0);
                child.Add<Billboarder>();
                child.AddChild("Face", face =>
                {
                    face.transform.localRotation = Headings.ToRotation(0, 180, 0);
                    holder.face = face.Add<MeshRenderer>(renderer => (renderer.mesh, renderer.castsShadow) = (mesh, false));
                });
            });
        });
    }

    /// <summary>
    /// Keeps one skull on each enemy, the latest, and lifts the enemy's other signs above it. The skull fades while it covers the leader,
    /// and that of a giant also in a brawl. It disappears while the giant's name and health are at the bottom of the picture.
    /// </summary>
    private sealed class Holder : Component
    {
        private const float Tall = 0.7f, Faded = 0.2f, FadeSeconds = 0.1f;

        /// <summary>Half of the skull's size in metres, before it is scaled.</summary>
        private const float Half = 0.25f;

        public MeshRenderer face = null!;

        private AIStatusDisplayer? _signs;
        private HealthHandler? _health;

        protected override void OnEnable()
        {
            if (transform.parent is not { } bearer)
                return;
            foreach (var worn in bearer)
            {
                if (worn != transform && worn.sceneObject.Get<Holder>() != null)
                    worn.sceneObject.SetActive(false);
            }
            (_signs, _health) = (bearer.sceneObject.Get<AIStatusDisplayer>(), bearer.sceneObject.Get<HealthHandler>());
            _signs?.lift = Tall;
        }

        protected override void LateUpdate()
        {
            float half = Half * face.transform.scale.Y;
            bool isInTheWay = _health is { isGiant: true } && Fight.throng.isBrawl
                || SignOrder.CoversLeader(face.transform.position + new Vector3(0, half, 0), half);
            bool isNamed = _health != null && Fight.throng.giant == _health;
            face.alpha = Motion.Approach(face.alpha, isNamed ? 0 : isInTheWay ? Faded : 1, FadeSeconds);
        }

        protected override void OnDisable() => _signs?.lift = 0;
    }
}
