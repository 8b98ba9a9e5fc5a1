/*
 * Chests are resources found by folder plus name: the static Load uses the fixed folder, while
 * GetChest uses the component's own path, which can differ.
 */
namespace Grimsquad.Progression;

/// <summary>Loads chest definitions by name.</summary>
public sealed class ChestsConfig : Component
{
    /// <summary>The resource folder of the chests.</summary>
    public const string Folder = "Config/TokenCurrencyChests/";

    [ExternalOnly] public List<string> chests = [];
    [ExternalOnly] public string pathToChestsFolder = Folder;

    private static ChestsConfig? instance;

    /// <summary>
    /// Null until a component has registered in Awake, and again once that one fails IsAlive.
    /// </summary>
    [ExternalOnly] public static ChestsConfig? Instance => instance.IsAlive() ? instance : null;

    public static TokenCurrencyChest? Load(string name) => Resources.Load<TokenCurrencyChest>(Folder + name);

    protected override void Awake()
    {
        // Only overwrites the field when StaysUnless returns true for this component.
        if (this.StaysUnless(instance))
            instance = this;
    }

    [ExternalOnly]
    public TokenCurrencyChest? GetChest(string chestName) => Resources.Load<TokenCurrencyChest>(pathToChestsFolder + chestName);
}
