using System.Globalization;

namespace Grimsquad.Core;

/// <summary>The texts of whole numbers from 0 on, each made once, for counters that are shown in every frame. High ones aren't kept.</summary>
public sealed class NumberToStringPool
{
    private readonly string?[] _texts = new string?[10000];

    public static NumberToStringPool Get { get; } = new();

    public string this[int number] =>
        number < _texts.Length ? _texts[number] ??= ToText(number) : ToText(number);

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);
}
