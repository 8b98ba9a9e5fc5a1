namespace Grimsquad.Presentation;

/// <summary>Makes a figure walk to and fro along a row of places, with a rest at each end.</summary>
public sealed class UI3DAnimationHelper : Component
{
    public SceneObject ObjectToMove = null!;
    public float speed;
    public List<Transform> targetList = [];

    /// <summary>States of the figure's animator.</summary>
    public string IdleAnim = "", walkAnim = "";
    public float IdleTime = 2;

    private int _pos = 1;
    private bool _moveBack, _idle;

    protected override void Update()
    {
        if (_idle)
            return;
        var (body, goal) = (ObjectToMove.transform, targetList[_pos].position);
        var way = goal - body.position;
        float step = speed * Time.delta;
        body.LookAt(goal);
        if (way.Length() > step)
        {
            body.position += Vector3.Normalize(way) * step;
            return;
        }
        body.position = goal;
        _pos += _moveBack ? -1 : 1;
        if (_pos >= 0 && _pos < targetList.Count)
            return;
        _pos = Math.Clamp(_pos, 0, targetList.Count - 1);
        _moveBack = !_moveBack;
        StartRoutine(Rest());
    }

    private IEnumerator<Wait?> Rest()
    {
        _idle = true;
        ObjectToMove.Get<Animator>()?.Play(IdleAnim, blend: 0.3f);
        yield return Wait.Seconds(IdleTime);
        _idle = false;
        ObjectToMove.Get<Animator>()?.Play(walkAnim, blend: 0.3f);
    }
}
