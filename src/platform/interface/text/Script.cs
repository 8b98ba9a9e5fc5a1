namespace Grimsquad.Platform;

/// <summary>Properties of characters for line breaking and font selection.</summary>
internal static class Script
{
    // Japanese and Chinese lines must not start with the first or end with the second group.
    private const string Closing = "、。，．：；？！）」』】〕〉》”’ーぁぃぅぇぉっゃゅょァィゥェォッャュョ・…,.:;?!)]}%";
    private const string Opening = "（「『【〔〈《“‘([{";

    /// <summary>Whether a character is Chinese, Japanese or Korean, including punctuation.</summary>
    public static bool IsAsian(int character) => IsKorean(character) || IsIdeographic(character);

    /// <summary>Whether a line can break between two characters.</summary>
    public static bool CanBreak(int before, int after)
    {
        if (after == ' ')
            return false;
        if (before == ' ')
            return true;
        if (before is '-' or '–' or '—')
            return !char.IsAsciiDigit((char)after);
        if (!IsIdeographic(before) && !IsIdeographic(after))
            return false;
        // Katakana words stay whole, and so do numbers with their counters.
        if (IsKatakana(before) && IsKatakana(after) || before is >= '0' and <= '9')
            return false;
        return !Closing.Contains((char)after) && !Opening.Contains((char)before) && before != ' ' && after != ' ';
    }

    /// <summary>
    /// Whether a Japanese phrase probably ends between two characters: its particles are written in hiragana, and most words begin with
    /// other letters. The polite お belongs to the word behind it.
    /// </summary>
    public static bool EndsPhrase(int before, int after) =>
        before is '、' or '。' || before != 'お' && IsHiragana(before) && !IsHiragana(after);

    private static bool IsHiragana(int character) => character is >= 0x3040 and < 0x30A0;

    /// <summary>The dot between words isn't a part of them.</summary>
    private static bool IsKatakana(int character) => character is >= 0x30A0 and < 0x3100 and not '・';

    private static bool IsKorean(int character) => character is >= 0x1100 and < 0x1200 or >= 0x3130 and < 0x3190 or >= 0xAC00 and < 0xD7B0;

    private static bool IsIdeographic(int character) =>
        character is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x32000
            && !IsKorean(character);
}
