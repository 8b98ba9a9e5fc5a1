/*
 * Checks how tweens and sequences move values over time and when they make their calls. Tweens
 * start by themselves when created and advance as the fixture runs frames, while Complete and Kill
 * act at once. The tests watch two fields: the last value that a tween set, and the list of calls
 * in their order. Many compare this list exactly, so a call that is missing, doubled or out of
 * order fails.
 */
namespace Grimsquad.Tests.Timing;

public class TweenTests : WorldFixture
{
    private readonly List<string> _calls = [];
    /// <summary>
    /// Starts outside the range of the tweens here, so a value that was never set can't pass for
    /// their start.
    /// </summary>
    private float _value = -1;

    /// <summary>
    /// Tweens made here all write to the same field, so with several at once the last writer wins.
    /// </summary>
    private Tween To(float end, float seconds) => Tween.Float(0, end, seconds, value => _value = value);

    [Fact]
    public void KillStopsWhereItIsAndCompleteJumpsToTheEndWithItsCalls()
    {
        var killed = To(10, 1).OnComplete(() => _calls.Add("killed"));
        RunSeconds(0.5f);
        killed.Kill();
        RunSeconds(1);
        // Halfway through its second the value is near 5, and the further second after the kill
        // must not change it.
        Assert.InRange(_value, 4.5f, 5.5f);
        Assert.Empty(_calls);

        To(10, 1).SetTarget("me").OnComplete(() => _calls.Add("completed"));
        // No frame runs before the checks, so both the jump to the end and the call happen within
        // Complete.
        Tweens.Complete("me");
        Assert.Equal(10, _value);
        To(20, 1).SetTarget("me").OnComplete(() => _calls.Add("never"));
        Tweens.Complete("me", withCalls: false);
        Assert.Equal(20, _value);
        Assert.Equal(["completed"], _calls);
        Assert.False(Tweens.IsTweening("me"));
    }

    [Fact]
    public void ATweenReadsItsStartAfterItsDelay()
    {
        var thing = new SceneObject("Thing").transform;
        // The text is put together when the tween starts, so it records the position at that
        // moment: 8, set during the delay, and not the 0 at creation.
        thing.TweenPosition(new Vector3(10, 0, 0), 1).SetDelay(0.5f).OnStart(() => _calls.Add($"from {thing.position.X}"));
        RunSeconds(0.25f);
        thing.position = new Vector3(8, 0, 0);
        RunSeconds(0.75f + 1 / 60f);
        Assert.Equal(["from 8"], _calls);
        // The tween has run for about 0.5 of its 1 s, which is halfway from 8 to 10.
        Assert.InRange(thing.position.X, 8.9f, 9.1f);
    }

    [Fact]
    public void ATweenRunsBackAndForthAndEndsWithItsTarget()
    {
        var thing = new SceneObject("Thing");
        // Each way takes 0.5 s. At 0.75 s the value is halfway back, at 0.5, and at 1.5 s the
        // third way ends near 1.
        To(1, 0.5f).SetLoops(Tween.Forever, yoyo: true).SetTarget(thing);
        RunSeconds(0.75f);
        Assert.InRange(_value, 0.45f, 0.55f);
        RunSeconds(0.75f);
        Assert.InRange(_value, 0.9f, 1);
        SceneObject.Destroy(thing);
        RunFrames(1);
        float last = _value;
        RunSeconds(0.3f);
        Assert.Equal(last, _value);
    }

    [Fact]
    public void OnlyRealTimeRunsInAPause()
    {
        // Frames still run, but game time stands still, so only the tween in real time can finish.
        Time.scale = 0;
        To(1, 0.1f).OnComplete(() => _calls.Add("game"));
        To(1, 0.1f).OnComplete(() => _calls.Add("real")).InRealTime();
        RunSeconds(0.5f);
        Assert.Equal(["real"], _calls);
    }

    [Fact]
    public void ASequenceRunsItsPartsInOrder()
    {
        // Builds new tweens at each call, since a sequence takes over those it is given. The two
        // tweens start together and end at 0.1 and 0.05 s, and the last callback comes at 0.2 s.
        Sequence Make() => new Sequence()
            .AppendCallback(() => _calls.Add("first"))
            .Append(To(1, 0.1f).OnComplete(() => _calls.Add("up")))
            .Join(To(1, 0.05f).OnComplete(() => _calls.Add("beside")))
            .AppendInterval(0.1f)
            .AppendCallback(() => _calls.Add("last"));

        string[] expected = ["first", "beside", "up", "last"];
        Make();
        RunSeconds(1);
        Assert.Equal(expected, _calls);

        _calls.Clear();
        Make().SetLoops(2);
        RunSeconds(1);
        Assert.Equal([.. expected, .. expected], _calls);

        _calls.Clear();
        Make().Complete();
        // When skipped, the parts finish in the order they were added, so "up" comes before
        // "beside", although it would end later in normal play.
        Assert.Equal(["first", "up", "beside", "last"], _calls);
    }

    [Fact]
    public void APunchEndsWhereItBegan()
    {
        var thing = new SceneObject("Thing").transform;
        float highest = 0;
        thing.PunchScale(new Vector3(0.5f), 0.5f, vibrato: 6);
        for (int i = 0; i < 60; i++)
        {
            RunFrames(1);
            highest = Math.Max(highest, thing.localScale.X);
        }
        // The peak is looked for after each frame. It can't pass 1 + 0.5, and stays below that if
        // the swing fades early.
        Assert.InRange(highest, 1.2f, 1.5f);
        Assert.Equal(1, thing.localScale.X, 4);
    }

    [Fact]
    public void EveryEaseStartsAtItsStartAndEndsAtItsEnd()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            Assert.Equal((0, 1), (ease.At(0), ease.At(1)));
            // Values close to the ends catch an ease that is right at exactly 0 and 1 but jumps
            // beside them. The ranges leave room for a slight swing beyond the ends.
            Assert.InRange(ease.At(0.001f), -0.02f, 0.05f);
            Assert.InRange(ease.At(0.999f), 0.95f, 1.02f);
        }
        Assert.Equal(0.25f, Ease.InQuad.At(0.5f));
        Assert.Equal(0.75f, Ease.OutQuad.At(0.5f));
        Assert.InRange(Ease.Spring.At(0.6f), 1.05f, 1.1f);
    }

    [Fact]
    public void ATweenKilledByItsCallbackMakesNoOtherCalls()
    {
        foreach (int at in (int[])[0, 1, 2])
        {
            Tween? tween = null;
            void KillIn(int moment)
            {
                if (moment == at)
                    tween!.Kill();
                else
                    Assert.True(moment < at, $"Call {moment} came after it was killed in call {at}.");
            }
            // The calls are numbered in their expected order: start 0, change 1, completion 2.
            // With at = 1, call 0 passes, call 1 kills the tween, and call 2 would fail the
            // assertion. The callbacks run only with the frames below, when the variable they use
            // has been assigned.
            tween = Tween.Float(0, 1, 0, _ => KillIn(1)).OnStart(() => KillIn(0)).OnComplete(() => KillIn(2));
            RunFrames(3);
        }
    }

    [Fact]
    public void ATweenCompletedByItsOwnChangeEndsOnce()
    {
        Tween? tween = null;
        tween = Tween.Float(0, 1, 1, value =>
        {
            _value = value;
            // Completing sets the final value, which leads back into this callback. The nested
            // calls must neither go on forever nor report the end twice.
            tween!.Complete();
        }).OnComplete(() =>
        {
            _calls.Add("done");
            tween!.Complete();
        });
        RunFrames(3);
        Assert.Equal(["done"], _calls);
        Assert.Equal(1, _value);
    }

    [Fact]
    public void OnlyTheSequenceControlsItsTweens()
    {
        new Sequence().Append(To(1, 0.1f).SetTarget("me").OnComplete(() => _calls.Add("part")));
        // Calls by target must pass over a tween that is part of a sequence, or its callback would
        // come too early or not at all.
        Tweens.Complete("me");
        Tweens.Kill("me");
        Assert.Empty(_calls);
        RunSeconds(0.3f);
        Assert.Equal(["part"], _calls);

        var thing = new SceneObject("Thing");
        new Sequence().Append(To(1, 0.1f).SetTarget(thing)).AppendCallback(() => _calls.Add("end"));
        SceneObject.Destroy(thing);
        RunFrames(1);
        float last = _value;
        RunSeconds(0.3f);
        Assert.Equal(last, _value);
        // The destroyed target stops its own tween, but the sequence goes on to its later parts.
        Assert.Equal(["part", "end"], _calls);
    }

    [Fact]
    public void ARepeatedSequenceRepeatsTheSequencesInIt()
    {
        new Sequence().Append(new Sequence().AppendInterval(0.05f).AppendCallback(() => _calls.Add("inner")))
            .Append(To(1, 0.01f).OnComplete(() => _calls.Add("call"))).SetLoops(3);
        // One round takes 0.05 + 0.01 = 0.06 s, less than a frame of 0.1 s. So a single frame
        // passes the end of a round, and the inner sequence has to start over within it.
        RunFrames(5, 0.1f);
        Assert.Equal(["inner", "call", "inner", "call", "inner", "call"], _calls);
    }

    [Theory]
    [InlineData(1 / 60f)]
    [InlineData(0.1f)]
    [InlineData(1 / 144f)]
    public void ASequenceMakesEachCallOnce(float frame)
    {
        var sequence = new Sequence();
        for (int i = 0; i < 40; i++)
        {
            // The loop variable is shared by the closures, which would all see 40 after the loop.
            // The copy gives each its own number.
            int number = i;
            sequence.InsertCallback(i * 0.1f, () => _calls.Add($"{number}"));
        }
        // Five seconds go well past the last callback at 3.9 s. Frames of 0.1 s end right at the
        // callback times, where rounding could make a call twice or leave it out.
        RunFrames((int)(5 / frame), frame);
        Assert.Equal(Enumerable.Range(0, 40).Select(static i => $"{i}"), _calls);
    }

    [Fact]
    public void CallsKnowThatTheSequenceWasSkipped()
    {
        var sequence = new Sequence();
        // The flag is read when each callback runs. The one at 0.1 s comes in normal play, while
        // those at 0.2 and 0.3 s are made by Complete.
        for (int i = 1; i <= 3; i++)
            sequence.InsertCallback(i * 0.1f, () => _calls.Add(sequence.wasSkipped ? "skipped" : "reached"));
        RunSeconds(0.15f);
        sequence.Complete();
        Assert.Equal(["reached", "skipped", "skipped"], _calls);
    }
}
