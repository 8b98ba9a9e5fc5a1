using System.Reflection;

namespace Grimsquad.Core;

/// <summary>The version and revision of this build.</summary>
public static class SVNRevision
{
    private const int Letters = 7;

    /// <summary>The revision of the sources; empty if it is unknown.</summary>
    public static string GetRevision()
    {
        string build = typeof(SVNRevision).Assembly.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion ?? "";
        string revision = build.Contains('+') ? build[(build.IndexOf('+') + 1)..] : "";
        return revision[..Math.Min(Letters, revision.Length)];
    }

    /// <summary>Version and revision as the settings screen shows them.</summary>
    public static string Describe()
    {
        string? version = typeof(SVNRevision).Assembly.GetName().Version?.ToString(3);
        return GetRevision() is { Length: > 0 } revision ? $"{version} r.{revision}" : $"{version}";
    }
}
