/*
 * Two components that play a figure's animations in an endless round, so they can be looked at
 * without a fight. Each fetches its Animator in Start and then runs Perform as a routine, which
 * sets animator values and waits between them. The soldier also swaps what it holds through Take,
 * while the enemy falls in every second round and rises again.
 */
using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Trials;

/// <summary>Makes a soldier show its movements: run, strafe and fire in all directions, reload, strike.</summary>
internal sealed class DrillSoldier : Component
{
    /// <summary>
    /// Must be set before Start, which takes it in hand. Perform reads it again in each round to
    /// choose the melee weapon and to return to this one.
    /// </summary>
    public WeaponIds weapon;

    private Animator _animator = null!;
    private SceneObject _held = null!;

    protected override void Start()
    {
        _animator = Get<Animator>()!;
        Take(weapon);
        StartRoutine(Perform());
    }

    /// <summary>
    /// Puts away what was held, if anything, and tells the animator the new type. The callers in
    /// Perform set the ChangeWeapon trigger only afterwards, so the type is already right when it
    /// fires.
    /// </summary>
    private void Take(WeaponIds id)
    {
        SceneObject.Destroy(_held);
        _held = Cast.Arm(sceneObject, id);
        _animator.SetInt("WeaponType", (int)id);
    }

    private IEnumerator<Wait?> Perform()
    {
        while (true)
        {
            Walk(1, 0);
            yield return Wait.Seconds(2.5f);
            _animator.SetBool("IsShooting", true);
            for (int i = 0; i < 8; i++)
            {
                var way = Headings.ToDirection(i * 45);
                // Half values make a slower step than the run before. Going backwards, the side is
                // turned round: X 0.71 and Z -0.71 give Forward -0.35 and Turn -0.35. The limit is
                // a little below 0 so that rounding in a purely sideways direction does not flip
                // it.
                Walk(way.Z / 2, way.Z < -0.01f ? -way.X / 2 : way.X / 2);
                yield return Wait.Seconds(0.8f);
            }
            Walk(0, 0);
            yield return Wait.Seconds(1.5f);
            _animator.SetBool("IsShooting", false);
            _animator.SetBool("isReloading", true);
            yield return Wait.Seconds(2);
            _animator.SetBool("isReloading", false);

            // Even weapon numbers get the sword, odd ones the bat, so a soldier has the same one
            // in each round.
            Take((int)weapon % 2 == 0 ? WeaponIds.SCRAP_SWORD : WeaponIds.BASEBALL_BAT);
            _animator.SetTrigger("ChangeWeapon");
            for (int roll = 0; roll < 3; roll++)
            {
                yield return Wait.Seconds(1);
                // The roll picks the strike and must be set before the trigger that starts it.
                _animator.SetInt("MeleeAttackRoll", roll);
                _animator.SetTrigger("Fire");
            }
            yield return Wait.Seconds(1.5f);
            Take(weapon);
            _animator.SetTrigger("ChangeWeapon");
        }
    }

    private void Walk(float ahead, float aside)
    {
        _animator.SetFloat("Forward", ahead);
        _animator.SetFloat("Turn", aside);
    }
}

/// <summary>Makes an enemy rise, walk, attack and fall.</summary>
internal sealed class DrillEnemy : Component
{
    private static readonly string[] Acts = ["Attack", "DoubleAttack", "AttackWhileRunning", "Spit", "GotHit"];

    public float movementSpeed = 1;

    protected override void Start()
    {
        Get<Animator>()!.SetFloat("MovementSpeed", movementSpeed);
        StartRoutine(Perform(Get<Animator>()!));
    }

    private IEnumerator<Wait?> Perform(Animator animator)
    {
        for (int round = 0; ; round++)
        {
            animator.SetFloat("Forward", 1);
            yield return Wait.Seconds(6);
            // Forward is still 1 here, so the act begins while walking. The acts repeat after five
            // rounds.
            animator.SetTrigger(Acts[round % Acts.Length]);
            yield return Wait.Seconds(2);
            animator.SetFloat("Forward", 0);
            yield return Wait.Seconds(2);
            // Even rounds end here, and the loop still counts on. As the number of acts is odd,
            // each act comes before a fall once in ten rounds.
            if (round % 2 == 0)
                continue;
            // The direction changes with the round: 77 in round 1, 231 in round 3.
            Corpse.Fall(animator, Headings.ToDirection(round * 77));
            yield return Wait.Seconds(3);
            animator.Play("spawn");
        }
    }
}
