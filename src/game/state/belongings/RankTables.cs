using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>The ranks and their rewards. They are read anew in each scene, since the settings choose between them.</summary>
public sealed class RankTables
{
    internal const string RepeatedPath = "Config/PlayerLevels/VariantInf/AllVantorInfiniteLevels";
    internal const string ReplacingPath = "Config/PlayerLevels/InfiniteOverride/InfiniteOverrideLevels";

    private VantorLevels? _defined, _repeated, _replacing;

    private static string variant => SWRVE.GetResourceAttribute("Ranks", "ConfigVariant", "B");

    public VantorLevels defined => _defined ??= Load(DefinedPath(variant));

    /// <summary>The ranks that repeat after the defined ones.</summary>
    public VantorLevels repeated => _repeated ??= Load(RepeatedPath);

    /// <summary>Ranks that replace single repeated ones.</summary>
    public VantorLevels replacing => _replacing ??= Load(ReplacingPath);

    public void Forget() => _defined = _repeated = _replacing = null;

    internal static string DefinedPath(string variant) => $"Config/PlayerLevels/Variant{variant}/AllVantorLevels{variant}";

    private static VantorLevels Load(string path) => Resources.Load<VantorLevels>(path)!;
}
