namespace Grimsquad.Progression;

/// <summary>Loads chest definitions by name.</summary>
public sealed class ChestsConfig : Component
{
    public List<string> chests = [];
    public string pathToChestsFolder = "Config/TokenCurrencyChests/";

    private static ChestsConfig? instance;

    public static ChestsConfig? Instance => instance.IsAlive() ? instance : null;

    protected override void Awake()
    {
        if (!this.StaysUnless(instance))
            return;
        instance = this;
    }

    public TokenCurrencyChest? GetChest(string chestName) => Resources.Load<TokenCurrencyChest>(pathToChestsFolder + chestName);
}
