/*
 * Each frame, Update steps ObjectToMove towards targetList[pos] and moves pos on by one on
 * arrival. When pos runs past either end, the direction flips and Rest starts, whose Idle flag
 * holds Update back until the pause is over.
 */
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

    /// <summary>
    /// The figure heads for the second place first, so the list needs at least two.
    /// </summary>
    private int pos = 1;
    private bool moveBack, Idle;

    protected override void Update()
    {
        if (Idle)
            return;
        var (body, goal) = (ObjectToMove.transform, targetList[pos].position);
        var way = goal - body.position;
        float step = speed * Time.delta;
        body.LookAt(goal);
        if (way.Length() > step)
        {
            body.position += Vector3.Normalize(way) * step;
            return;
        }
        body.position = goal;
        pos += moveBack ? -1 : 1;
        if (pos >= 0 && pos < targetList.Count)
            return;
        // With three places, pos goes from 2 to 3 and back to 2, where the figure already stands.
        // The first frame after the rest therefore arrives at once and makes pos 1.
        pos = Math.Clamp(pos, 0, targetList.Count - 1);
        moveBack = !moveBack;
        StartRoutine(Rest());
    }

    private IEnumerator<Wait?> Rest()
    {
        Idle = true;
        ObjectToMove.Get<Animator>()?.Play(IdleAnim, blend: 0.3f);
        yield return Wait.Seconds(IdleTime);
        Idle = false;
        ObjectToMove.Get<Animator>()?.Play(walkAnim, blend: 0.3f);
    }
}
