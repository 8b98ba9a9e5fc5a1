using System.Runtime.InteropServices;
using System.Text;

namespace Grimsquad.Services;

/// <summary>What the game tells of itself to those who help.</summary>
public static class ErrorReporting
{
    /// <summary>The code of a lost connection.</summary>
    public const string NoConnection = "0.100.0";

    public static string version => typeof(ErrorReporting).Assembly.GetName().Version?.ToString(3) ?? "";
    public static string system => RuntimeInformation.OSDescription.Trim();

    private static string osName => OperatingSystem.IsWindows() ? "windows" : OperatingSystem.IsMacOS() ? "macos" : "linux";

    /// <summary>Such as "X64, 8 cores".</summary>
    public static string deviceModel => $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>The short form that support reads: a line for each fact, as Base64.</summary>
    public static string BuildReportData(string errorCode, string additionalData = "")
    {
        string lines = $"gv={version}\nec={errorCode}\ndm={Uri.EscapeDataString(deviceModel)}\nosn={osName}\nosv={system}\n";
        if (additionalData != "")
            lines += $"det={additionalData}\n";
        return Convert.ToBase64String(Encoding.UTF8.GetBytes(lines));
    }

    /// <summary>The address of a support page that knows whose game it is about. The player stays unnamed.</summary>
    public static string SupportSite(string address) =>
        $"{address}?appid=&aid=&did=&sid=&dm={Uri.EscapeDataString(deviceModel)}&osn={osName}&osv={Uri.EscapeDataString(system)}&storeid=0&gv={version}";
}
