/*
 * Renders the island of an event mode as a live picture that the player can turn. Awake builds the
 * scene and then connects a drag rotator to the island, while the nested Swing moves the same
 * object until the first drag disables it.
 */
using Grimsquad.Content;
using Grimsquad.Content.City;

namespace Grimsquad.Screens;

/// <summary>An animated island of an event mode. It swings slightly and can be turned by dragging.</summary>
public sealed class LiveEventRenderPanel : Component
{
    public TournamentGameMode mode;

    protected override void Awake()
    {
        SceneObject island = null!;
        // The builder assigns island, which the rotator below takes as its target, so the picture
        // has to come first.
        LivePicture.Add(sceneObject, 1120, 1120, new CameraShot(Miniature.Heading, Miniature.Pitch, 14.2f, new Vector3(0, 1.5f, 0)),
            root => island = root.AddChild("Island", turned =>
            {
                turned.AddChild("Scene", scene => EventIslands.Build(scene, mode));
                turned.Add<Swing>();
            }));
        sceneObject.Add<TouchArea>();
        sceneObject.Add<ObjectInputRotator>(rotator =>
        {
            rotator.target = island;
            rotator.lockY = true;
            // Swing sets the rotation in each update and would overwrite the player's drag if it
            // kept running.
            rotator.ComponentToDisableOnDragStart = island.Get<Swing>();
        });
    }

    /// <summary>Swings the island until it is dragged.</summary>
    private sealed class Swing : Component
    {
        private const float Reach = 10, Speed = 0.5f;

        private float _clock;

        protected override void Update()
        {
            // Returns before the clock advances, so the island rests at its present angle and
            // later goes on from there.
            if (Motion.isReduced)
                return;
            _clock += Time.realDelta;
            // The heading runs between -10 and 10, and one full swing takes 2π / 0.5, about 12.6
            // seconds.
            transform.localRotation = Headings.ToRotation(Reach * MathF.Sin(_clock * Speed));
        }
    }
}
