/*
 * Checks the player's guns from the pointer and the trigger to the damage: whom the aim chooses,
 * where shots fly, how bursts and magazines are counted, and how warm-up and flames behave. Tests
 * enter with a character, place targets with Actor, and then press the mouse button or the space
 * key while frames run. Results come from the trigger's aiming angle and click count, from the
 * bullets in flight, or from the damage that a target has taken. The order of placing, pointing
 * and pressing matters, because the aim remembers its target and the camera follows the pointer.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests shooting, and aiming with the mouse.</summary>
public sealed class GunTests : PlayerFixture
{
    /// <summary>
    /// Health that no test uses up, so a target stays in place and its damage can be measured.
    /// </summary>
    private const float Tough = 100000;

    [Fact]
    public void TheAimShowsThatAWallStopsTheShot()
    {
        Enter();
        Actor(new Vector3(5, 0, 0), Tough);
        Point(new Vector3(5, 1, 0));
        RunFrames(5);
        Assert.False(TargetAimJoystickHandler.Instance!.line.isBlocked);
        // The wall reaches from 1.95 to 2.45 in X, between the player at the origin and the enemy
        // at 5.
        _ = new SceneObject("Wall", static wall =>
            wall.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(2.2f, 2, 0), new Vector3(0.5f, 4, 20))));
        RunFrames(5);
        Assert.True(TargetAimJoystickHandler.Instance!.line.isBlocked);
    }

    [Fact]
    public void TheAimLeavesAGiantBesideThePointerForAWalkerInFrontOfThePlayer()
    {
        Enter();
        var giant = Actor(new(5, 0, 4), Tough);
        giant.giantScale = 1.75f;
        Point(giant.transform.position + Vector3.UnitY);
        // Flattening the camera's right vector gives a direction on the ground that is sideways in
        // the picture. The pointer first takes the giant as its target and then moves 1.8 metres
        // aside, which alone doesn't lose it.
        var aside = Vector3.Normalize(Camera.main!.transform.right with { Y = 0 }) * 1.8f;
        Point(giant.transform.position + aside + Vector3.UnitY);
        Assert.True(IsFacing(Headings.Of(giant.transform.position)));
        // A third of the way to the pointed place is exactly on the line from the player to the
        // pointer, so the walker is what a shot would meet first.
        var walker = Actor((giant.transform.position + aside) / 3, Tough);
        RunFrames(3);
        Assert.True(IsFacing(Headings.Of(walker.transform.position)));
    }

    [Fact]
    public void ThePlayerTurnsToTheTargetWhileTheGunWarmsUp()
    {
        game.setControlsType(ControlsType.CONTROLS_STICK_AUTO_ATTACK);
        var enemy = Actor(new Vector3(-4, 0, 0), Tough);
        Enter(CharacterIds.CHARACTER_MACHINE_GUN);
        // The enemy is in the west, which is heading 270. It must still be unhurt when he faces
        // it, so the turn comes before the first hit.
        PlayUntil(() => IsFacing(270));
        Assert.False(enemy.hasTakenDamage());
    }

    [Fact]
    public void AReleasedTriggerOnlyEndsTheFireAfterItsBurst()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        // The second burst has just begun when the button is released, so all its shots are still
        // to be counted.
        PlayUntil(static () => trigger.GetClickCount() == 2);
        Input.Set(PointerButton.Left, false);
        // Three burst times would be enough for another burst, so a trigger that didn't stop would
        // give too many shots.
        Assert.Equal(shotsInBurst, CountShots(3 * weapon.fireBurstTime));
        Assert.Equal(2, trigger.GetClickCount());
    }

    [Fact]
    public void TheMarkAndTheAimLineShowWhoWillBeHit()
    {
        Enter();
        var (near, far) = (Somebody(4), Somebody(8));
        Point(far.transform.position + Vector3.UnitY);
        RunFrames(2);
        // The pointer is on the far enemy, but the near one stands in the line of fire and gets
        // the mark.
        Assert.Equal((true, false), (near.isMarked, far.isMarked));
        // The near enemy's body is a metre wide and centred at 4, so its front is at 3.5, where
        // the line should end.
        Assert.InRange(trigger.line.length, 3, 4);
        SceneObject.Destroy(near.sceneObject);
        RunFrames(2);
        Assert.True(far.isMarked);

        Figure Somebody(float away) => Actor(new(away, 0, 0), Tough, configure: static body =>
            Cast.Enemy(body, EnemyIds.ENEMY_ZOMBIE_PLAIN)).Get<Figure>()!;
    }

    /// <summary>Compares the damage per burst at a standing target.</summary>
    [Fact]
    public void SustainedFireIsLessPreciseThanShortBursts()
    {
        Enter();
        var enemy = Actor(new Vector3(7, 0, 0), Tough);
        // The second pattern holds the key for 0.9 of each 1.6 seconds, which leaves the gun 0.7
        // seconds to recover.
        float held = PerBurst(static _ => true), inBursts = PerBurst(static seconds => seconds % 1.6f < 0.9f);
        Assert.True(held < 0.7f * inBursts, $"{held:0.0} a burst when held, {inBursts:0.0} otherwise.");

        float PerBurst(Func<float, bool> isDown)
        {
            // The key may still be down from the previous measurement.
            Input.Set(Key.Space, false);
            RunSeconds(4); // until the gun is steady and its magazine full
            var (before, bursts) = (enemy.getHealth(), trigger.GetClickCount());
            for (float seconds = 0; seconds < 8; seconds += 0.1f)
            {
                Input.Set(Key.Space, isDown(seconds));
                RunSeconds(0.1f);
            }
            // Dividing by the bursts is needed because a held trigger fires more of them in the
            // same eight seconds.
            return (before - enemy.getHealth()) / (trigger.GetClickCount() - bursts);
        }
    }

    [Theory]
    [InlineData(800, 500)]
    [InlineData(300, 200)]
    [InlineData(640, 600, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(900, 450, CharacterIds.CHARACTER_SANTA)]
    public void ShotsPassThroughThePointer(float x, float y, CharacterIds who = CharacterIds.CHARACTER_ASSAULT_RIFLE)
    {
        Enter(who);
        Input.MovePointer(new(x, y));
        // Bullets are judged by their places on the screen, which would also change if the camera
        // were still moving.
        RunSeconds(0.5f); // until the camera rests
        Input.Set(PointerButton.Left, true);
        // Single shots scatter, so the mean of a burst is checked.
        Dictionary<BulletHandler, Vector2> last = [], misses = [];
        for (int i = 0; i < 200; i++)
        {
            RunFrames(1);
            Dictionary<BulletHandler, Vector2> now = [];
            foreach (var bullet in Shots())
            {
                var place = Camera.main!.WorldToScreen(bullet.transform.position);
                var seen = new Vector2(place.X, place.Y);
                // A bullet needs an earlier place to form a segment. One that hasn't moved is left
                // out, since Miss would divide by a length of zero.
                if (last.TryGetValue(bullet, out var before) && before != seen)
                {
                    var miss = Miss(before, seen, Input.pointer);
                    // Of all the segments of a bullet's path, the one that passes closest to the
                    // pointer counts.
                    if (!misses.TryGetValue(bullet, out var best) || miss.Length() < best.Length())
                        misses[bullet] = miss;
                }
                now[bullet] = seen;
            }
            // Replacing the whole dictionary drops the bullets that are gone.
            last = now;
        }
        // The vectors are averaged, not their lengths, so even scatter cancels out: (3, 0) and
        // (-3, 0) give zero, while a constant error remains. Without any shots, Aggregate throws
        // and the test fails.
        var mean = misses.Values.Aggregate((sum, miss) => sum + miss) / misses.Count;
        Assert.InRange(mean.Length(), 0, 4);
    }

    /// <summary>
    /// Added to a place on the ground, so that the pointer lies over the point at this height.
    /// </summary>
    private const float GunHeight = 1.15f;

    /// <summary>On the screen, the aim line lies over the enemy's legs or head, but a level shot would pass behind or before him.</summary>
    /// <param name="beyond">Metres from the line to the enemy, away from the camera.</param>
    [Theory]
    [InlineData(0.8f, 1, true)]
    [InlineData(-0.7f, 1, true)]
    [InlineData(1.2f, 1.75f, true)]
    [InlineData(1.9f, 1, false)]
    [InlineData(0.8f, 1, false, true)]
    public void AnEnemyWhomTheAimLineCoversIsHit(float beyond, float scale, bool isHit, bool hasCover = false)
    {
        Enter();
        var eye = Camera.main!.transform;
        // Both directions lie on the ground: right is along the picture, and back leads away from
        // the camera.
        Vector3 right = Vector3.Normalize(eye.right with { Y = 0 }), back = Vector3.Normalize(eye.forward with { Y = 0 });
        // The body is 0.6 metres wide. At 0.8 beyond the line, its nearest side is still 0.5
        // metres away, so a level shot straight along the line would miss it.
        var enemy = Actor(right * 6 + back * beyond, Tough, configure: static body => body.Get<BoxCollider>()!.size = new(0.6f, 2, 0.6f));
        enemy.giantScale = scale;
        // The wall stands at 4 metres, before the enemy at 6, and has to keep the shot from being
        // bent to him.
        if (hasCover)
            _ = new SceneObject("Wall", wall => wall.Add<BoxCollider>(box => (box.center, box.size) = (right * 4, new Vector3(1, 4, 1))));
        Input.Set(PointerButton.Left, true);
        // The place is pointed at again in each round, because the camera moves and the same pixel
        // would then mean another place.
        for (int i = 0; i < 90; i++)
            Point(level.player!.transform.position + right * 9 + new Vector3(0, GunHeight, 0));
        Assert.Equal(isHit, enemy.hasTakenDamage());
    }

    /// <summary>He stands beside the line to the pointer, but so close that the muzzle's flash covers him.</summary>
    [Theory]
    [InlineData(0.75f, true)]
    [InlineData(-0.75f, true)]
    [InlineData(0.75f, true, 1.5f)]
    [InlineData(1.2f, false)]
    [InlineData(0.75f, false, 3)]
    public void NobodyAtTheMuzzleIsMissed(float aside, bool isHit, float ahead = 0.9f)
    {
        Enter();
        // With 0.75 aside, the nearest side of the body is 0.45 metres from the line of fire. That
        // is hit up to 1.5 metres ahead but not at 3, and 1.2 aside is a miss even at 0.9 ahead.
        var enemy = Actor(new(aside, 0, ahead), Tough, configure: static body => body.Get<BoxCollider>()!.size = new(0.6f, 2, 0.6f));
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 90; i++)
            Point(level.player!.transform.position + new Vector3(0, GunHeight, 6));
        Assert.Equal(isHit, enemy.hasTakenDamage());
    }

    /// <summary>Giants are tall, but their colliders aren't, and others often stand before or behind them.</summary>
    [Theory]
    [InlineData(1.8f)]
    [InlineData(2.6f)]
    [InlineData(3.3f)]
    public void TheGunAimsAtAGiantWhereverThePointerIsOnIt(float height)
    {
        Enter();
        Vector3 place = new(5, 0, 1), back = Vector3.Normalize(Camera.main!.transform.forward with { Y = 0 });
        Actor(place, Tough).giantScale = 1.75f;
        // One neighbour stands behind the giant and one in front of it, so that a pointer high or
        // low on the giant also lies near somebody else.
        Actor(place + back * 2 + new Vector3(1, 0, 0), Tough);
        Actor(place - back * 1.6f + new Vector3(-1, 0, 0), Tough);
        RunFrames(2);
        Input.Set(PointerButton.Left, true);
        Point(place + new Vector3(0, height, 0));
        // One degree of tolerance tells the giant from both neighbours.
        Assert.Equal(Headings.Of(place - level.player!.transform.position), trigger.GetLastAimingAngle(), 1f);
    }

    /// <summary>The camera follows the pointer, so a giant slips away from a mouse that rests.</summary>
    [Fact]
    public void TheGunKeepsAimingAtAGiantUntilThePointerIsWellBesideIt()
    {
        Enter();
        var giant = Actor(new Vector3(5, 0, 1), Tough);
        giant.giantScale = 1.75f;
        var right = Vector3.Normalize(Camera.main!.transform.right with { Y = 0 });
        Input.Set(PointerButton.Left, true);
        // The cases depend on their order. At 1.6 metres the giant isn't taken at first, but it is
        // kept after 0.8 has taken it. At 3 it is lost, 1.6 doesn't bring it back, and 0 does.
        Assert.Equal([false, true, true, false, false, true],
            from aside in (float[])[1.6f, 0.8f, 1.6f, 3, 1.6f, 0] select IsAimedAt(aside));
        // Here the giant moves and the pointer rests. The distance is the same 3 metres that lost
        // the aim above, but now the aim has to stay.
        giant.transform.position -= 3 * right;
        RunFrames(1);
        Assert.True(IsAimed());

        bool IsAimedAt(float aside)
        {
            Point(giant.transform.position + right * aside + Vector3.UnitY);
            return IsAimed();
        }

        bool IsAimed()
        {
            float heading = Headings.Of(giant.transform.position - level.player!.transform.position);
            // Less than one degree between the two headings counts as aimed.
            return MathF.Abs(Headings.Between(heading, trigger.GetLastAimingAngle())) < 1;
        }
    }

    /// <summary>Returns the vector from a point to the nearest point of a line segment.</summary>
    private static Vector2 Miss(Vector2 from, Vector2 to, Vector2 point)
    {
        var way = to - from;
        // The clamped factor tells how far along the segment the nearest point is, with 0 at its
        // start and 1 at its end. From (0, 0) to (10, 0) and the point (4, 3), it is 40 / 100 =
        // 0.4, which gives (4, 0) - (4, 3) = (0, -3). The two ends must differ.
        return from + way * Math.Clamp(Vector2.Dot(point - from, way) / way.LengthSquared(), 0, 1) - point;
    }

    [Theory]
    [InlineData(30, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(60, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(240, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(30, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(60, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(240, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(30, CharacterIds.CHARACTER_BLACK_MALE)]
    [InlineData(60, CharacterIds.CHARACTER_BLACK_MALE)]
    [InlineData(240, CharacterIds.CHARACTER_BLACK_MALE)]
    [InlineData(30, CharacterIds.CHARACTER_SHOTGUN_SHERIFF)]
    [InlineData(240, CharacterIds.CHARACTER_SHOTGUN_SHERIFF)]
    public void AGunsRateOfFireDoesNotDependOnTheFrameRate(int rate, CharacterIds who)
    {
        Enter(who);
        List<float> shots = [];
        gun.attackCallback += () => shots.Add(Time.now);
        Input.Set(PointerButton.Left, true);
        // This is four seconds at any rate.
        RunFrames(rate * 4, 1f / rate);
        float interval = weapon.GetCorrectedFireRate(1);
        // Four seconds hold about 4 / interval shots. The lower bound leaves room for guns that
        // start late.
        Assert.InRange(shots.Count, 2 / interval, 4 / interval);
        // The time from the first shot to the last has to fit the number of intervals: 31 shots at
        // 0.1 seconds take 3 seconds. The error may be three frames in total, however many shots
        // there are, so it can't add up.
        Assert.Equal((shots.Count - 1) * interval, shots[^1] - shots[0], 3f / rate);
        // A shot that comes a frame late, and the next one on time again, would sound like a stumble.
        Assert.All(shots.Zip(shots.Skip(1)), pair => Assert.Equal(interval, pair.Second - pair.First, 0.99f / rate));
    }

    [Theory]
    [InlineData(30, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(60, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(240, CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(60, CharacterIds.CHARACTER_SHOTGUN)]
    [InlineData(60, CharacterIds.CHARACTER_GRENADE_LAUNCHER)]
    [InlineData(60, CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(60, CharacterIds.CHARACTER_SHOTGUN_SHERIFF)]
    [InlineData(60, CharacterIds.CHARACTER_BLACK_MALE)]
    public void ARunningPlayersShotsStartAtTheMuzzle(int rate, CharacterIds who)
    {
        Enter(who);
        Input.Set(Key.D, true);
        // After a second of running he is at speed when the trigger is pulled.
        RunFrames(rate, 1f / rate);
        Input.MovePointer(new(800, 500));
        Input.Set(PointerButton.Left, true);
        // Stops at the first frame in which a shot exists, or after a second; then First below
        // would throw.
        for (int i = 0; i < rate && !Shots().Any(); i++)
            RunFrames(1, 1f / rate);
        var player = level.player!.transform;
        // The place is taken relative to the player, who runs on before the muzzle is read. In
        // world coordinates, his way would count as an error.
        var start = player.ToLocal(Shots().First().transform.position);
        RunFrames(rate / 5, 1f / rate); // until the gun is raised
        var muzzle = player.ToLocal(gun.bulletSpawn!.position);
        // Only the distance along the ground is compared, not the height.
        Assert.InRange(Vector2.Distance(new(start.X, start.Z), new(muzzle.X, muzzle.Z)), 0, 0.25f);
    }

    [Fact]
    public void ATriggerHeldSinceTheMenuFires()
    {
        // The key goes down before there is a player, so he never sees the moment of the press.
        Input.Set(Key.Space, true);
        RunFrames(5);
        var enemy = Actor(new Vector3(4, 0, 0), Tough);
        TrialPlayer.Enter(default, CharacterIds.CHARACTER_ASSAULT_RIFLE);
        PlayUntil(enemy.hasTakenDamage);
    }

    [Fact]
    public void AHeldTriggerStillFiresAfterALesson()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        PlayUntil(static () => trigger.GetClickCount() == 1);
        // The aim is cancelled while the button is still down. The second burst has to come
        // without another press.
        trigger.CancelAiming();
        PlayUntil(static () => trigger.GetClickCount() == 2);
        Input.Set(PointerButton.Left, false);
        RunFrames(1);
        // The cancelled hold must not outlive the real button either.
        Assert.False(trigger.GetIsHolding());
    }

    /// <param name="height">Height of the pointer above the ground, in metres.</param>
    /// <param name="scale">Scale of the body. As with giants, the collider only grows in width.</param>
    [Theory]
    [InlineData(0.15f)]
    [InlineData(2.9f, 1.75f)]
    [InlineData(4.2f, 1.75f)]
    public void AnEnemyUnderThePointerIsHit(float height, float scale = 1)
    {
        Enter();
        RunFrames(1);
        // A pointer above the enemy is far from the line to him.
        var enemy = Actor(4 * Vector3.Normalize(Camera.main!.transform.right with { Y = 0 }), Tough);
        (enemy.giantScale, enemy.transform.localScale) = (scale, new Vector3(scale));
        // Scaling the body would also stretch the box upwards, so its height and middle are
        // divided by the scale. With 1.75, a height of 2 becomes 1.14 and is 2 again in the world,
        // while the width grows to 1.75.
        var box = enemy.Get<BoxCollider>()!;
        (box.size, box.center) = (box.size with { Y = box.size.Y / scale }, box.center with { Y = box.center.Y / scale });
        for (int i = 0; i < 80; i++)
        {
            RunFrames(1);
            Point(enemy.transform.position + new Vector3(0, height, 0)); // the camera follows the pointer
            // The button is down for two rounds only, which starts one burst. The rounds before
            // let the aim settle, and those after let the shots arrive.
            Input.Set(PointerButton.Left, i is 10 or 11);
        }
        // One shot of the burst may miss.
        Assert.InRange(enemy.getTotalDamage(), (shotsInBurst - 1) * gun.getDamage(), Tough);
    }

    [Fact]
    public void TheReticleTurnsRedWhenAShotHits()
    {
        var enemy = Actor(new(5, 0, 3));
        Enter();
        Point(enemy.transform.position + Vector3.UnitY);
        RunFrames(2);
        var reticle = Scenes.Find<Reticle>()!;
        // The colour is kept from before the click, when the pointer is already on the enemy, so
        // the change can't come from pointing alone.
        var calm = reticle.color;
        Click();
        PlayUntil(() => reticle.color != calm);
        Assert.True(enemy.hasTakenDamage());
    }

    [Theory]
    [InlineData(CharacterIds.CHARACTER_ASSAULT_RIFLE, 0.7f)]
    [InlineData(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 0.7f)]
    [InlineData(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 1.1f)]
    [InlineData(CharacterIds.CHARACTER_SHOTGUN_SHERIFF, 1.45f)]
    public void AnEnemyRightInFrontOfThePlayerIsHit(CharacterIds who, float distance)
    {
        Enter(who);
        // The body is half a metre wide, so at 0.7 its front is only 0.45 metres from the player's
        // middle.
        var biter = Actor(level.player!.transform.position + new Vector3(-distance, 0, 0), Tough,
            configure: static actor => actor.Get<BoxCollider>()!.size = new Vector3(0.5f, 2, 0.5f));
        for (int i = 0; i < 20; i++) // the camera moves as well
            Point(biter.transform.position + Vector3.UnitY);
        Click();
        RunSeconds(2 * weapon.fireBurstTime);
        // The full damage of a burst is shots times rays times damage per ray, and 60 percent of
        // it has to arrive even at this distance.
        Assert.InRange(biter.getTotalDamage(), 0.6f * shotsInBurst * weapon.raysPerBullet * gun.getDamage(), Tough);
    }

    [Fact]
    public void AClickWithinAFrameFiresOneBurst()
    {
        Enter();
        Input.Set(PointerButton.Left, true);
        // No frame runs between press and release, so the click would be lost if only the button's
        // current state were read.
        Input.Set(PointerButton.Left, false);
        Assert.Equal(shotsInBurst, CountShots(2 * weapon.fireBurstTime));
        Assert.Equal(1, magazine.GetConsequentShotNumber());
    }

    [Fact]
    public void TheFlamethrowerBurnsUntilTheTriggerIsReleasedAndStopsAtWalls()
    {
        Enter(CharacterIds.CHARACTER_FLAMETHROWER);
        RunFrames(1);
        List<ParticleEmitter> fire = [];
        // Collects the flame's emitters, whose particles Reach measures below.
        gun.getWeaponGameObject()!.Get<WeaponEffectHandler>()!.shootingEffect.GetAll(fire);
        float range = gun.getRange();
        Input.Set(PointerButton.Left, true);
        // The flame needs time to grow, so its length is checked only once it has nearly reached
        // the range.
        PlayUntil(() => Reach() > 0.9f * range);
        PlayUntil(() => // without a pause between two bursts
        {
            // This is checked while waiting for the third burst. If the flame paused between
            // bursts, its reach would fall below 0.7 of the range.
            Assert.InRange(Reach(), 0.7f * range, 1.05f * range);
            return trigger.GetClickCount() == 3;
        });

        var ahead = Headings.ToDirection(level.player!.transform.heading);
        _ = new SceneObject("Wall", wall =>
        {
            // The wall's middle is 3 metres ahead, so a flame that stays below 3 doesn't pass it.
            wall.transform.position = ahead * 3;
            wall.Add<BoxCollider>(box => (box.center, box.size) = (new Vector3(0, 1, 0), new Vector3(1, 2, 1)));
        });
        PlayUntil(() => Reach() < 3);
        Assert.True(gun.LoopedWeaponLoopAudioSource!.isPlaying);

        Input.Set(PointerButton.Left, false);
        PlayUntil(() => !gun.isStreaming);
        // A reach of zero means that no particle is left in the air, and the looped sound has to
        // end with the fire.
        Assert.Equal((0, false), (Reach(), gun.LoopedWeaponLoopAudioSource.isPlaying));

        float Reach()
        {
            // Stays zero when there are no particles.
            float farthest = 0;
            foreach (var emitter in fire)
            {
                foreach (var particle in emitter.particles)
                    farthest = MathF.Max(farthest, Vector3.Distance(particle.position, gun.bulletSpawn!.position));
            }
            return farthest;
        }
    }

    /// <summary>Ember's fire is wider than a soldier, and starts beside him or, if somebody touches him, behind him.</summary>
    [Theory]
    [InlineData(0, -1.9f)]
    [InlineData(1.9f, 0)]
    public void AWallBesideOrBehindThePlayerDoesNotStopHisFireButOneAheadDoes(float wallX, float wallZ)
    {
        Enter(CharacterIds.CHARACTER_FLAMETHROWER);
        // The wall is 3 metres wide and centred 1.9 away, so its face is 0.4 metres from the
        // player's middle, within the width of the fire.
        AddWall(new(wallX, 1, wallZ), 3);
        HealthHandler touching = Actor(new(0, 0, 0.8f), Tough), behindWall = Actor(new(0, 0, 4.7f), Tough);
        // This wall fills the space from 1.4 to 4.0 metres. The first enemy ends at 1.3, in front
        // of it, and the second begins at 4.2, behind it.
        AddWall(new(0, 1, 2.7f), 2.6f);
        Input.Set(PointerButton.Left, true);
        for (int i = 0; i < 90; i++)
            Point(new(0, 1, 0.8f));
        Assert.Equal((true, false), (touching.hasTakenDamage(), behindWall.hasTakenDamage()));

        static void AddWall(Vector3 center, float width) =>
            _ = new SceneObject("Wall", wall => wall.Add<BoxCollider>(box => (box.center, box.size) = (center, new(width, 2, width))));
    }

    [Theory]
    [InlineData(ControlsType.CONTROLS_STICK_ATTACK_BUTTON)]
    [InlineData(ControlsType.CONTROLS_STICK_AUTO_ATTACK)]
    public void TheMachineGunWarmsUpFirst(ControlsType controls)
    {
        game.setControlsType(controls);
        var enemy = Actor(new(0, 0, 5), Tough);
        Enter(CharacterIds.CHARACTER_MACHINE_GUN);
        float begin = Time.now;
        // With automatic attack the button stays up, and the enemy in front of him is what starts
        // the fire.
        Input.Set(PointerButton.Left, controls == ControlsType.CONTROLS_STICK_ATTACK_BUTTON);
        PlayUntil(static () => Shots().Count > 0);
        float warmUp = game.loadout.ValueOf(weapon.warmUpUpgrade!);
        // Shots may not come before the warm-up is nearly over, but turning and raising the gun
        // may add to it.
        Assert.InRange(Time.now - begin, 0.9f * warmUp, 2 * warmUp);
    }

    [Fact]
    public void AutomaticFireCostsAmmunitionForEachShot()
    {
        Actor(new(0, 0, 5), Tough);
        game.setControlsType(ControlsType.CONTROLS_STICK_AUTO_ATTACK);
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        PlayUntil(static () => trigger.GetClickCount() == 3);
        // Three bursts of this launcher cost three rounds, so automatic fire pays the same price
        // as a pulled trigger.
        Assert.Equal(weapon.initialAmmo - 3, magazine.GetTotalAmmoSegments());
    }

    /// <summary>Each burst would interrupt the reload, so that the gun fires less.</summary>
    [Fact]
    public void AutomaticFireWaitsForAFullMagazineAfterAnEmptyOne()
    {
        Actor(new(0, 0, 5), Tough);
        game.setControlsType(ControlsType.CONTROLS_STICK_AUTO_ATTACK);
        Enter(CharacterIds.CHARACTER_GRENADE_LAUNCHER);
        PlayUntil(() => magazine.IsMagEmpty);
        // The count is taken when the magazine has just run empty, so the next burst is the first
        // one after the reload.
        int bursts = trigger.GetClickCount();
        PlayUntil(() => trigger.GetClickCount() > bursts);
        // The number restarts with a new magazine, so 1 shows that he waited for the reload
        // instead of firing in between.
        Assert.Equal(1, magazine.GetConsequentShotNumber());
    }
}
