/*
 * Tests how an enemy's AI controller chooses among the actions on its object, and how conditional
 * actions weigh their conditions. Make builds an enemy whose Wish actions have fixed scores and
 * write each run and stop into one shared diary. The tests then change scores or switch the mind
 * off, let time pass and compare the diary's entries in order.
 */
using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Tests.Enemies;

public sealed class MindTests : HordeFixture
{
    /// <summary>An action that records its calls.</summary>
    private sealed class Wish : AIAction
    {
        public float score;
        public string what = "";
        public List<string> diary = null!;

        public override float EvaluateAction() => score;
        public override void ExecuteAction() => diary.Add(what);
        public override void StopAction() => diary.Add($"no more {what}");
    }

    private readonly List<string> _diary = [];
    private readonly List<Wish> _wishes = [];

    private AIController Make(params (string what, float score)[] wishes) => new SceneObject("Enemy", enemy =>
    {
        Cast.Walker(enemy);
        enemy.Add<Agent>();
        enemy.Add<AIController>();
        // The order of the arguments is the order in which the actions are added, which decides
        // between equal scores.
        foreach (var (what, score) in wishes)
            _wishes.Add(enemy.Add<Wish>(wish => (wish.what, wish.score, wish.diary) = (what, score, _diary)));
    }).Get<AIController>()!;

    [Fact]
    public void TheActionWithTheHighestPriorityRunsAndOfEqualOnesTheLast()
    {
        var mind = Make(("sleep", 0), ("eat", 0.5f), ("walk", 0.5f), ("sing", -1));
        // Playing "move" gets past the rise, during which no action would run.
        mind.Get<Animator>()!.Play("move");
        RunSeconds(0.6f);
        // "eat" and "walk" tie at 0.5 and the later one wins. Three runs in 0.6 seconds mean a
        // decision about every 0.2 seconds.
        Assert.Equal(["walk", "walk", "walk"], _diary);

        _diary.Clear();
        _wishes[0].score = 1;
        RunSeconds(0.25f);
        // The old action must be stopped before the new one runs.
        Assert.Equal(["no more walk", "sleep"], _diary);

        _diary.Clear();
        foreach (var wish in _wishes)
            wish.score = 0;
        // With all scores at 0 nothing may run, and "sleep" is not told to stop either.
        RunSeconds(1);
        Assert.Empty(_diary);
    }

    [Fact]
    public void NoActionRunsBeforeTheEnemyHasRisenOrWhileTheAIIsDisabled()
    {
        var mind = Make(("walk", 1));
        RunSeconds(1);
        Assert.Empty(_diary);
        Assert.True(mind.Get<Agent>()!.isStopped);
        PlayUntil(() => _diary.Contains("walk"));

        mind.DisableAI();
        Assert.Equal("no more walk", _diary[^1]);
        _diary.Clear();
        RunSeconds(1);
        Assert.Empty(_diary);
        mind.EnableAI();
        PlayUntil(() => _diary.Contains("walk"));
    }

    [Fact]
    public void ConditionsApplyOnceOrEachTime()
    {
        // The lasting switch is no runtime condition, so after the first evaluation its change no
        // longer counts. The other is asked again each time, and turning it off brings the score
        // from 0.7 to 0.
        var (once, now) = (new Switch(isLasting: true), new Switch(isLasting: false));
        Careful careful = null!;
        new SceneObject("Enemy", enemy =>
        {
            Cast.Walker(enemy);
            enemy.Add<Agent>();
            enemy.Add<AIController>();
            careful = enemy.Add<Careful>(action => action.condition = new AIConditionsGroup { conditions = [once, now] });
        });
        Assert.Equal(0.7f, careful.EvaluateAction());
        once.isOn = false;
        Assert.Equal(0.7f, careful.EvaluateAction());
        now.isOn = false;
        Assert.Equal(0, careful.EvaluateAction());
    }

    private sealed class Careful : AIConditionalAction
    {
        protected override float evaluationValue => 0.7f;
        public override void ExecuteAction() { }
    }

    private sealed class Switch(bool isLasting) : AICondition
    {
        public bool isOn = true;
        public override bool IsRuntimeCondition => !isLasting;
        public override bool IsConditionFulfilled() => isOn;
    }
}
