namespace Grimsquad.Combat;

/// <summary>
/// Warns players of a fast enemy that is after them. Once in its life, as it comes into the picture, it cries and wears the sign of a
/// chase. Of a pack only one does.
/// </summary>
public sealed class Warcry : Component
{
    private const float SignSeconds = 1.5f, Gap = 1.5f;

    public AudioSource? voice;

    private ChaseAIAction? _chase;
    private bool _hasCried;

    protected override void Awake()
    {
        _chase = Get<ChaseAIAction>();
        _chase?.PlayerInRangeSetAction += OnChase;
    }

    protected override void OnEnable() => _hasCried = false;

    protected override void OnDestroy() => _chase?.PlayerInRangeSetAction -= OnChase;

    private void OnChase(bool isChasing)
    {
        if (_hasCried || !isChasing || Fight.leader is not { } player || _chase!.GetTarget() != player
            || !PictureEdge.Encloses(player.transform.position, transform.position))
            return;
        _hasCried = true;
        if (Time.now < Fight.throng.nextCry)
            return;
        Fight.throng.nextCry = Time.now + Gap;
        Get<AIStatusDisplayer>()?.SetStatus(AIStatus.CHASE, SignSeconds);
        voice?.Play();
    }
}
