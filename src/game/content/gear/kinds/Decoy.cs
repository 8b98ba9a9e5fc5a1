/*
 * Describes the decoy, a robot that is dropped from orbit, dances, sounds a siren and can be
 * destroyed. Build puts the moving body on a child and everything else, such as collision, health,
 * sounds and the ring, on the object itself. AddModel supplies the same robot for the game and for
 * exhibits, which is why no mesh is drawn in Shape. The card feeds the health, while the lure
 * component receives the two sound sources.
 */
using Grimsquad.Combat;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Content.Gear;

using static SkillUpgradeType;

/// <summary>A robot whose dance and siren draw enemies.</summary>
internal sealed class Decoy() : GearKind(EquipmentIds.DECOY)
{
    public override Skill card { get; } = Card(nameof(Decoy), RarityIds.RARE, coins: 3000,
        (ArmourIncreaseUpgrade, 160, 520), (DurationIncreaseUpgrade, 8, 13), (CooldownUpgrade, 30, 21));

    public override CameraShot shot => new(208, 10, 2.2f, new Vector3(0, 0.95f, 0));
    public override (float, float) onStand => (0, 1.15f);
    /// <summary>
    /// The duration of 8 is also the first number of the card's duration upgrade; keep the two in
    /// step when changing either.
    /// </summary>
    protected override EquipmentSpecs numbers => new() { poolSize = 3, Duration = 8, Aimable = true, SkillPlacementRange = 8 };

    public override void AddModel(SceneObject exhibit) => Cast.Robot(exhibit);

    protected override void Build(SceneObject decoy)
    {
        decoy.layer = Layers.RobotFriend;
        // The dance turns this child only, so the collider and the ground ring on the parent stay
        // upright and still.
        decoy.AddChild("Model", model =>
        {
            AddModel(model);
            // The dance draws attention.
            model.Add<AdvancedSinRotation>(static dance =>
            {
                // Each axis swings by its own amount and with its own period, so the three drift
                // out of step and the dance doesn't look like one repeated tilt.
                dance.MaxRotationOffset = new Vector3(8, 30, 10);
                dance.XSinePeroid = 0.7f;
                dance.YSinePeroid = 1.57f;
                dance.ZSinePeroid = 0.9f;
            });
        });
        decoy.Add<CapsuleCollider>(body =>
        {
            body.center = new Vector3(0, 0.9f, 0);
            body.radius = 0.4f;
            body.height = 1.8f;
        });
        // Turrets built with GearParts.AddTurretBody set 3 in the same field.
        decoy.Add<AttackTarget>(target => target.defaultPriority = 12);
        decoy.Add<AISoundSource>();
        decoy.Add<PlayerSpawned>(gear =>
        {
            gear.dropFromOrbit = true;
            gear.AnimationControlledDeactivation = true;
            gear.ObjectDeactivationDelayTime = 0.1f;
            gear.DeactivationSound = SoundIds.SOUND_MECHANICAL_BLOWUP;
            // The position is read when the action runs, not when the decoy is built, so the
            // explosion appears where the decoy stands at that moment.
            gear.MethodOnDeactivation = () => PoolConfig.Show(PoolIds.POOLED_GROUND_EXPLOSION, decoy.transform.position);
        });
        decoy.Add<HealthBarAssigner>();
        decoy.Add<HealthHandler>(health =>
        {
            health.type = HealthType.TYPE_FRIENDLY;
            // No amount of health is set here; it is left to the card, whose armour upgrade runs
            // from 160 to 520.
            health.healthIncreaseSkill = card;
            health.useGenericDeath = true;
            health.PooledZombieExplosion = PoolIds.POOLED_UNNASSIGNED;
            health.deathEffect = PoolIds.POOLED_SMOKE_CLOUD;
            health.BasicDeathSound = SoundIds.SOUND_MECHANICAL_BLOWUP;
        });
        // The namespace is spelled out because plain Decoy would mean this class and not the
        // component.
        decoy.Add<Combat.Decoy>(lure =>
        {
            lure.StartAudioSourceRef =
                decoy.Add<AudioSource>(static horn =>
                {
                    horn.clip = Sounds.SquadSounds.DecoyStarts;
                    horn.group = SoundGroups.Fight;
                    horn.isSpatial = true;
                });
            // A second source is needed because this sound loops while the first plays once. The
            // delay of 0.7 below lets the opening sound be heard before the siren.
            lure.LoopAudioSourceRef = decoy.Add<AudioSource>(static siren =>
            {
                siren.clip = Sounds.SquadSounds.Decoy;
                siren.group = SoundGroups.Fight;
                siren.isSpatial = true;
                siren.loop = true;
            });
            lure.LoopStartDelay = 0.7f;
        });
        decoy.Add<GroundRing>(ring =>
        {
            // MarkGear comes first, so that the radius set after it holds.
            GroundSigns.MarkGear(ring);
            ring.radius = 0.9f;
        });
    }

    /// <summary>Empty, because <see cref="AddModel"/> adds a body that moves.</summary>
    protected override void Shape(MeshBuilder mesh) { }
}
