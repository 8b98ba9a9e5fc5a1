/*
 * Keeps only the latest noise until the enemy arrives there, then hands over to WanderingAIAction,
 * which ranks itself lower while a noise is pending.
 */
namespace Grimsquad.Combat;

/// <summary>Walks to the source of a noise and is on guard there.</summary>
public sealed class ListenAIAction : AIAction
{
    /// <summary>
    /// Below 1, so that WanderingAIAction shows its field of view on arrival instead of acting as
    /// if certain.
    /// </summary>
    private const float Suspicion = 0.95f;

    private Vector3? _soundSourcePosition;
    private WanderingAIAction? _wanderingAIAction;

    public void SetSoundSourcePosition(Vector3 position) => _soundSourcePosition = position;

    public bool HasHeardSound() => _soundSourcePosition != null;

    public override float EvaluateAction() => HasHeardSound() ? Importance.Noise : 0;

    public override void ExecuteAction()
    {
        if (_soundSourcePosition is not { } source)
            return;
        _aiController.SetDestination(source);
        if (!_aiController.HasReachedDestination())
            return;
        _wanderingAIAction?.SetAttention(Suspicion);
        // Drops the importance from 0.3 to 0, so that wandering can take over.
        _soundSourcePosition = null;
    }

    protected override void InitAction() => _wanderingAIAction = Get<WanderingAIAction>();

    protected override void OnEnable() => _soundSourcePosition = null;
}
