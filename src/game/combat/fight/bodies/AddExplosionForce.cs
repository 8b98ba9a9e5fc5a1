namespace Grimsquad.Combat;

/// <summary>The remains of somebody who died. The fatal hit throws them, and they shrink and vanish after some time.</summary>
public sealed class AddExplosionForce : Component, IResetable
{
    public readonly record struct DefaultTransform(Vector3 DefaultPosition, Quaternion DefaultRotation, Vector3 DefaultScale);

    public float ScaleToZeroDelayTime = 3;
    public float ScaleToZeroAnimTime = 1;

    /// <summary>The body's pieces, which are direct children of this object.</summary>
    public SceneObject[] BodyParts = [];

    /// <summary>The pieces that are thrown.</summary>
    public Body[] bodyPartElements = [];

    private readonly List<DefaultTransform> DefaultPRS = [];
    private readonly List<IResetable> _resetables = [];

    private Hit _fatalHit = new(0);
    private float _since;
    private bool _isPushed;

    /// <summary>Sets the fatal hit. It applies until the end of the frame.</summary>
    public void SetFatalHitPower(Hit hit) => _fatalHit = hit;

    public void ResetFatalHitPower() => _fatalHit = new(0);

    /// <summary>The impulse of the fatal hit on each piece. The push of a usual shot has a length of 500, that of a blast 1000.</summary>
    public Vector3 GetPush()
    {
        var (push, weapon) = (_fatalHit.push, _fatalHit.weapon);
        if (weapon == WeaponIds.GRENADE_LAUNCHER)
            return 56 * (push / 1000 + new Vector3(0, 1.2f, 0));
        if (_fatalHit.source == "GRENADE")
            return 24 * (push / 1000 + new Vector3(0, 2, 0));
        float power = weapon == WeaponIds.NOT_SET ? 1 : WeaponConfig.getSpecs(weapon)?.FatalExplosionForce ?? 1;
        return 8 * power * (push / 500);
    }

    public void reset()
    {
        for (int i = 0; i < BodyParts.Length; i++)
        {
            var part = BodyParts[i];
            (part.transform.localPosition, part.transform.localRotation, part.transform.localScale) = DefaultPRS[i];
            part.SetActive(true);
            part.GetAll(_resetables);
            foreach (var component in _resetables)
                component.reset();
            _resetables.Clear();
        }
        transform.localScale = Vector3.One;
        ResetFatalHitPower();
    }

    protected override void Awake()
    {
        foreach (var part in BodyParts)
            DefaultPRS.Add(new(part.transform.localPosition, part.transform.localRotation, part.transform.localScale));
    }

    protected override void OnEnable() => (_since, _isPushed) = (0, false);

    protected override void LateUpdate()
    {
        if (!_isPushed)
            Push();
        float before = _since;
        _since += Time.delta;
        if (before < ScaleToZeroDelayTime)
            return;
        float left = 1 - MathF.Min(1, (_since - ScaleToZeroDelayTime) / ScaleToZeroAnimTime);
        for (int i = 0; i < BodyParts.Length; i++)
            BodyParts[i].transform.localScale = DefaultPRS[i].DefaultScale * left;
        if (left <= 0)
            sceneObject.SetActive(false);
    }

    private void Push()
    {
        _isPushed = true;
        var push = GetPush();
        if (push == Vector3.Zero)
            return;
        foreach (var piece in bodyPartElements)
        {
            if (piece.IsAlive())
                piece.AddImpulse(push);
        }
    }
}
