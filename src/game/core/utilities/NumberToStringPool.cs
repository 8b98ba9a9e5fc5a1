using System.Globalization;

namespace Grimsquad.Core;

/// <summary>Cached texts of whole numbers from 0 on, for counters that are shown in every frame. Large numbers aren't cached.</summary>
public sealed class NumberToStringPool
{
    private readonly string?[] _texts;
    private readonly Func<int, string> _format;

    /// <param name="step">Every number divisible by this is created at once, the others on demand.</param>
    private NumberToStringPool(int count, int step, Func<int, string> format)
    {
        (_texts, _format) = (new string?[count], format);
        for (int i = 0; i < count; i += step)
            _texts[i] = format(i);
    }

    public static NumberToStringPool Get { get; } = new(10000, 1, ToText);

    /// <summary>Numbers formatted by <see cref="Utils.FormatCount"/>.</summary>
    public static NumberToStringPool Counts { get; } = new(30000, 10, Utils.FormatCount);

    /// <summary>Numbers with a plus sign.</summary>
    public static NumberToStringPool Gains { get; } = new(1000, 1000, static number => $"+{number}");

    public string this[int number] =>
        (uint)number < _texts.Length ? _texts[number] ??= _format(number) : _format(number);

    public void Forget() => Array.Clear(_texts);

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);
}
