using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>
/// A blow of its own kind: for its length the player holds another weapon, can neither be hurt nor do anything else, and what he
/// strikes with it comes out of the ground before him.
/// </summary>
public sealed class MaleeSkill : Activatable
{
    private const string Id = "MaleeSkill", SwingLayer = "FullBodyAnims";

    private static readonly Vector3[] InHand = [Vector3.Zero];
    private static readonly int WeaponType = Animator.Hash("WeaponType"), MeleeAttackRoll = Animator.Hash("MeleeAttackRoll"), ChangeWeapon = Animator.Hash("ChangeWeapon");

    public string HandPivotName = "Weapon";
    public string AttackAnimationTriggerName = "";

    /// <summary>As which weapon he swings it, and in which of the ways.</summary>
    public WeaponIds swingsLike = WeaponIds.BASEBALL_BAT;
    public int swing;
    public float AnimationLengthSeconds = 2, SpawnEndPrefabAfterSeconds = 1, BeginPrefabSpawnDelay;
    public Vector3 WeaponRotation, WeaponOffset;
    public float WeaponScale = 1;

    /// <summary>These do the harm, so far ahead of him.</summary>
    public Template? PrefabSpawnedOnBegin, PrefabSpawnedOnEnd;
    public float PrefabSpawnedOnBeginFrontOffset = 1, PrefabSpawnedOnEndFrontOffset = 1;

    /// <summary>It stays on the weapon, and goes with it.</summary>
    public bool ShouldParentBeginPrefab, ShouldParentEndPrefab;

    /// <summary>They come out of the ground, not from the weapon.</summary>
    public bool strikesGround;

    private readonly List<SceneObject> _worn = [];
    private SceneObject _player = null!;
    private SceneObject? _ownWeapon;
    private int _ownWeaponType;
    private bool _isHeld, _isPlaying;

    public override Vector3[] getSpawnPosition(Vector3 spawnPosition, Vector3 manualTargetPosition) => InHand;
    public override bool isBlockingOtherActivations() => true;
    public override void deactivate() { }

    public override void activate(float end)
    {
        AudioManager.Instance?.playSound(activatedSound);
        _player = Fight.Instance!.player!;
        if (_player.transform.FindDeepChild(HandPivotName) is { } hand)
        {
            transform.SetParent(hand);
            (transform.localPosition, transform.localScale) = (WeaponOffset, new Vector3(WeaponScale));
            transform.localRotation = Headings.ToRotation(WeaponRotation.X, WeaponRotation.Y, WeaponRotation.Z);
        }
        _isPlaying = true;
        Hold(true);
        StartRoutine(Perform());
    }

    /// <summary>However it ends, he gets his hands back.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        CancelCalls();
        _worn.ForEach(SceneObject.Destroy);
        _worn.Clear();
        if (!_isPlaying)
            return;
        _isPlaying = false;
        Hold(false);
        SkillSlot.isAnyItemActive = false;
    }

    private void Hold(bool isHeld)
    {
        if (_isHeld == isHeld || !_player.IsAlive())
            return;
        _isHeld = isHeld;
        _player.Get<HealthHandler>()?.SetGodMode(isHeld, Id);
        _player.Get<PlayerController>()?.SetFrozen(isHeld, Id);
        if (isHeld)
            _ownWeapon = WeaponSwitchHandler.IsMeleeWeaponEquiped() ? _player.Get<PlayerMeleeHandler>()?.GetWeaponGameObject() : _player.Get<PlayerShootingHandler>()?.getWeaponGameObject();
        if (_ownWeapon.IsAlive())
            _ownWeapon.SetActive(!isHeld);
        Fight.Instance?.SetAllSkillsInteractable(!isHeld);
        if (_player.Get<Animator>() is { } animator)
            Swing(animator, isHeld);
    }

    private void Swing(Animator animator, bool isHeld)
    {
        if (isHeld)
            _ownWeaponType = animator.GetInt(WeaponType);
        animator.SetInt(WeaponType, isHeld ? (int)swingsLike : _ownWeaponType);
        animator.SetInt(MeleeAttackRoll, swing);
        animator.SetLayerWeight(SwingLayer, isHeld ? 1 : 0);
        if (isHeld)
            animator.SetTrigger(AttackAnimationTriggerName);
        else
            animator.SetTrigger(ChangeWeapon);
    }

    private IEnumerator<Wait?> Perform()
    {
        float start = Time.now;
        if (PrefabSpawnedOnBegin != null)
            CallLater(BeginPrefabSpawnDelay, () => Strike(PrefabSpawnedOnBegin, PrefabSpawnedOnBeginFrontOffset, Headings.ToRotation(_player.transform.heading), ShouldParentBeginPrefab));
        bool isFreeFirst = AnimationLengthSeconds < SpawnEndPrefabAfterSeconds;
        if (isFreeFirst)
        {
            yield return Wait.Seconds(MathF.Max(0, AnimationLengthSeconds - (Time.now - start)));
            Hold(false);
        }
        yield return Wait.Seconds(MathF.Max(0, SpawnEndPrefabAfterSeconds - (Time.now - start)));
        if (!_player.Get<HealthHandler>()!.isDead())
            Strike(PrefabSpawnedOnEnd, PrefabSpawnedOnEndFrontOffset, Quaternion.Identity, ShouldParentEndPrefab);
        if (!isFreeFirst)
            yield return Wait.Seconds(MathF.Max(0, AnimationLengthSeconds - (Time.now - start)));
        transform.SetParent(null);
        sceneObject.SetActive(false);
    }

    private void Strike(Template? effect, float ahead, Quaternion rotation, bool isWorn)
    {
        if (effect == null)
            return;
        var struck = effect.Create((strikesGround && !isWorn ? _player.transform.position : transform.position) + _player.transform.forward * ahead, rotation);
        if (isWorn)
        {
            struck.transform.SetParent(transform);
            _worn.Add(struck);
        }
        Fight.Instance?.SetCameraShake(2.5f, 9, 0.3f, true);
    }
}
