using System.Runtime.CompilerServices;

namespace Grimsquad.Tests;

/// <summary>Loads assets/settings.json before the first test, so that all tests run with the values that players have.</summary>
internal static class ShippedSettings
{
    [ModuleInitializer]
    internal static void Load() => Overrides.LoadShipped();
}
