/*
 * Draws words at random from a shrinking list and joins them until the draws run out or nothing
 * more fits into the length limit.
 */
namespace Grimsquad.Screens;

/// <summary>Makes up names from two or three words, such as "Sirpiedoge".</summary>
public static class PlayerNameGenerator
{
    private const int MaxLetters = 12;

    private static readonly string[] firstNameSyllables =
    [
        "magic", "lethal", "marvel", "king", "lord", "sir", "game", "star", "cherry", "swag", "annihilator", "juicy", "sweet",
        "sugar", "daddy", "cosmic",
        "galactic", "rider ", "super", "hercules", "bush", "bunny", "eagle", "dragon", "pie", "doge", "jenkins", "soft", "twin",
        "lady", "killer", "almost",
    ];

    public static string GenerateNewPlayerName()
    {
        List<string> left = [.. firstNameSyllables];
        string name = "";
        for (int words = Chance.Sparkle.Range(2, 4); words > 0 && left.Count > 0; words--)
        {
            string word = left[Chance.Sparkle.Range(0, left.Count)];
            name += word;
            left.Remove(word);
            // Leaves just the words that can still follow, so the next draw needs no retry. After
            // "annihilator" (11 of 12 letters) none fits, and the name stays one word.
            left.RemoveAll(other => name.Length + other.Length > MaxLetters || (word, other) is ("sugar", "daddy") or ("daddy", "sugar"));
        }
        // A name can end in "rider ", whose space must go.
        return char.ToUpperInvariant(name[0]) + name[1..].TrimEnd();
    }
}
