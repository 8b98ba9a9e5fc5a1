namespace Grimsquad.Combat;

/// <summary>How the player's body moves with a swing.</summary>
public sealed partial class PlayerMeleeHandler
{
    private const float BlendSeconds = 0.1f;

    private const string SwingLayer = "FullBodyAnims";

    /// <summary>Metres from the enemy at which a lunge ends.</summary>
    private const float Distance = 0.5f;

    /// <summary>Longest lunge, as a share of the distance that the player runs during a swing.</summary>
    private const float LungeShare = 0.5f;

    /// <summary>
    /// Metres from which he lunges at a dazed giant, and the longest such lunge. Otherwise the daze would end before he arrives.
    /// </summary>
    private const float GiantSight = 7, GiantLunge = 3;

    /// <summary>Radius of the largest enemy in metres.</summary>
    private const float WidestBody = 2;

    /// <summary>He turns to an enemy this near who isn't in reach yet, if he leaves the aim to the blade.</summary>
    private const float TurnDistance = 8;

    private TapToMove? _movementHandler;
    private ThirdPersonCharacter? _thirdPersonCharacter;
    private float _meleeAnimatorLayerWeight;
    private bool _meleeAnimatorLayerEnabled;

    /// <summary>The enemy to whom he turns for a blow: a dazed giant, or one beside him because nobody in reach is in front.</summary>
    private SceneObject? _beside;

    public override bool isHoldingFeet => _meleeAnimatorLayerEnabled;

    /// <summary>
    /// Carries the player a step in the direction that he presses, so that blows slow him down but never hold him. If he presses none, he
    /// steps up to the enemy ahead, but not into a brawl. At a dazed giant he lunges in both cases.
    /// </summary>
    private void Lunge()
    {
        if (_thirdPersonCharacter == null)
            return;
        float longest = LungeShare * _thirdPersonCharacter.MovementSpeed * _specs!.firerate;
        var wish = _movementHandler?.wish ?? Vector3.Zero;
        if (FindDazedGiant() is { } giant)
            StepUpTo(giant, GiantLunge);
        else if (wish != Vector3.Zero)
            _thirdPersonCharacter.Push(wish * (longest / ThirdPersonCharacter.PushSeconds));
        else if (!Fight.throng.isBrawl && (_beside ?? getTarget() ?? _ahead) is { } target)
            StepUpTo(target, longest);
    }

    /// <summary>
    /// The enemy to whom he turns for a blow that begins now. Those in front whom it can't reach don't count, unless he lunges at them.
    /// </summary>
    private SceneObject? FindBeside()
    {
        if (FindDazedGiant() is { } giant)
            return giant;
        float sure = reach, lunge = Fight.throng.isBrawl ? 0 : _specs!.range * (MarkReach - 1);
        using var near = Nearby.Find(transform.position, sure + MathF.Max(lunge, WidestBody), HealthType.TYPE_HOSTILE);
        foreach (var info in near)
        {
            var way = (info.obj.transform.position - transform.position) with { Y = 0 };
            if (way.Length() < sure + MathF.Max(lunge, info.colliderRadius)
                && MathF.Abs(Headings.Between(aimedHeading, Headings.Of(way))) <= _specs!.meleeAttackAngle / 2)
                return null;
        }
        return FindTarget(HealthType.TYPE_HOSTILE, GetIsAutoAim() ? TurnDistance : _specs!.range);
    }

    private void FaceBeside()
    {
        if (_beside.IsAlive() && (_beside.transform.position - transform.position) with { Y = 0 } is var way && way != Vector3.Zero)
            transform.forward = way;
    }

    /// <summary>Keeps him turned to an enemy beside him until the blow is over, although he aims elsewhere.</summary>
    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (isFiring())
            FaceBeside();
        else
            _beside = null;
    }

    /// <summary>Where the player aims, also while a blow beside him turns him elsewhere.</summary>
    private float aimedHeading => _thirdPersonCharacter is { isAiming: true } body
        ? Headings.Of(body.aimPoint - transform.position) : transform.heading;

    /// <summary>The dazed giant at whom he lunges, unless he presses away from it, or aims at something behind him.</summary>
    private SceneObject? FindDazedGiant()
    {
        var wish = _movementHandler?.wish ?? Vector3.Zero;
        var aim = _thirdPersonCharacter is { isAiming: true } ? Headings.ToDirection(aimedHeading) : Vector3.Zero;
        using var near = Nearby.Find(transform.position, GiantSight, HealthType.TYPE_HOSTILE);
        foreach (var info in near)
        {
            var way = info.obj.transform.position - transform.position;
            if (info.healthHandler!.isDazedGiant && Vector3.Dot(wish, way) >= 0 && Vector3.Dot(aim, way) >= 0
                && LevelInfo.Instance!.IsInSight(transform.position, info.obj.transform.position))
                return info.obj;
        }
        return null;
    }

    private void StepUpTo(SceneObject target, float longest)
    {
        var way = (target.transform.position - transform.position) with { Y = 0 };
        float gap = way.Length() - _selfColliderRadius - WeaponTarget.RadiusOf(target.Get<Collider>()) - Distance;
        if (gap <= 0)
            return;
        var step = UnitVector.Of(way) * MathF.Min(gap, longest);
        if (!LosesGround(transform.position, transform.position + step))
            _thirdPersonCharacter!.Push(step / ThirdPersonCharacter.PushSeconds);
    }

    /// <summary>Whether a lunge would take the player out of an area that he has to hold.</summary>
    private static bool LosesGround(Vector3 from, Vector3 to)
    {
        foreach (var isHeld in Fight.Instance?.briefing.heldGrounds ?? [])
        {
            if (isHeld(from) && !isHeld(to))
                return true;
        }
        return false;
    }

    /// <summary>Blends in the animation of the swing, and holds the player in place until it is over.</summary>
    private void BlendIn()
    {
        if (isFiring() && !_meleeAnimatorLayerEnabled)
        {
            _meleeAnimatorLayerWeight = 0;
            _meleeAnimatorLayerEnabled = true;
            _movementHandler?.setTarget(null);
            _thirdPersonCharacter?.Stop();
        }
        if (!_meleeAnimatorLayerEnabled)
            return;
        float step = Time.delta / BlendSeconds;
        _meleeAnimatorLayerWeight = _playerHealthHandler?.isDead() == true ? 0
            : Math.Clamp(_meleeAnimatorLayerWeight + (isFiring() ? step : -step), 0, 1);
        _animator?.SetLayerWeight(SwingLayer, _meleeAnimatorLayerWeight);
        if (_meleeAnimatorLayerWeight <= 0)
            EndBlend();
    }

    private void EndBlend()
    {
        _meleeAnimatorLayerWeight = 0;
        _meleeAnimatorLayerEnabled = false;
        _animator?.SetLayerWeight(SwingLayer, 0);
    }
}
