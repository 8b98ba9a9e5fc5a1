/*
 * Sets up a street with three soldiers, a crowd of enemies and changing weather. Register gives
 * the scene's name to Scenes, and loading that name runs Build, which reads the time of day from
 * Launch.dayTime and creates all but the crowd. Director adds the crowd, runs the explosions and
 * handles the keys. To change the time of day, it writes Launch.dayTime and loads the scene again,
 * so that Build sets everything anew.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Content.City;

namespace Grimsquad.Trials;

/// <summary>
/// A street full of people in every light and weather. Keys 1 to 3 choose the time of day, R and S switch rain and snow, and
/// there is an explosion now and then.
/// </summary>
internal static class SkiesScene
{
    private const string Name = "Skies";

    /// <summary>
    /// The order matters: Launch.dayTime is an index into this array, keys 1 to 3 stand for 0 to 2,
    /// and Build turns the lights on above 0 and lets it rain at 2.
    /// </summary>
    private static readonly Atmosphere[] Times = [Atmosphere.Day, Atmosphere.Dusk, Atmosphere.Night];

    public static void Register() => Scenes.Add(Name, Build);

    private static void Build()
    {
        int time = Launch.dayTime ?? 0;
        Lights.areOn = time > 0;
        StreetBlock.Build();
        _ = new SceneObject("Sky", sky => sky.Add<Sky>(air => air.atmosphere = Times[time]));
        var rain = new SceneObject("Rain", static rain => rain.Add<Weather>());
        var snow = new SceneObject("Snow", static snow => snow.Add<Weather>(weather => weather.isSnow = true));
        rain.SetActive(time == 2);
        snow.SetActive(false);

        Tables.Create();
        var squad = new SceneObject("Squad");
        Soldier(squad, CharacterIds.CHARACTER_ASSAULT_RIFLE, default, isLeader: true);
        Soldier(squad, CharacterIds.CHARACTER_SHOTGUN, new Vector3(-2.4f, 0, 0.8f));
        Soldier(squad, CharacterIds.CHARACTER_MACHINE_GUN, new Vector3(1.2f, 0, -2.6f));

        _ = new SceneObject("Main Camera", static camera => camera.Add<Camera>());
        _ = new SceneObject("Camera rig", rig => rig.Add<CameraRig>(view =>
        {
            view.follow = view.lookAt = squad.transform;
            view.followOffset = new Vector3(-10, 12, -10) * 1.15f;
            view.shift = new Vector3(1.2f, 0.6f, 1.2f);
        }));
        _ = new SceneObject("Director", director => director.Add<Director>(keys => (keys.rain, keys.snow) = (rain, snow)));
    }

    private static void Soldier(SceneObject squad, CharacterIds id, Vector3 place, bool isLeader = false) =>
        squad.AddChild("Soldier", soldier =>
    {
        var weapon = VantorSkills.SkillsDictionary[$"{id}"].CharacterWeaponId;
        soldier.transform.localPosition = place;
        // Fans the squad out: the leader at X 0 gets 45, the soldier at -2.4 gets 21 and the one
        // at 1.2 gets 57.
        soldier.transform.heading = 45 + place.X * 10;
        Cast.Soldier(soldier, id, isLeader);
        Cast.Arm(soldier, weapon);
        soldier.Add<GroundRing>(ring =>
        {
            ring.color = isLeader ? Palette.Leader : Palette.Squad;
            ring.share = 0.8f;
            ring.hasArrow = true;
        });
        soldier.Add<BlankShots>(shots => shots.weapon = weapon);
    });

    private sealed class Director : Component
    {
        private const float BetweenBlasts = 3;

        public SceneObject rain = null!, snow = null!;

        /// <summary>Adds the crowd after the street, so that nobody stands inside a house.</summary>
        protected override void Start()
        {
            Crowd(Launch.count ?? 60);
            StartRoutine(Blast());
        }

        protected override void Update()
        {
            // Digit1 to Digit3 must follow one another in Key, as the index is added to the first.
            // Loading again undoes R and S, because Build makes rain and snow anew.
            for (int i = 0; i < Times.Length; i++)
            {
                if (!Input.WasPressed((Key)((int)Key.Digit1 + i)))
                    continue;
                Launch.dayTime = i;
                Scenes.Load(Name);
            }
            if (Input.WasPressed(Key.R))
                rain.SetActive(!rain.activeSelf);
            if (Input.WasPressed(Key.S))
                snow.SetActive(!snow.activeSelf);
        }

        private static IEnumerator<Wait?> Blast()
        {
            while (true)
            {
                yield return Wait.Seconds(BetweenBlasts);
                // Both coordinates are positive, which puts the blast on the far side of the squad
                // from the camera.
                var place = new Vector3(Chance.Sparkle.Range(3f, 8f), 0, Chance.Sparkle.Range(3f, 8f));
                Effects.Explosion.Create(place).transform.localScale = new Vector3(6);
                Decals.Add(DecalShape.Scorch, place, 1.9f, Palette.Ink);
            }
        }

        private static void Crowd(int count)
        {
            EnemyIds[] kinds = [EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_PLAIN,
                EnemyIds.ENEMY_ZOMBIE_RUNNER, EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyIds.ENEMY_ZOMBIE_TOXIC];
            // With 60 enemies, the distance grows from about 6.2 to just under 18, which leaves
            // room in the middle for the soldiers, who stand within 3 units. A count of 0 adds
            // nobody.
            for (int i = 0; i < count; i++)
            {
                // Evenly around the squad.
                var place = Headings.ToDirection(i * 137.5f) * (5 + 13 * MathF.Sqrt((i + 0.5f) / count));
                // The sphere spans heights from 0.4 to 1.6, clear of ground at 0. A taken place is
                // left out and not replaced, so the crowd can be smaller than count.
                if (Physics.CheckSphere(place + Vector3.UnitY, 0.6f))
                    continue;
                _ = new SceneObject("Enemy", enemy =>
                {
                    enemy.transform.localPosition = place;
                    enemy.transform.heading = Headings.Of(-place);
                    Cast.Enemy(enemy, kinds[i % kinds.Length], i);
                    enemy.Add<DrillEnemy>();
                });
            }
        }
    }

    /// <summary>Shows muzzle flashes without firing.</summary>
    private sealed class BlankShots : Component
    {
        private const float Pause = 0.12f;

        public WeaponIds weapon;

        /// <summary>
        /// Needs the body and the weapon in place, so Soldier adds this component after Cast.Arm:
        /// the animator and BulletSpawnPoint must exist. The flash is made once under the muzzle
        /// and used again for each shot.
        /// </summary>
        protected override void Start()
        {
            Get<Animator>()!.SetInt("WeaponType", (int)weapon);
            Get<Animator>()!.SetBool("IsShooting", true);
            var muzzle = transform.FindDeepChild("BulletSpawnPoint")!.sceneObject;
            StartRoutine(Fire(WeaponConfig.getSpecs(weapon)!.flash!.Create(parent: muzzle)));
        }

        private static IEnumerator<Wait?> Fire(SceneObject flash)
        {
            while (true)
            {
                yield return Wait.Seconds(Pause);
                // The flash is still active from the last round, so it has to go off before
                // switching it on can start it again, about 8 times a second.
                flash.SetActive(false);
                flash.SetActive(true);
            }
        }
    }
}
