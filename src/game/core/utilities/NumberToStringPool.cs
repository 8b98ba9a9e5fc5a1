using System.Globalization;

namespace Grimsquad.Core;

/// <summary>The texts of whole numbers from 0 on, made once, for counters that are shown in every frame.</summary>
public sealed class NumberToStringPool
{
    private readonly List<string> _texts = new(501);

    public static NumberToStringPool Get { get; } = new();

    public string this[int number]
    {
        get
        {
            while (_texts.Count <= number)
                _texts.Add(_texts.Count.ToString(CultureInfo.InvariantCulture));
            return _texts[number];
        }
    }
}
