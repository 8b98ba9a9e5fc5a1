namespace Grimsquad.Devtools;

/// <summary>A mission on a player's road, what he had after it, and the screens that he passed since the one before.</summary>
/// <param name="result">won or lost.</param>
/// <param name="cards">How many he has, of squad and gear.</param>
/// <param name="hurtBy">How much damage he took from each kind of enemy.</param>
public sealed record RoadEntry(int number, string result, float seconds, int coins, int stars, int rank, int cards, List<string> screens, Dictionary<string, float> hurtBy);
