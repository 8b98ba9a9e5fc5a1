namespace Grimsquad.Core;

public static partial class Utils
{
    /// <summary>What a per-frame fade multiplies with: nearly 1 and the frame's time.</summary>
    public static float DeltaLerp => Time.delta + 0.96666664f;

    /// <inheritdoc cref="DeltaLerp"/>
    public static float UnscaledDeltaLerp => Time.realDelta + 0.96666664f;

    /// <summary>The level of a phone's system; 0 elsewhere.</summary>
    public static int GetSDKLevel() => 0;

    public static string GetCurrentStoreName() => "google";

    /// <summary>Settings with their defaults are always at hand.</summary>
    public static bool isSwrveInitializedAndDownloadedResources() => true;

    /// <summary>A window of the system's own is open.</summary>
    public static bool isNativePopupShowing { get; private set; }

    /// <summary>Asks in a window of the system's own; a second one doesn't open while that is there. Where there are none, the last action runs.</summary>
    /// <param name="secondButtonText">Empty for a single button. Whoever closes the window has pressed the last one.</param>
    public static void showNativePopup(string title, string message, string firstButtonText, string secondButtonText, Action firstButtonAction, Action secondButtonAction, Action onMissing)
    {
        if (isNativePopupShowing)
            return;
        isNativePopupShowing = true;
        Outside.ask(title, message, firstButtonText, secondButtonText).ContinueWith(asked => MainThreadExecManager.Exec(() =>
        {
            isNativePopupShowing = false;
            int? pressed = asked.IsCompletedSuccessfully ? asked.Result : null;
            if (pressed != null)
                Debug.LogInfo($"Native popup {(pressed == 0 || secondButtonText == "" ? firstButtonText : secondButtonText)} clicked");
            (pressed == null ? onMissing : pressed == 0 || secondButtonText == "" ? firstButtonAction : secondButtonAction)();
        }), TaskScheduler.Default);
    }

    /// <summary>Ends the program after this frame. The profile is saved.</summary>
    public static void ForceQuit() => World.Quit();

    /// <summary>Tries one way after another, until one returns true. What fails is noted, and nothing to worry about.</summary>
    public static void SequencedTrials<T>(T state, params ReadOnlySpan<Func<T, bool>> trialFuncs)
    {
        foreach (var trial in trialFuncs)
        {
            try
            {
                if (trial(state))
                    return;
            }
            catch (Exception exception)
            {
                Debug.LogInfo($"SequencedTrials EXC (don't worry): {exception}");
            }
        }
    }

    /// <summary>Takes x from the range a to b into the range c to d.</summary>
    public static float ScaleValue(float x, float a, float b, float c, float d) => c == d ? c : (x - a) / (b - a) * (d - c) + c;

    /// <summary>Points of a level circle, one more than asked for: the last is the first again.</summary>
    public static Vector3[] getCirclePoints(Vector3 center, float radius, int points)
    {
        var circle = new Vector3[points + 1];
        for (int i = 0; i <= points; i++)
            circle[i] = center + Headings.ToDirection(360f * i / points) * radius;
        return circle;
    }
}
