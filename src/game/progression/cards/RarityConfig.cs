namespace Grimsquad.Progression;

/// <summary>A rarity: the price, cards and experience of each upgrade, by card level from 0.</summary>
public sealed class RaritySpecs : IListItem<RarityIds>
{
    public int[] UpgradePrices = [], CardsRequiredForLevel = [], XpGain = [];
    [ExternalOnly] public Color DarkColour, MediumColour, LightColour;
    public SoundIds ShowSoundId, AdditionalDelayedSoundId = SoundIds.SOUND_NONE;
    [SetOutside] public SoundIds AdditionalSoundId = SoundIds.SOUND_NONE;
    public float DelayOfTheSound;

    /// <summary>The price in coins. The last price applies to all higher levels.</summary>
    public int getPriceAtLevel(int level) => At(UpgradePrices, level);

    public int getRequiredTokensAtLevel(int level) => level < 0 ? 0 : At(CardsRequiredForLevel, level);

    public int getXpGain(int level) => At(XpGain, Math.Max(0, level));

    public string getRarityString() => Enum.IsDefined(id) ? Localizer.text($"RARITY_{id}") : "";

    private static int At(int[] values, int level) => values.Length == 0 ? 0 : values[Math.Min(level, values.Length - 1)];

    /// <summary>Applies the values from the settings.</summary>
    public void updateVariables()
    {
        string resource = $"CardsRarity_{id}";
        UpgradePrices = SWRVE.GetResourceAttributeArray(resource, "UpgradePrices", UpgradePrices);
        CardsRequiredForLevel = SWRVE.GetResourceAttributeArray(resource, "RequiredTokens", CardsRequiredForLevel);
        XpGain = SWRVE.GetResourceAttributeArray(resource, "XpGain", XpGain);
    }
}

public sealed class RarityConfig : ListConfig<RaritySpecs, RarityIds>;
