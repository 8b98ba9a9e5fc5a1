using System.Text.RegularExpressions;
using Grimsquad.Missions;

namespace Grimsquad.Trials;

/// <summary>Looks on while a program plays, and logs each text that doesn't fit once, with its language and screen.</summary>
internal sealed partial class TextFitWatch : Component
{
    /// <summary>Seconds between two looks. A fault counts if it is still there at the second one, because texts move as they appear.</summary>
    private const float Interval = 0.4f;

    private readonly HashSet<string> _reported = [];
    private List<string> _last = [];
    private float _nextLook;

    private static string screen => LevelController.Instance is { gameRunning: true }
        ? "fight" : GameData.Find()?.getCurrentScreenName() ?? Scenes.active.name;

    protected override void LateUpdate()
    {
        if (Time.realNow < _nextLook)
            return;
        _nextLook = Time.realNow + Interval;
        var faults = TextFitCheck.Find();
        foreach (string fault in faults)
        {
            if (_last.Contains(fault) && _reported.Add(Digits().Replace(fault, "")))
                Debug.LogWarning($"{Localizer.Instance.language}, {screen}: {fault}");
        }
        _last = faults;
    }

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();
}
