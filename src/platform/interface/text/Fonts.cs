namespace Grimsquad.Platform;

/// <summary>The fonts for all texts: Inter, and system fonts for characters that it lacks.</summary>
public static class Fonts
{
    /// <summary>The height of capital letters as a share of the font size. Text is centred vertically on them.</summary>
    public const float CapitalHeight = 0.727f;

    private const int Replacement = '?';

    private static readonly FontFace?[] Cuts = new FontFace?[5];
    private static readonly Dictionary<(int character, bool isBold), FontFace?> Found = [];
    private static readonly List<FontFace>[] Opened = [[], []];
    private static readonly IEnumerator<FontFace>?[] Unopened = new IEnumerator<FontFace>?[2];
    private static string _language = "";
    private static bool _hasWarned;

    /// <summary>The player's language, which determines the regional form of Chinese characters: "ja", "ko", "zhCN" or "zhHK".</summary>
    public static string language
    {
        get => _language;
        set
        {
            if (_language == value)
                return;
            _language = value;
            version++;
            Found.Clear();
            foreach (int bold in (int[])[0, 1])
            {
                Opened[bold].Clear();
                Unopened[bold] = null;
            }
        }
    }

    /// <summary>Increases when all texts must be laid out again.</summary>
    internal static int version { get; private set; }

    public static FontFace Get(FontWeight weight) => Cuts[(int)weight] ??= InterFont.Load(weight);

    /// <summary>The font face for a character. If no font has the character, it is replaced.</summary>
    public static FontFace For(ref int character, FontWeight weight)
    {
        var inter = Get(weight);
        if (character < 0x250 || inter.Has(character))
            return inter;
        if (!Script.IsAsian(character))
        {
            character = Replacement;
            return inter;
        }
        bool isBold = weight >= FontWeight.SemiBold;
        if (!Found.TryGetValue((character, isBold), out var face))
            Found[(character, isBold)] = face = FindInSystem(character, isBold);
        if (face != null)
            return face;
        character = Replacement;
        return inter;
    }

    /// <summary>Whether the system has fonts for all characters of a text.</summary>
    public static bool CanWrite(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            int character = rune.Value;
            For(ref character, FontWeight.Bold);
            if (character != rune.Value)
                return false;
        }
        return true;
    }

    /// <summary>Additional letter spacing at a font size, as a share of it. Large text is set more tightly.</summary>
    public static float Tracking(float size) => size switch
    {
        >= 60 => -0.022f,
        >= 36 => -0.015f,
        <= 22 => 0.004f,
        _ => 0,
    };

    private static FontFace? FindInSystem(int character, bool isBold)
    {
        int which = isBold ? 1 : 0;
        foreach (var face in Opened[which])
        {
            if (face.Has(character))
                return face;
        }
        var unopened = Unopened[which] ??= SystemFonts.For(language, isBold).GetEnumerator();
        while (unopened.MoveNext())
        {
            Opened[which].Add(unopened.Current);
            if (unopened.Current.Has(character))
                return unopened.Current;
        }
        if (!_hasWarned && Opened[which].Count == 0)
            Log.Warning("No font for Chinese, Japanese and Korean was found on this system: their texts show as question marks. Installing Noto Sans CJK helps.");
        _hasWarned = true;
        return null;
    }
}
