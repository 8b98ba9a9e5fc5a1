namespace Grimsquad.Devtools;

/// <summary>Commands for the speed of game time.</summary>
internal sealed class TimeCommands : CommandSet
{
    /// <summary>
    /// The highest time scale, as a frame can't compute more physics, and the seconds between two settings of a kept scale.
    /// </summary>
    private const float Fastest = 20, HoldPause = 0.05f;

    private static readonly Argument Speed = new("speed", "1 is as usual");

    private static Routine? _hold;

    public override Command[] commands =>
    [
        new("setTimeScale", "Slows time down, or speeds it up", [Speed], static args =>
        {
            Time.scale = Read(args);
            return Say();
        }) { present = static () => FormattableString.Invariant($"{Time.scale:0.##}"),
            manual = "Faster above 1, slower below, stopped at 0. A pause or a new mission sets it back." },
        new("setTimeScaleInf", "The same, and keeps it so", [new("speed", "nothing lets go of it")], static args =>
        {
            _hold?.Stop();
            _hold = null;
            Time.scale = args == "" ? 1 : Read(args);
            if (args != "" && ConsoleManager.Instance is { } console)
                _hold = console.StartRoutine(Hold(Time.scale));
            return Say();
        }) { present = static () => _hold is { isDone: false } ? "kept" : "not kept" },
    ];

    private static float Read(string args) => Math.Clamp(ConsoleManager.getFloatFromArgs(args), 0, Fastest);

    private static string Say() => Time.scale == 0 ? "Time stands still" : FormattableString.Invariant($"Time runs at {Time.scale:0.##}");

    /// <summary>Sets the time scale again and again. It waits in real time, as game time may stand still.</summary>
    private static IEnumerator<Wait?> Hold(float scale)
    {
        while (true)
        {
            yield return Wait.RealSeconds(HoldPause);
            Time.scale = scale;
        }
    }
}
