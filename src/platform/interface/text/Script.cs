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
        return !Closing.Contains((char)after) && !Opening.Contains((char)before) && before != ' ' && after != ' ';
    }

    private static bool IsKorean(int character) => character is >= 0x1100 and < 0x1200 or >= 0x3130 and < 0x3190 or >= 0xAC00 and < 0xD7B0;

    private static bool IsIdeographic(int character) =>
        character is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000 and < 0x32000
            && !IsKorean(character);
}
