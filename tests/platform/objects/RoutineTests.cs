namespace Grimsquad.Tests.Objects;

public class RoutineTests : WorldTest
{
    private sealed class Host : Component;

    private readonly Host _host;
    private readonly List<string> _steps = [];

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
        _host.StartRoutine(Steps());
        Assert.Equal(["first"], _steps);
        World.Frame(0.01f);
        Assert.Equal(["first", "second"], _steps);
        World.Frame(0.01f);
        Assert.Equal(["first", "second", "third"], _steps);
    }

    [Fact]
    public void GameTimeStandsInAPauseAndRealTimeDoesNot()
    {
        IEnumerator<Wait?> Steps(string name, Wait wait)
        {
            yield return wait;
            _steps.Add(name);
        }
        _host.StartRoutine(Steps("game", Wait.Seconds(0.5f)));
        _host.StartRoutine(Steps("real", Wait.RealSeconds(0.5f)));
        Time.scale = 0;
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
        Assert.Equal(["inner", "after routine"], _steps);
        World.Frame(0.01f);
        Assert.Equal(["inner", "after routine", "inner", "after steps"], _steps);
    }

    [Fact]
    public void ItGoesOnWithoutItsComponentButEndsWithItsObjectsActivity()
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
        _host.CallLater(0.1f, () => _steps.Add("called"));
        _host.sceneObject.SetActive(false);
        RunSeconds(0.2f);
        Assert.Equal(["called"], _steps);

        _host.CallLater(0.1f, () => _steps.Add("called again"));
        SceneObject.Destroy(_host);
        RunSeconds(0.2f);
        Assert.Equal(["called"], _steps);
    }
}
