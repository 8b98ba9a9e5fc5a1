/*
 * Builds two places to defend, each from a static model that is added under the target. Survivors
 * also seats three people with health around the fire and hands their health handlers to the
 * DefendArea. When that objective is completed, its event handler goes through the same handlers
 * and sends home those who are still alive. Barricade adds scenery only, with the flag from Banner
 * in its middle.
 */
using Grimsquad.Combat;
using Grimsquad.Content.City;
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>Places to defend.</summary>
internal static class Strongholds
{
    private const float NewsSeconds = 5;

    private static readonly Model
        Camp = new(City.Suburb.Theme.district, 3, static draft =>
        {
            draft.Put(0, 0, 0, Nooks.FireBarrel);
            draft.Put(0, -2.6f, 0, Roadworks.Sandbags);
            draft.Put(-2.6f, 0.2f, 90, Roadworks.Sandbags);
        }),
        Walls = new(City.Suburb.Theme.district, 5, static draft =>
        {
            // Four corners with gaps between them
            for (int heading = 45; heading < 360; heading += 90)
            {
                // The headings are 45, 135, 225 and 315. Sandbags and trestle share a direction,
                // with the trestle 0.7 further out.
                var way = Headings.ToDirection(heading);
                draft.Put(way.X * 3.7f, way.Z * 3.7f, heading, Roadworks.Sandbags);
                draft.Put(way.X * 4.4f, way.Z * 4.4f, heading, Roadworks.Trestle);
            }
            draft.Put(-2.4f, 1.2f, 0, Nooks.FireBarrel);
            draft.Put(2.4f, -1.2f, 0, Nooks.FireBarrel);
            draft.Put(0, 0, 0, Banner);
        });

    /// <summary>
    /// Three people around a fire, who have to be protected. When no enemy is near them, they cheer and run away. Unless some were lost, the
    /// player reads then that they are safe.
    /// </summary>
    public static void Survivors(SceneObject target, DefendArea hold)
    {
        target.AddChild("Camp", static camp => Camp.AddTo(camp));
        // Seen from the camera, they sit beside each other, and the fire hides nobody.
        (float x, float z)[] seats = [(-1.1f, 1.4f), (-0.9f, -0.9f), (1.4f, -1.1f)];
        // The index gives each person a different number for Cast.Civilian. The completion handler
        // below reads this same array, so it has to hold everyone who should run home.
        hold.healthHandlers = [.. seats.Select((seat, i) => AddSurvivor(target, seat.x, seat.z, i))];
        hold.ObjectiveCompletedEvent += () =>
        {
            // The delay grows before it is assigned, so three living people leave after 1.05, 1.3
            // and 1.55. The dead take no step: if the second is lost, the others leave after 1.05
            // and 1.3.
            float delay = 0.8f;
            // Losses are read once, on completion. All the runners share this flag through Tell,
            // so the first to leave shows the news and the rest stay quiet.
            bool isDue = !hold.hasLosses;
            foreach (var person in hold.healthHandlers)
            {
                if (!person.isDead())
                    person.sceneObject.Add<RunHome>(home => (home.delay, home.whenLeaving) = (delay += 0.25f, Tell));
            }

            void Tell()
            {
                if (isDue)
                    Fight.leader?.Get<IngameTextHandler>()?.showNews(Localizer.text("SURVIVORS_SAFE"), NewsSeconds);
                // Cleared even when there was no leader to read the news, so it is tried only
                // once.
                isDue = false;
            }
        };
    }

    /// <summary>
    /// Seats one person at x and z from the target and returns the health handler. It is added as
    /// BystanderHealth but fetched as HealthHandler, so the one must remain a kind of the other.
    /// </summary>
    private static HealthHandler AddSurvivor(SceneObject target, float x, float z, int individual) =>
        target.AddChild("Survivor", body =>
        {
            body.layer = Layers.RobotFriend; // the squad shoots past them
            body.transform.localPosition = new Vector3(x, 0, z);
            // The negated seat points back to the fire at the origin: from (-1.1, 1.4) the person
            // looks along (1.1, -1.4).
            body.transform.localRotation = Headings.Look(new Vector3(-x, 0, -z));
            body.Add<BoxCollider>(static room => (room.center, room.size) = (new Vector3(0, 0.5f, 0), new Vector3(0.6f, 1, 0.6f)));
            Cast.Civilian(body, individual);
            body.Add<AttackTarget>(static wanted => wanted.defaultPriority = -1);
            Cast.AddFriendRing(body);
            body.Add<HealthBarAssigner>(static bar => bar.height = 0.65f); // just above the head of somebody who sits
            body.Add<HelpCall>(static call => call.textId = "SURVIVOR_HURT");
            body.Add<BystanderHealth>(static health =>
            {
                health.type = HealthType.TYPE_FRIENDLY;
                health.healthBase = 120;
                health.healthScalesWithDifficulty = health.sharesHealthPacks = true;
                health.BasicDeathSound = SoundIds.SOUND_PLAYER_DEATH;
                health.addOnDeathCallback(static lost =>
                {
                    // The body stays in the scene, so its marks as a friend are taken away one by
                    // one. Animator, GroundRing and Figure must all be on it by then, as a missing
                    // one would throw here.
                    lost.Get<Animator>()!.SetTrigger("Lost");
                    lost.Get<GroundRing>()!.enabled = false;
                    var body = lost.Get<Figure>()!;
                    (body.silhouette, body.standsOut, body.pallor) = (Color.Clear, false, 1);
                });
            });
        }).Get<HealthHandler>()!;

    /// <summary>Sandbags and fences around the squad's flag.</summary>
    public static void Barricade(SceneObject target, Objective objective) =>
        target.AddChild("Barricade", static walls => Walls.AddTo(walls));

    private static void Banner(Draft draft)
    {
        var mesh = draft.mesh;
        // The foot ends at 0.35, which is where the pole begins, so change both together.
        mesh.Cylinder(0, 0, 0, 0.4f, 0.35f, 0.3f, 8, Palette.DarkMetal);
        mesh.Cylinder(0, 0, 0.35f, 0.05f, 3.4f, 0.04f, 6, Palette.Cream);
        // The flag is turned towards the default camera.
        using (mesh.At(0, 0, 0, 45))
        {
            // Each pass draws the same outline, notched from 1.25 to 0.95 at its free end, and
            // only the z of the last point differs.
            foreach (int side in BodyBuilder.Sides)
                mesh.Face([new(0.04f, 3.3f, 0), new(1.25f, 3.2f, 0), new(0.95f, 2.85f, 0), new(1.25f, 2.45f, 0), new(0.04f, 2.4f, 0)],
                    Palette.Squad.Glowing(0.35f), new(0.5f, 2.8f, side));
        }
        draft.Solid(0.7f, 1, 0.7f);
    }
}
