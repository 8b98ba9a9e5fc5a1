namespace Grimsquad.Combat;

/// <summary>An action that only counts while its condition holds.</summary>
public abstract class AIConditionalAction : AIAction
{
    public AICondition? condition;

    private bool initConditionFulfilled;

    /// <summary>Importance while the condition holds.</summary>
    protected abstract float evaluationValue { get; }

    public override float EvaluateAction() =>
        initConditionFulfilled && (condition is not { IsRuntimeCondition: true } || condition.IsConditionFulfilled()) ? evaluationValue : 0;

    protected override void InitAction()
    {
        if (condition != null)
        {
            condition.RootAiAction = this;
            condition.InitCondition();
        }
        initConditionFulfilled = condition?.IsInitConditionFulfilled() ?? true;
    }
}

public abstract class AICondition
{
    protected AIAction aiAction = null!;

    /// <summary>Whether it is checked each time. Otherwise one check, when the enemy is created, decides for good.</summary>
    public abstract bool IsRuntimeCondition { get; }

    public virtual AIAction RootAiAction { set => aiAction = value; }

    public virtual void InitCondition() { }

    public virtual bool IsInitConditionFulfilled() => IsRuntimeCondition || IsConditionFulfilled();

    public abstract bool IsConditionFulfilled();
}

/// <summary>Combines several conditions.</summary>
public sealed class AIConditionsGroup : AICondition
{
    public AICondition[] conditions = [];

    /// <summary>Whether all must hold; otherwise one is enough.</summary>
    [SetOutside] public bool mustFulfillAllConditions = true;

    public override bool IsRuntimeCondition => Array.Exists(conditions, static member => member.IsRuntimeCondition);

    public override AIAction RootAiAction
    {
        set
        {
            base.RootAiAction = value;
            foreach (var member in conditions)
                member.RootAiAction = value;
        }
    }

    public override void InitCondition()
    {
        foreach (var member in conditions)
            member.InitCondition();
    }

    public override bool IsInitConditionFulfilled() => Array.TrueForAll(conditions, static member => member.IsInitConditionFulfilled());

    public override bool IsConditionFulfilled()
    {
        bool isAnyAsked = false;
        foreach (var member in conditions)
        {
            if (!member.IsRuntimeCondition)
                continue;
            isAnyAsked = true;
            if (member.IsConditionFulfilled() != mustFulfillAllConditions)
                return !mustFulfillAllConditions;
        }
        return mustFulfillAllConditions || !isAnyAsked;
    }
}

/// <summary>Holds near the enemy's current destination.</summary>
public sealed class AIDistanceToTargetCondition : AICondition
{
    public float distanceToTarget;

    private Agent navMeshAgent = null!;

    public override bool IsRuntimeCondition => true;

    public override void InitCondition() => navMeshAgent = aiAction.Get<Agent>()!;

    public override bool IsConditionFulfilled() =>
        Vector3.DistanceSquared(aiAction.transform.position, navMeshAgent.destination) <= distanceToTarget * distanceToTarget;
}

/// <summary>Holds while the enemy's target runs.</summary>
public sealed class AITargetRunsCondition : AICondition
{
    private const float Running = 3;

    private AIAttackHandler? _attackHandler;

    public override bool IsRuntimeCondition => true;

    /// <summary>The chase forgets its target when a sprint takes over, but the attack handler keeps it.</summary>
    public override void InitCondition() => _attackHandler = aiAction.Get<AIAttackHandler>();

    public override bool IsConditionFulfilled() =>
        _attackHandler?.GetTarget()?.Get<Body>() is { } body && body.velocity.LengthSquared() > Running * Running;
}

/// <summary>Holds for a random share of the enemies, for as long as they exist.</summary>
public sealed class AIChanceCondition : AICondition
{
    public float share = 0.5f;

    public override bool IsRuntimeCondition => false;

    public override bool IsConditionFulfilled() => Chance.value < share;
}
