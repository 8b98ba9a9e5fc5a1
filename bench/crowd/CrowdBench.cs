/*
 * Animates 500 figures and times whole world frames while their parameters change. The changes are
 * spread over 60 frames, so that each frame has a similar share of them instead of one frame
 * having all.
 */
using Grimsquad.Content;

namespace Grimsquad.Bench;

/// <summary>Measures the animation of a horde of all kinds: half of it walks, and every tenth figure is hit or attacks.</summary>
internal static class CrowdBench
{
    private const int Figures = 500;

    public static void Run(string[] args)
    {
        // Leaves out the enum's highest value.
        var kinds = Enum.GetValues<Core.EnemyIds>()[..^1];
        var animators = new Animator[Figures];
        for (int i = 0; i < Figures; i++)
        {
            // A lambda captures the loop's variable itself, so it gets a copy that no longer
            // changes.
            int individual = i;
            new SceneObject("Enemy", enemy => animators[individual] = Cast.Enemy(enemy, kinds[individual % kinds.Length], individual));
        }
        int attack = Animator.Hash("Attack"), hit = Animator.Hash("GotHit"), forward = Animator.Hash("Forward"), frame = 0;
        var (median, p99, bytes) = Measure.Time(4000, () =>
        {
            frame++;
            // Frame 61 starts at 1 and takes figures 1, 61, 121 and so on, 8 or 9 in all.
            for (int i = frame % 60; i < Figures; i += 60)
            {
                animators[i].SetFloat(forward, i % 2 == 0 ? 1 : 0.2f);
                if (i % 10 == 0)
                    animators[i].SetTrigger(i % 20 == 0 ? attack : hit);
            }
            World.Frame(1 / 60f);
        });
        Measure.Print(new { figures = Figures, frameMsMedian = median, frameMsP99 = p99, allocatedBytesPerFrame = bytes });
    }
}
