using Grimsquad.Content;

namespace Grimsquad.Events;

/// <summary>
/// The practice squads on the campaign's board, ranked by their stars. Each one climbs at its own pace for two years and is then replaced,
/// so there is always one just ahead of the player.
/// </summary>
public static class CampaignBoard
{
    /// <summary>In weeks.</summary>
    private const int Career = 104;
    private const float Slowest = 0.8f, Fastest = 30;

    /// <summary>Returns the squads at a time, the best first.</summary>
    public static List<(string name, int stars)> At(long timestamp)
    {
        double weeks = timestamp / (double)EventCalendar.WeekLength;
        string[] names = [.. Leagues.SquadNames()];
        List<(string name, int stars)> squads = [];
        for (int i = 0; i < names.Length; i++)
        {
            // The careers begin at different times, and squads of similar pace differ in age.
            int place = i * 37 % names.Length;
            double age = (weeks + place * (double)Career / names.Length) % Career;
            double pace = Slowest * Math.Pow(Fastest / Slowest, i / (names.Length - 1.0));
            squads.Add((names[place], 3 + (int)(pace * age)));
        }
        return [.. squads.OrderByDescending(static squad => squad.stars)];
    }
}
