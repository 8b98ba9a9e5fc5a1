using Grimsquad.Content;

namespace Grimsquad.Events;

/// <summary>
/// The practice squads on the campaign's board, ranked by their stars. Each one climbs at its own pace for two years and is then replaced,
/// so there is always one just ahead of the player.
/// </summary>
public static class CampaignBoard
{
    private const int Squads = 54, Career = 104;
    private const float Slowest = 0.8f, Fastest = 30;

    /// <summary>Returns the squads at a time, the best first.</summary>
    public static List<(string name, int stars)> At(long timestamp)
    {
        double weeks = timestamp / (double)EventCalendar.WeekLength;
        string[] names = [.. Leagues.SquadNames()];
        List<(string name, int stars)> squads = [];
        for (int i = 0; i < Squads; i++)
        {
            // The careers begin at different times, and squads of similar pace differ in age.
            double age = (weeks + i * 37 % Squads * (double)Career / Squads) % Career;
            double pace = Slowest * Math.Pow(Fastest / Slowest, i / (Squads - 1.0));
            squads.Add((names[i * 7 % names.Length], 3 + (int)(pace * age)));
        }
        return [.. squads.OrderByDescending(static squad => squad.stars)];
    }
}
