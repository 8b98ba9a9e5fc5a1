using Grimsquad.Content;

namespace Grimsquad.Events;

/// <summary>
/// The practice squads on the campaign's board, by their stars. Each climbs at a pace of its own for two years and then makes room for a
/// new one, so there is always somebody just ahead.
/// </summary>
public static class CampaignBoard
{
    private const int Squads = 60, Career = 104;
    private const float Slowest = 0.8f, Fastest = 30;

    /// <summary>Those of a day, the best first.</summary>
    public static List<(string name, int stars)> At(long timestamp)
    {
        double weeks = timestamp / (double)EventCalendar.WeekLength;
        string[] names = [.. Leagues.SquadNames()];
        List<(string name, int stars)> squads = [];
        for (int i = 0; i < Squads; i++)
        {
            // Their beginnings lie spread over a career, and neighbours in pace aren't neighbours in age.
            double age = (weeks + i * 37 % Squads * (double)Career / Squads) % Career;
            double pace = Slowest * Math.Pow(Fastest / Slowest, i / (Squads - 1.0));
            squads.Add((names[i * 7 % names.Length], 3 + (int)(pace * age)));
        }
        return [.. squads.OrderByDescending(static squad => squad.stars)];
    }
}
