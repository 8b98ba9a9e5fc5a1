namespace Grimsquad.Devtools;

/// <summary>A mission as the player remembers it, with possessions after it and the screens passed since the mission before.</summary>
/// <param name="result">won or lost.</param>
/// <param name="cards">Number of cards owned, squad and gear together.</param>
/// <param name="hurtBy">Damage taken from each kind of enemy.</param>
public sealed record RoadEntry(int number, string result, float seconds, int coins, int stars, int rank, int cards, List<string> screens,
    Dictionary<string, float> hurtBy);
