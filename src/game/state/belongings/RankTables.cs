using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>The ranks and their rewards. They are read anew in each scene, since the settings choose between them.</summary>
public sealed class RankTables
{
    private VantorLevels? _defined, _repeated, _replacing;

    private static string variant => SWRVE.GetResourceAttribute("Ranks", "ConfigVariant", "B");

    public VantorLevels defined => _defined ??= Load($"Variant{variant}/AllVantorLevels{variant}");

    /// <summary>The ranks that repeat after the defined ones.</summary>
    public VantorLevels repeated => _repeated ??= Load("VariantInf/AllVantorInfiniteLevels");

    /// <summary>Ranks that replace single repeated ones.</summary>
    public VantorLevels replacing => _replacing ??= Load("InfiniteOverride/InfiniteOverrideLevels");

    public void Forget() => _defined = _repeated = _replacing = null;

    private static VantorLevels Load(string path) => Resources.Load<VantorLevels>($"Config/PlayerLevels/{path}")!;
}
