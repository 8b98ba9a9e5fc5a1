using System.Runtime.InteropServices;
using System.Text;

namespace Grimsquad.Services;

/// <summary>Information about the game for the support.</summary>
public static class ErrorReporting
{
    /// <summary>The error code of a lost connection.</summary>
    public const string NoConnection = "0.100.0";

    /// <summary>How messages to the player name it.</summary>
    public const string NoConnectionNote = $"(error: {NoConnection})";

    public static string version => typeof(ErrorReporting).Assembly.GetName().Version?.ToString(3) ?? "";
    public static string system => RuntimeInformation.OSDescription.Trim();

    private static string osName => OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "macos" : "linux";

    /// <summary>For example "X64, 8 cores".</summary>
    public static string deviceModel => $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>The report for the support: one fact a line, encoded as Base64.</summary>
    public static string BuildReportData(string errorCode, string additionalData = "")
    {
        string lines = $"gv={version}\nec={errorCode}\ndm={Uri.EscapeDataString(deviceModel)}\nosn={osName}\nosv={system}\n";
        if (additionalData != "")
            lines += $"det={additionalData}\n";
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(lines));
    }

    /// <summary>The address of the support page with the game's data. It doesn't identify the player.</summary>
    public static string SupportSite(string address) =>
        $"{address}?appid=&aid=&did=&sid=&dm={Uri.EscapeDataString(deviceModel)}&osn={osName}&osv={Uri.EscapeDataString(system)}&storeid=0&gv={version}";
}
