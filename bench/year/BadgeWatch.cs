using Grimsquad.Screens;

namespace Grimsquad.Bench;

/// <summary>Finds badges of the menu that nothing can clear: they still count gifts for days after all errands are done.</summary>
internal sealed class BadgeWatch
{
    private const int MostDays = 5;

    /// <summary>The fewest gifts that each badge has counted today.</summary>
    private readonly Dictionary<string, int> _fewest = [];

    /// <summary>Days in a row on which each badge has stayed.</summary>
    private readonly Dictionary<string, int> _days = [];

    /// <summary>Call it when all errands are done. Upgrades may wait while the player saves, so their badges don't count.</summary>
    public void Look()
    {
        foreach (var button in MenuNavigationBar.inst!.NavigationButtons)
        {
            if (button.panel is SkillsPanelHandler)
                continue;
            string name = button.panel?.GetType().Name ?? "DailySign";
            _fewest[name] = Math.Min(_fewest.GetValueOrDefault(name, int.MaxValue), button.panel?.CountGifts() ?? button.shownNews);
        }
    }

    /// <summary>Returns the badges that have stayed too long, each once.</summary>
    public List<string> EndDay()
    {
        List<string> stuck = [];
        foreach (var (name, count) in _fewest)
        {
            _days[name] = count > 0 ? _days.GetValueOrDefault(name) + 1 : 0;
            if (_days[name] == MostDays)
                stuck.Add(name);
        }
        _fewest.Clear();
        return stuck;
    }
}
