/*
 * Splits a text once and hands every caller the same mutable list.
 */
namespace Grimsquad.Core;

/// <summary>Names, one a line.</summary>
public sealed class NamesFetcher(string? text)
{
    /// <summary>
    /// Empty lines stay as names: "A\r\n" gives "A" and "".
    /// </summary>
    private readonly List<string> _names = text == null ? [] : [.. text.Split('\n').Select(line => line.Trim('\r'))];

    public List<string> getList() => _names;
}
