using Grimsquad.Screens;

namespace Grimsquad.Progression;

/// <summary>A stat that cards raise, such as health or cooldown.</summary>
public sealed class SkillUpgradeType(string name)
{
    /// <summary>The name of its remote-configuration attribute.</summary>
    public string name { get; } = name;

    public string Id { get; } = Skill.ToId(name);

    /// <summary>Resource path of its icon.</summary>
    public string Icon { get; } = $"Icons/Stats/{name}";

    /// <summary>How a value is shown: "{0}" stands for the number, "&lt;lang&gt;ID&lt;/lang&gt;" for a text. Empty shows the bare number.</summary>
    public string ValueDisplayFormat = "";

    /// <summary>What the stored value is multiplied by for display.</summary>
    public float DisplayedValueMultiplier = 1;

    public string GetShortDescription() => Localizer.text(Id);

    public string GetValueDisplayFormat()
    {
        const string Open = "<lang>", Close = "</lang>";
        int from = ValueDisplayFormat.IndexOf(Open, StringComparison.Ordinal);
        int to = from < 0 ? -1 : ValueDisplayFormat.IndexOf(Close, from, StringComparison.Ordinal);
        return to < 0
            ? ValueDisplayFormat
            : ValueDisplayFormat[..from] + Localizer.text(ValueDisplayFormat[(from + Open.Length)..to]) + ValueDisplayFormat[(to + Close.Length)..];
    }
}
