using System.Globalization;

namespace Grimsquad.Events;

/// <summary>The rewards for places in a league, from a table such as "[1,1]=A;[2,3]=B".</summary>
/// <param name="text">The reward as <see cref="Progression.CustomReward"/> reads it; empty if there is none.</param>
public readonly record struct PlaceReward(string text, int firstPlace, int lastPlace)
{
    /// <summary>Returns the rewards of all places, from the first on.</summary>
    public static IEnumerable<PlaceReward> All(string table)
    {
        for (var reward = Find(table, 1); reward.lastPlace > 0; reward = Find(table, reward.lastPlace + 1))
            yield return reward;
    }

    /// <summary>Each range starts where the one before it ends, whatever its first number says.</summary>
    public static PlaceReward Find(string table, int place)
    {
        int before = 0;
        foreach (string entry in table.Split(';'))
        {
            string[] sides = entry.Trim().Split('=');
            if (sides.Length != 2 || sides[0].Split(',') is not [_, var last])
                continue;
            int.TryParse(last.Trim(' ', ']'), CultureInfo.InvariantCulture, out int lastPlace);
            if (place > before && place <= lastPlace)
                return new(sides[1].Trim(), before + 1, lastPlace);
            before = lastPlace;
        }
        return new("", 0, 0);
    }
}
