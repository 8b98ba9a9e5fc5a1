using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Devtools;

/// <summary>
/// Plays missions as a player does, by keys and mouse alone. In menus it presses the main button, and what it has earned is spent;
/// after the last mission it leaves.
/// </summary>
/// <param name="missions">How many to play in a row, won or lost.</param>
/// <param name="isClumsy">It thinks slowly, and often aims beside.</param>
public sealed class Autoplayer(int missions = 1, bool isClumsy = false)
{
    private const float LookingSeconds = 3, Pause = 0.5f;

    private readonly AutomaticFighter _fighter = new(isClumsy);
    private float _nextPress;
    private ResultsScreenHandler? _lastResults;
    private bool _mustSpend;

    /// <summary>How each went.</summary>
    public List<MissionReport> reports { get; } = [];

    /// <summary>Feeds <see cref="Input"/> for the next frame.</summary>
    public void Act()
    {
        Input.Set(Key.Enter, false);
        Input.Set(Key.Escape, false);
        var level = LevelController.Instance;
        if (level is { gameRunning: true, player: not null })
        {
            _fighter.Act(level.player);
            _nextPress = Time.realNow + Pause;
            return;
        }
        _fighter.Rest();
        if (level?.resultsScreen is { summary: not null } results && results != _lastResults)
        {
            _lastResults = results;
            reports.Add(MissionReport.Take()!);
            _mustSpend = true;
            _nextPress = Time.realNow + LookingSeconds;
        }
        if (Time.realNow < _nextPress)
            return;
        if (Scenes.Find<FailureScreenHandler>() is { isOffer: true })
        {
            Input.Set(Key.Escape, true); // it wants to know whether it wins by itself
            _nextPress = Time.realNow + Pause;
            return;
        }
        if (_mustSpend)
        {
            _mustSpend = false;
            Quartermaster.Spend();
        }
        if (reports.Count == missions)
            World.Quit();
        else
            Input.Set(Key.Enter, true);
        _nextPress = Time.realNow + Pause;
    }
}
