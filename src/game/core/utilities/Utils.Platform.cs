namespace Grimsquad.Core;

public static partial class Utils
{
    /// <summary>The factor for fades in each frame: nearly 1, plus the frame's time.</summary>
    [ExternalOnly] public static float DeltaLerp => Time.delta + 0.96666664f;

    /// <inheritdoc cref="DeltaLerp"/>
    [ExternalOnly] public static float UnscaledDeltaLerp => Time.realDelta + 0.96666664f;

    /// <summary>The version of a phone's system; 0 on other systems.</summary>
    [ExternalOnly] public static int GetSDKLevel() => 0;

    public static string GetCurrentStoreName() => "google";

    /// <summary>Always true, since all settings have defaults.</summary>
    [ExternalOnly] public static bool isSwrveInitializedAndDownloadedResources() => true;

    /// <summary>Whether a window of the operating system is open.</summary>
    public static bool isNativePopupShowing { get; private set; }

    /// <summary>
    /// Asks a question in a window of the operating system. Only one can be open. Without such windows, the last action runs.
    /// </summary>
    /// <param name="secondButtonText">Empty for a single button. Closing the window counts as the last button.</param>
    public static void showNativePopup(string title, string message,
        string firstButtonText, string secondButtonText, Action firstButtonAction, Action secondButtonAction, Action onMissing)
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

    /// <summary>Tries several functions in turn until one returns true. Exceptions are logged as information.</summary>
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

    /// <summary>Maps x from the range a to b to the range c to d.</summary>
    [ExternalOnly]
    public static float ScaleValue(float x, float a, float b, float c, float d) => c == d ? c : (x - a) / (b - a) * (d - c) + c;

    /// <summary>Points of a horizontal circle. The last point repeats the first.</summary>
    [ExternalOnly]
    public static Vector3[] getCirclePoints(Vector3 center, float radius, int points)
    {
        var circle = new Vector3[points + 1];
        for (int i = 0; i <= points; i++)
            circle[i] = center + Headings.ToDirection(360f * i / points) * radius;
        return circle;
    }
}
