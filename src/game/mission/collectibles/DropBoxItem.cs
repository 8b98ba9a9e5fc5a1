using System.Buffers.Binary;
using System.Globalization;

namespace Grimsquad.Missions;

/// <summary>The kinds of content of a box. Event tickets are replaced by gems when the box is prepared.</summary>
public enum DropBoxItemType { Coin, Gem, EventTicket, RandomCard }

/// <summary>The content of a supply box. A negative count is still to be drawn.</summary>
public readonly record struct DropBoxItem(DropBoxItemType DropBoxItemType, int ItemCount)
{
    private const int ShortLength = 5, Length = 9, MostOfAKind = 10;

    /// <summary>Draws the content for a box of a generated map. The same box of the same mission always gets the same content.</summary>
    public static DropBoxItem Draw(int difficulty, int boxIndex, bool isCardFree)
    {
        var chance = new Generator(difficulty + boxIndex);
        int[] weights =
        [
            Remote("CoinsWeights", "1"), Remote("GemsWeights", "1"), isCardFree ? Remote("CardsWeights", "1") : 0,
            Remote("TicketsWeights", "1"),
        ];
        int draw = chance.Range(0, Math.Max(1, weights.Sum()));
        int kind = 0;
        while (kind < weights.Length && draw >= weights[kind])
            draw -= weights[kind++];
        kind %= weights.Length; // coins if nothing has any weight

        chance.Seed(difficulty + kind + boxIndex);
        return kind switch // coins, gems, cards, tickets
        {
            1 => new(DropBoxItemType.Gem, chance.Range(1, MostOfAKind + 1)),
            2 => new(DropBoxItemType.RandomCard, chance.Range(1, MostOfAKind + 1)),
            3 => new(DropBoxItemType.EventTicket, Remote("TicketsAmount", "1-2")),
            _ => new(DropBoxItemType.Coin, Remote("CoinsAmount", "50-100")),
        };

        int Remote(string attribute, string usual) =>
            ByLevel(SWRVE.GetResourceAttribute("CampaignDropBoxes", attribute, $"[0-10000] {usual}"), difficulty, chance);
    }

    /// <summary>
    /// Reads amounts such as "[0-4]2,[5-100]50-80". The first entry whose range contains the difficulty gives the amount, or the range
    /// to draw it from, whose end is excluded. Returns 1 without such an entry.
    /// </summary>
    public static int ByLevel(string ranges, int difficulty, Generator chance)
    {
        foreach (string entry in ranges.Replace(" ", "").Split(','))
        {
            string[] parts = entry.TrimStart('[').Split(']');
            if (parts.Length != 2 || Numbers(parts[0]) is not [var from, var to] || difficulty < from || difficulty > to)
                continue;
            if (Numbers(parts[1]) is [var amount])
                return amount;
            if (Numbers(parts[1]) is [var least, var end])
                return end > least ? chance.Range(least, end) : least;
        }
        return 1;
    }

    /// <summary>Writes the content for level files, with the seconds that the box takes to open.</summary>
    public byte[] ToBytes(float timeToOpen)
    {
        byte[] bytes = new byte[Length];
        bytes[0] = (byte)DropBoxItemType;
        BinaryPrimitives.WriteInt32LittleEndian(bytes.AsSpan(1), ItemCount);
        BinaryPrimitives.WriteSingleLittleEndian(bytes.AsSpan(ShortLength), timeToOpen);
        return bytes;
    }

    /// <summary>Returns false for invalid data. The time stays unchanged if the data has none.</summary>
    public static bool TryRead(ReadOnlySpan<byte> bytes, out DropBoxItem item, ref float timeToOpen)
    {
        item = default;
        if (bytes.Length is < ShortLength or > ShortLength and < Length || bytes[0] > (byte)DropBoxItemType.RandomCard)
            return false;
        item = new((DropBoxItemType)bytes[0], BinaryPrimitives.ReadInt32LittleEndian(bytes[1..]));
        if (bytes.Length >= Length)
            timeToOpen = BinaryPrimitives.ReadSingleLittleEndian(bytes[ShortLength..]);
        return true;
    }

    /// <summary>Parses one whole number, or two with a dash between them. Returns an empty array for other texts.</summary>
    private static int[] Numbers(string text)
    {
        string[] parts = text.Split('-');
        int[] numbers = new int[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            if (!int.TryParse(parts[i], CultureInfo.InvariantCulture, out numbers[i]))
                return [];
        }
        return numbers;
    }
}
