/*
 * Tests routines, which are iterators that yield waits, and delayed calls, both owned by a
 * component. Each test starts them on the host, advances frames or seconds, and compares the steps
 * noted so far. Together they fix when a wait ends, which clock it follows, and which events end a
 * routine or a call: deactivation, destruction, stopping, cancelling or a fault.
 */
namespace Grimsquad.Tests.Objects;

public class RoutineTests : WorldFixture
{
    private sealed class Host : Component;

    private readonly Host _host;
    private readonly List<string> _steps = [];

    /// <summary>
    /// A fresh host for each test, so nothing started in one test runs on in another.
    /// </summary>
    public RoutineTests() => _host = new SceneObject("Host").Add<Host>();

    [Fact]
    public void TheFirstStepRunsAtOnceAndEachWaitTakesAtLeastAFrame()
    {
        IEnumerator<Wait?> Steps()
        {
            _steps.Add("first");
            yield return null;
            _steps.Add("second");
            yield return Wait.Seconds(0);
            _steps.Add("third");
        }
        // Runs up to the first yield before it returns. A wait of zero seconds still costs a
        // frame, just as null does.
        _host.StartRoutine(Steps());
        Assert.Equal(["first"], _steps);
        World.Frame(0.01f);
        Assert.Equal(["first", "second"], _steps);
        World.Frame(0.01f);
        Assert.Equal(["first", "second", "third"], _steps);
    }

    [Fact]
    public void GameTimeStopsInAPauseAndRealTimeDoesNot()
    {
        IEnumerator<Wait?> Steps(string name, Wait wait)
        {
            yield return wait;
            _steps.Add(name);
        }
        _host.StartRoutine(Steps("game", Wait.Seconds(0.5f)));
        _host.StartRoutine(Steps("real", Wait.RealSeconds(0.5f)));
        Time.scale = 0;
        // Real time passes while game time stands still, so the game wait has its full 0.5 seconds
        // left when the scale returns to 1.
        RunSeconds(1);
        Assert.Equal(["real"], _steps);
        Time.scale = 1;
        RunSeconds(0.6f);
        Assert.Equal(["real", "game"], _steps);
    }

    [Fact]
    public void AWaitForAnotherRoutineEndsInTheSameFrame()
    {
        IEnumerator<Wait?> Inner()
        {
            yield return null;
            _steps.Add("inner");
        }
        IEnumerator<Wait?> Outer()
        {
            yield return _host.StartRoutine(Inner());
            _steps.Add("after routine");
            yield return Wait.For(Inner());
            _steps.Add("after steps");
        }
        _host.StartRoutine(Outer());
        World.Frame(0.01f);
        // The outer routine goes on in the frame in which the inner one ends, and at once enters
        // the second wait. That one runs its steps up to their yield, so the next frame completes
        // both.
        Assert.Equal(["inner", "after routine"], _steps);
        World.Frame(0.01f);
        Assert.Equal(["inner", "after routine", "inner", "after steps"], _steps);
    }

    [Fact]
    public void ARoutineSurvivesADisabledComponentButNotAnInactiveObject()
    {
        IEnumerator<Wait?> Count()
        {
            try
            {
                while (true)
                {
                    yield return null;
                    _steps.Add("step");
                }
            }
            finally
            {
                // Deactivation ends the iterator properly, so its finally block runs. Activating
                // the object again does not revive it: there is one "step" only.
                _steps.Add("ended");
            }
        }
        _host.StartRoutine(Count());
        _host.enabled = false;
        World.Frame(0.01f);
        _host.sceneObject.SetActive(false);
        _host.sceneObject.SetActive(true);
        World.Frame(0.01f);
        Assert.Equal(["step", "ended"], _steps);
    }

    [Fact]
    public void TheEndOfAFrameComesAfterDrawing()
    {
        IEnumerator<Wait?> Steps()
        {
            yield return Wait.EndOfFrame;
            _steps.Add("end");
        }
        _host.StartRoutine(Steps());
        World.Frame(0.01f, () => _steps.Add("draw"));
        Assert.Equal(["draw", "end"], _steps);
    }

    [Fact]
    public void ADelayedCallOutlivesADeactivationButNotItsComponent()
    {
        // Unlike a routine, a delayed call belongs to the component's life and not to its
        // activity.
        _host.CallLater(0.1f, () => _steps.Add("called"));
        _host.sceneObject.SetActive(false);
        RunSeconds(0.2f);
        Assert.Equal(["called"], _steps);

        _host.CallLater(0.1f, () => _steps.Add("called again"));
        // Destroys the component alone; its object stays.
        SceneObject.Destroy(_host);
        RunSeconds(0.2f);
        Assert.Equal(["called"], _steps);
    }

    [Fact]
    public void OnlyCallsInRealTimeComeDuringAPause()
    {
        Time.scale = 0;
        _host.CallLater(0.1f, () => _steps.Add("game"));
        _host.CallLater(0.1f, () => _steps.Add("real"), inRealTime: true);
        RunSeconds(0.2f);
        Assert.Equal(["real"], _steps);
        Time.scale = 1;
        // The game call had not used up any of its delay during the pause.
        RunSeconds(0.2f);
        Assert.Equal(["real", "game"], _steps);
    }

    [Fact]
    public void ADeactivationEndsWaitingRoutinesWithoutAnotherStep()
    {
        IEnumerator<Wait?> Outer()
        {
            yield return _host.StartRoutine(Endless());
            _steps.Add("after");
        }
        _host.StartRoutine(Outer());
        _host.sceneObject.SetActive(false);
        RunFrames(2);
        // The outer routine must not take the end of the inner one for a finished wait, since both
        // were ended by the same deactivation.
        Assert.Empty(_steps);

        // A routine that waits for one that is stopped continues in the next frame.
        _host.sceneObject.SetActive(true);
        var inner = _host.StartRoutine(Endless());
        _host.StartRoutine(Steps(inner, "after"));
        inner.Stop();
        RunFrames(1);
        Assert.Equal(["after"], _steps);
    }

    private sealed class Leaver : Component
    {
        public IEnumerator<Wait?> last = null!;
        /// <summary>
        /// Starts a routine at the last moment, while the component is already being destroyed. It
        /// must not run on afterwards.
        /// </summary>
        protected override void OnDisable() => StartRoutine(last);
    }

    [Fact]
    public void ADestroyedComponentLeavesNoRoutineBehind()
    {
        var leaver = _host.sceneObject.Add<Leaver>(l => l.last = Steps(null, "after"));
        SceneObject.Destroy(leaver);
        RunFrames(3);
        Assert.Empty(_steps);
    }

    [Fact]
    public void AFaultyConditionEndsItsRoutineAlone()
    {
        // The condition throws when it is tested. That ends this routine and is reported once,
        // while the other routine carries on.
        _host.StartRoutine(Steps(Wait.Until(() => throw new InvalidOperationException("broken on purpose")), "never"));
        _host.StartRoutine(Steps(null, "other"));
        RunFrames(2);
        Assert.Equal(["other"], _steps);
        Assert.Contains("broken on purpose", Assert.Single(errors));
        errors.Clear();
    }

    [Fact]
    public void ADelayedCallMayRenewItselfAndCancelOthers()
    {
        int calls = 0;
        void Renew()
        {
            // A call made from within a call waits for the next frame even with a delay of 0;
            // otherwise all hundred would run in this one.
            if (++calls < 100)
                _host.CallLater(0, Renew);
            // Never is already due in this same frame, and cancelling must still reach it. The
            // delegate passed here equals the queued one, as both have the same method and target.
            _host.CancelCalls(Never);
        }
        void Never() => _steps.Add("never");
        _host.CallLater(0, Renew);
        _host.CallLater(0, Never);
        _host.CallLater(0, () => _steps.Add("other"));
        RunFrames(1);
        Assert.Equal(1, calls);
        Assert.Equal(["other"], _steps);
    }

    private static IEnumerator<Wait?> Endless()
    {
        while (true)
            yield return null;
    }

    /// <summary>
    /// A null wait means one frame.
    /// </summary>
    private IEnumerator<Wait?> Steps(Wait? wait, string name)
    {
        yield return wait;
        _steps.Add(name);
    }
}
