/*
 * Plays one attack per activation: activate puts the object into its owner's hand, Hold takes
 * control from the player, and Perform times the strikes and finally switches the object off.
 * OnDisable is the common way out, whether Perform has finished or something else has disabled the
 * object. The flags _isPlaying and _isHeld make sure that only what was taken is given back, and
 * only once.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A special melee attack. The player holds another weapon, can't be hurt and can't do anything else until it is over. Templates
/// created before him do the damage.
/// </summary>
public sealed class MaleeSkill : Activatable
{
    private const string Id = "MaleeSkill", SwingLayer = "FullBodyAnims", HandPivotName = "Weapon";

    /// <summary>The weapon whose swing is played, and the number of that swing.</summary>
    private const int SwungAs = (int)WeaponIds.BASEBALL_BAT, SwingNumber = 0;

    private static readonly Vector3[] InHand = [Vector3.Zero];
    private static readonly int WeaponType = Animator.Hash("WeaponType"), MeleeAttackRoll = Animator.Hash("MeleeAttackRoll"),
        ChangeWeapon = Animator.Hash("ChangeWeapon");

    public string AttackAnimationTriggerName = "";

    public float AnimationLengthSeconds = 2, SpawnEndPrefabAfterSeconds = 1;

    /// <summary>The template that does the damage, and its distance ahead of the player in metres.</summary>
    public Template? PrefabSpawnedOnEnd;
    public float PrefabSpawnedOnEndFrontOffset = 1;

    /// <summary>Creates the templates on the ground instead of at the weapon.</summary>
    public bool strikesGround;

    // Another template at the start, templates that move with the weapon, and the weapon's place in the hand
    [ExternalOnly] public Template? PrefabSpawnedOnBegin;
    [SetOutside] public float PrefabSpawnedOnBeginFrontOffset = 1;
    [ExternalOnly] public float BeginPrefabSpawnDelay;
    [ExternalOnly] public bool ShouldParentBeginPrefab, ShouldParentEndPrefab;
    public Vector3 WeaponRotation;
    [ExternalOnly] public Vector3 WeaponOffset;
    [SetOutside] public float WeaponScale = 1;

    private readonly List<SceneObject> _worn = [];
    private SceneObject _player = null!;
    /// <summary>
    /// Kept from the start of the hold to its end, so that the very object that was hidden is shown
    /// again.
    /// </summary>
    private SceneObject? _ownWeapon;
    private int _ownWeaponType;
    private bool _isHeld, _isPlaying;

    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition) => InHand;
    public override bool isBlockingOtherActivations() => true;
    public override void deactivate() { }

    public override void activate(float end)
    {
        AudioManager.Instance?.playSound(activatedSound);
        _player = owner;
        // Without such a pivot the object stays where it is, but the attack still runs.
        if (_player.transform.FindDeepChild(HandPivotName) is { } hand)
        {
            transform.SetParent(hand);
            transform.localPosition = WeaponOffset;
            transform.localScale = new Vector3(WeaponScale);
            transform.localRotation = Headings.ToRotation(WeaponRotation.X, WeaponRotation.Y, WeaponRotation.Z);
        }
        // Tells OnDisable that there is something to undo.
        _isPlaying = true;
        Hold(true);
        StartRoutine(Perform());
    }

    /// <summary>Frees the player, however the attack has ended.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        CancelCalls();
        // Worn templates hang on the weapon and would otherwise stay on it after the attack.
        _worn.ForEach(SceneObject.Destroy);
        _worn.Clear();
        // An object that is disabled without an attack must not clear isAnyItemActive, which other
        // gear may have set.
        if (!_isPlaying)
            return;
        _isPlaying = false;
        Hold(false);
        Fight.Instance?.gear.isAnyItemActive = false;
    }

    private void Hold(bool isHeld)
    {
        // Perform may already have let the player go when OnDisable asks again. The second call
        // ends here, so the animator isn't told to change weapons twice.
        if (_isHeld == isHeld || !_player.IsAlive())
            return;
        _isHeld = isHeld;
        _player.Get<HealthHandler>()?.SetGodMode(isHeld, Id);
        _player.Get<PlayerController>()?.SetFrozen(isHeld, Id);
        if (isHeld)
            _ownWeapon = WeaponSwitchHandler.IsMeleeWeaponEquiped() ? _player.Get<PlayerMeleeHandler>()?.GetWeaponGameObject()
                : _player.Get<PlayerShootingHandler>()?.getWeaponGameObject();
        if (_ownWeapon.IsAlive())
            _ownWeapon.SetActive(!isHeld);
        Fight.Instance?.gearLock.Set(isHeld, Id);
        if (_player.Get<Animator>() is { } animator)
            Swing(animator, isHeld);
    }

    private void Swing(Animator animator, bool isHeld)
    {
        // Must be read before the next step overwrites it, since the release restores the animator
        // from this value.
        if (isHeld)
            _ownWeaponType = animator.GetInt(WeaponType);
        animator.SetInt(WeaponType, isHeld ? SwungAs : _ownWeaponType);
        animator.SetInt(MeleeAttackRoll, SwingNumber);
        animator.SetLayerWeight(SwingLayer, isHeld ? 1 : 0);
        if (isHeld)
            animator.SetTrigger(AttackAnimationTriggerName);
        else
            animator.SetTrigger(ChangeWeapon);
    }

    private IEnumerator<Wait?> Perform()
    {
        float start = Time.now;
        // Runs beside the waits below. The player's heading is read when the delay is over, not
        // now, and disabling the object before then cancels the call.
        if (PrefabSpawnedOnBegin != null)
            CallLater(BeginPrefabSpawnDelay, () => Strike(PrefabSpawnedOnBegin, PrefabSpawnedOnBeginFrontOffset,
                Headings.ToRotation(_player.transform.heading), ShouldParentBeginPrefab));
        // The player may be free before the last strike or after it. With 2 seconds of animation
        // and a strike after 1, the strike comes first and OnDisable frees him at 2. With 1 and 2,
        // he is freed at 1 and the strike follows at 2.
        bool isFreeFirst = AnimationLengthSeconds < SpawnEndPrefabAfterSeconds;
        if (isFreeFirst)
        {
            // Each wait is what remains since the start, so a late frame doesn't delay the steps
            // after it.
            yield return Wait.Seconds(MathF.Max(0, AnimationLengthSeconds - (Time.now - start)));
            Hold(false);
        }
        yield return Wait.Seconds(MathF.Max(0, SpawnEndPrefabAfterSeconds - (Time.now - start)));
        // If he was freed first, he can be hurt again before this moment; a dead player no longer
        // strikes.
        if (!_player.Get<HealthHandler>()!.isDead())
            Strike(PrefabSpawnedOnEnd, PrefabSpawnedOnEndFrontOffset, Quaternion.Identity, ShouldParentEndPrefab);
        if (!isFreeFirst)
            yield return Wait.Seconds(MathF.Max(0, AnimationLengthSeconds - (Time.now - start)));
        // Leaves the hand before it is switched off, so that it doesn't stay a child of the
        // player. Switching off then runs OnDisable, which ends the hold.
        transform.SetParent(null);
        sceneObject.SetActive(false);
    }

    private void Strike(Template? effect, float ahead, Quaternion rotation, bool isWorn)
    {
        if (effect == null)
            return;
        // Worn templates start at the weapon even if strikesGround is set, because they are going
        // to move with it.
        var start = strikesGround && !isWorn ? _player.transform.position : transform.position;
        var struck = effect.Create(start + _player.transform.forward * ahead, rotation);
        if (isWorn)
        {
            struck.transform.SetParent(transform);
            _worn.Add(struck);
        }
        VirtualCameraShake.Shake(2.5f, 9, 0.3f);
    }
}
