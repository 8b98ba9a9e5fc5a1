/*
 * Supplies a helicopter template, its looping sound and a friendly person with health. Helicopter
 * is a template to create from, while Sound and Person add to the object they are given and return
 * what they added. Nothing here links the three, so the caller has to bring them together.
 */
using Grimsquad.Combat;
using Grimsquad.Content.Sounds;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>The helicopter that takes the squad home, and people to bring to it.</summary>
internal static class Rescue
{
    private const float LadderEnd = -2;

    private static readonly AudioClip Rotors = new("Helicopter", static () => MovementSounds.Helicopter().At(-17).Loop(0.4f));

    public static readonly Template Helicopter = new("Helicopter", static helicopter =>
    {
        Cast.Helicopter(helicopter);
        var dust = Content.Helicopter.AddDust(helicopter);
        // Dust rises once the rotor is close to the ground.
        helicopter.Add<EnableDisableOtherObjects>(
            air =>
            {
                // The same dust is in both lists, so this one component governs its coming and its
                // going.
                air.ObjectsToEnable = [dust];
                air.ObjectsToDisable = [dust];
                air.EnableTimeDelay = 0.9f;
            });
        // The offset comes to (0, -2, 0) / 4, so the ladder end hangs at -0.5 from the shin bone.
        helicopter.Add<HelicopterMoveAwayHandler>(flight =>
            flight.ladder = Cast.Hang(helicopter, "Ladder end", Bones.LeftShin, new Vector3(0, LadderEnd, 0) / 4));
    });

    internal static IEnumerable<AudioClip> Clips => [Rotors];

    /// <summary>The helicopter's sound, which starts before it is in sight.</summary>
    public static AudioSource Sound(SceneObject target) =>
        target.Add<AudioSource>(static source =>
        {
            source.clip = Rotors;
            source.loop = true;
            source.group = SoundGroups.Fight;
            // The loop starts silent, so it is heard only once the volume of the returned source
            // is raised.
            source.volume = 0;
        });

    /// <summary>An unarmed person to escort.</summary>
    public static SceneObject Person(SceneObject target) => target.AddChild("Engineer", person =>
    {
        person.layer = Layers.Player;
        Cast.Soldier(person, CharacterIds.CHARACTER_BLACK_MALE, isLeader: false, isBare: true);
        person.Add<CapsuleCollider>(static body =>
        {
            // The centre is fixed while the height follows the player's. The foot lies at 0.9
            // minus half the height, so another PlayerTemplate.Height needs another centre.
            body.center = new Vector3(0, 0.9f, 0);
            body.radius = PlayerTemplate.Radius;
            body.height = PlayerTemplate.Height;
        });
        person.Add<Body>(static body => body.isKinematic = true);
        person.Add<AttackTarget>(static wanted => wanted.defaultPriority = -1);
        Cast.AddFriendRing(person);
        person.Add<HealthBarAssigner>();
        person.Add<HelpCall>(static call => call.textId = "ENGINEER_HURT");
        person.Add<HealthHandler>(static health =>
        {
            health.type = HealthType.TYPE_FRIENDLY;
            health.healthBase = 260;
            health.healthScalesWithDifficulty = health.sharesHealthPacks = true;
        });
    });
}
