namespace Grimsquad.Progression;

/// <summary>A stage of the special event, with the mission for its mode.</summary>
public sealed class SpecialEventStage
{
    /// <summary>The <see cref="TournamentGameMode"/> minus 1.</summary>
    public int ModeNumber;

    public Mission? Mission;
    public string DescriptionId = "";

    public TournamentGameMode mode => (TournamentGameMode)(ModeNumber + 1);
}

public sealed class SpecialLiveEventStagesLookupHelper
{
    public List<SpecialEventStage> SpecialEventStagesLookupTable = [];

    public SpecialEventStage? GetSpecialEventStage(int ModeNumber) =>
        SpecialEventStagesLookupTable.Find(stage => stage.ModeNumber == ModeNumber);
}

/// <summary>A look of the special event on the events map.</summary>
public sealed class SpecialLiveEventScheme
{
    public string SwrveSchemeName = "";

    /// <summary>The character that it is about, if there is one.</summary>
    public CharacterIds leader = CharacterIds.CHARACTER_NONE;

    /// <summary>The mode whose island is used for it.</summary>
    public TournamentGameMode island;
}
