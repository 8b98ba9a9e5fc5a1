using Grimsquad.Content;

namespace Grimsquad.Events;

/// <summary>
/// The squads that the game simulates on the board, because there are no other players. Their cups follow from the week and the division
/// alone, so the board never adapts to the player.
/// </summary>
public sealed class PracticeSquads
{
    private const int FirstHour = 8, LastHour = 22;

    private readonly (string name, float cups, float[] days)[] _squads;
    private readonly int _week;

    public PracticeSquads(int week, int division)
    {
        _week = week;
        var luck = new Generator(week * Leagues.Divisions.Length + division);
        List<string> names = [.. Leagues.SquadNames()];
        _squads = new (string, float, float[])[Leagues.Shares.Length];
        for (int i = 0; i < _squads.Length; i++)
        {
            int drawn = luck.Range(0, names.Count);
            float[] days = new float[7];
            for (int day = 0; day < days.Length; day++)
                days[day] = luck.Range(0.5f, 1.5f);
            _squads[i] = (names[drawn], Leagues.Of(division).middleCups * Leagues.Shares[i], days);
            names.RemoveAt(drawn);
        }
    }

    /// <summary>Returns the squads with their cups at a time, the best first.</summary>
    public List<(string name, int cups)> At(long timestamp)
    {
        double days = Math.Clamp((timestamp - EventCalendar.StartOf(_week)) / (double)Utils.DAY_IN_SECONDS, 0, 7);
        int today = (int)days;
        double share = Math.Clamp(((days - today) * 24 - FirstHour) / (LastHour - FirstHour), 0, 1);
        return [.. _squads.Select(squad =>
        {
            double parts = squad.days.Take(today).Sum() + (today < 7 ? squad.days[today] * share : 0);
            return (squad.name, cups: (int)(squad.cups * parts / squad.days.Sum() + 0.001));
        }).OrderByDescending(static squad => squad.cups)];
    }
}
