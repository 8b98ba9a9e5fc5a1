/*
 * Checks that the figures built by Cast have animations which raise the right events in the right
 * order, and that their bodies keep to a size and a pose. Make builds a figure and puts a Listener
 * on the same object. A test then sets animator parameters, lets the world run for some seconds
 * and compares the listener's list with the expected sequence. Time passes just through
 * RunSeconds, so the durations are part of what is tested.
 */
using Grimsquad.Content;

namespace Grimsquad.Tests.Content;

public sealed class CastTests : WorldFixture
{
    private sealed class Listener : Component
    {
        /// <summary>
        /// Grows until a test clears it, so events of an earlier attack would otherwise count for
        /// the next one.
        /// </summary>
        public readonly List<string> heard = [];

        public void AttackStartEvent() => heard.Add("hit");
        public void AttackEndEvent() => heard.Add("end");
        public void SpawnLeftBullet() => heard.Add("left");
        public void SpawnRightBullet() => heard.Add("right");
        public void AnimationEvent(string text) => heard.Add(text);

        /// <summary>
        /// Besides noting the event, this sets the trigger for the second part of the pickup. It
        /// needs an Animator on the listener's own object.
        /// </summary>
        public void WeaponUnequippedEvent()
        {
            heard.Add("slung");
            Get<Animator>()!.SetTrigger("HelicopterPickupPartTwo");
        }
    }

    public static TheoryData<EnemyIds> enemies => [.. Enum.GetValues<EnemyIds>().Where(id => id != EnemyIds.ENEMY_NONE)];

    /// <summary>Attackers stand still until their animation ends the attack.</summary>
    [Theory]
    [MemberData(nameof(enemies))]
    public void EachEnemyRisesAndEndsEveryAttackThatItStarts(EnemyIds id)
    {
        var (animator, listener) = Make(enemy => Cast.Enemy(enemy, id, 5));
        Assert.Equal("spawn", animator.currentState);
        RunSeconds(2.5f);
        Assert.Equal("move", animator.currentState);
        foreach (string attack in new[] { "Attack", "DoubleAttack", "AttackWhileRunning" })
        {
            listener.heard.Clear();
            animator.SetTrigger(attack);
            RunSeconds(2);
            // The lists must match exactly, so a missing or doubled event fails, as does an end
            // that comes before the hit.
            Assert.Equal(attack == "DoubleAttack" ? ["hit", "hit", "end"] : ["hit", "end"], listener.heard);
            Assert.Equal("move", animator.currentState);
        }

        listener.heard.Clear();
        animator.SetTrigger("Attack");
        // The stun comes 0.1 seconds into the attack, before its hit. The end must still be
        // reported though the blow never lands, because an attacker waits for it.
        RunSeconds(0.1f);
        animator.SetBool("Stunned", true);
        animator.SetTrigger("StartStunned");
        RunSeconds(0.1f);
        Assert.Equal(["end"], listener.heard);
    }

    [Fact]
    public void NoFigureHasTooManyFacesForACrowd()
    {
        // Unlike the theory above, this loop also takes in ENEMY_NONE, so that value must give a
        // figure too.
        foreach (var id in Enum.GetValues<EnemyIds>())
            Assert.InRange(Faces(body => Cast.Enemy(body, id)), 300, 800);
        foreach (var id in Enum.GetValues<CharacterIds>())
            Assert.InRange(Faces(body => Cast.Soldier(body, id, isLeader: true)), 600, 1100);
    }

    [Fact]
    public void ATurretFiresLeftThenRightInEachAttack()
    {
        var (_, listener) = Make(turret => Cast.Turret(turret));
        // The turret's animator is looked up among the children, so the one that Make returns is
        // ignored.
        var animator = listener.sceneObject.GetInChildren<Animator>()!;
        animator.SetTrigger("Attack");
        RunSeconds(0.1f);
        // The second trigger comes while the first attack has just begun. Four shots are expected,
        // so it must be neither lost nor cut the first attack short.
        animator.SetTrigger("Attack");
        RunSeconds(1);
        Assert.Equal(["left", "right", "left", "right"], listener.heard);
    }

    [Fact]
    public void ASoldierSlingsTheWeaponAndTheHelicopterLeavesOnce()
    {
        var (soldier, slinging) = Make(body => Cast.Soldier(body, CharacterIds.CHARACTER_SANTA, isLeader: true));
        // Nothing sets a trigger on the helicopter: its event has to come from the animation that
        // it starts with.
        var (_, leaving) = Make(helicopter => Cast.Helicopter(helicopter));
        soldier.SetTrigger("HelicopterPickup");
        RunSeconds(10);
        Assert.Equal(["slung"], slinging.heard);
        Assert.Equal(["MOVEHELIAWAY"], leaving.heard);
    }

    [Fact]
    public void TheWeaponStaysInBothHandsWhileItIsAimed()
    {
        foreach (var id in new[] { WeaponIds.ASSAULT_RIFLE, WeaponIds.MACHINE_GUN, WeaponIds.FIREWORKS_GUN })
        {
            var (animator, _) = Make(body => Cast.Soldier(body, CharacterIds.CHARACTER_ASSAULT_RIFLE, isLeader: true));
            var soldier = animator.sceneObject;
            var weapon = Cast.Arm(soldier, id);
            // The animator tells weapons apart by the number of their enum value, so renumbering
            // WeaponIds affects the poses.
            animator.SetInt("WeaponType", (int)id);
            animator.SetBool("IsShooting", true);
            RunSeconds(1);
            // It points where the soldier looks, and the left hand is at it.
            Assert.True(Vector3.Dot(weapon.transform.forward, soldier.transform.forward) > 0.99f,
                $"{id} points along {weapon.transform.forward}");
            var figure = soldier.Get<Figure>()!;
            // The hand is a point 0.33 down the forearm. In the weapon's own space it must lie
            // within 0.1 of the middle line and at most 0.6 ahead of the origin.
            var hand = Vector3.Transform(new Vector3(0, -0.33f, 0), figure.model.PlaceLimb(figure.pose, Bones.LeftForearm));
            var held = weapon.transform.ToLocal(hand);
            Assert.True(MathF.Abs(held.X) < 0.1f && held.Z is > 0 and < 0.6f, $"the left hand is at {held} of {id}");
        }
    }

    /// <summary>
    /// Three indices make one triangle.
    /// </summary>
    private static int Faces(Action<SceneObject> dress) => new SceneObject("Body", dress).Get<Figure>()!.model.mesh.indices.Length / 3;

    private static (Animator animator, Listener listener) Make(Action<SceneObject> dress)
    {
        var body = new SceneObject("Body", made =>
        {
            dress(made);
            made.Add<Listener>();
        });
        return (body.Get<Animator>()!, body.Get<Listener>()!);
    }
}
