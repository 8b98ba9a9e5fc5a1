namespace Grimsquad.Platform;

/// <summary>The running world. Each call to <see cref="Frame"/> advances it by one frame, in the order that the method shows.</summary>
public static class World
{
    /// <summary>Whether the game has asked the program to end.</summary>
    public static bool isQuitting { get; private set; }

    /// <summary>
    /// Called when the player closes the window. Returns whether the program may end now; otherwise the game has asked the player first.
    /// </summary>
    public static Func<bool>? mayClose { get; set; }

    public static void Frame(float seconds, Action? draw = null)
    {
        Time.BeginFrame(seconds);
        Scenes.RunLoads();
        Lifecycle.RunStarts();

        while (Time.BeginPhysicsStep())
        {
            Lifecycle.Run(Phase.Fixed);
            Physics.Step(Time.delta);
            Time.EndPhysicsStep();
        }
        Physics.Smooth(Time.physicsProgress);

        Navigation.Step(Time.delta);
        Interface.HandleInput();
        Lifecycle.RunStarts();
        Lifecycle.Run(Phase.Update);
        Routines.Resume(Moment.Update);
        DelayedCalls.Run();
        Tweens.Step(Time.delta, Time.realDelta);
        Animators.Step(Time.delta);
        Lifecycle.Run(Phase.Late);
        Lifecycle.SweepDoomed();

        AudioMixer.Step(Time.realDelta);
        Interface.Arrange();
        draw?.Invoke();
        Routines.Resume(Moment.FrameEnd);
        Input.EndFrame();
    }

    public static void SetPaused(bool isPaused) => Tell(isPaused, static (component, value) => component.OnApplicationPause(value));

    public static void SetFocus(bool hasFocus) => Tell(hasFocus, static (component, value) => component.OnApplicationFocus(value));

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => isQuitting = true;

    /// <summary>Tells every component that the program is ending, then destroys the world.</summary>
    public static void End()
    {
        Tell(true, static (component, _) => component.OnApplicationQuit());
        Reset();
    }

    /// <summary>Restores the state at the start of the program: an empty world at time 0.</summary>
    public static void Reset()
    {
        Scenes.Clear();
        Lifecycle.Clear();
        Routines.Clear();
        DelayedCalls.Clear();
        Tweens.Clear();
        Animators.Clear();
        Physics.Clear();
        Navigation.Clear();
        Interface.Clear();
        AudioMixer.Clear();
        Time.Reset();
        Input.Reset();
        Chance.Seed(0);
        isQuitting = false;
        mayClose = null;
    }

    private static void Tell(bool value, Action<Component, bool> notice)
    {
        List<Component> all = [];
        Scenes.FindAll(all);
        foreach (var component in all)
        {
            if (component.isActiveAndEnabled)
                Lifecycle.Guard(component, told => notice(told, value));
        }
    }
}
