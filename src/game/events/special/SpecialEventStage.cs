using Grimsquad.Progression;

namespace Grimsquad.Events;

/// <summary>A stage of the special event: the mission that is played for a mode.</summary>
public sealed class SpecialEventStage
{
    /// <summary>The <see cref="TournamentGameMode"/> less 1.</summary>
    public int ModeNumber;

    public Mission? Mission;
    public string DescriptionId = "";

    public TournamentGameMode mode => (TournamentGameMode)(ModeNumber + 1);
}

public sealed class SpecialLiveEventStagesLookupHelper
{
    public List<SpecialEventStage> SpecialEventStagesLookupTable = [];

    public SpecialEventStage? GetSpecialEventStage(int ModeNumber) => SpecialEventStagesLookupTable.Find(stage => stage.ModeNumber == ModeNumber);
}

/// <summary>A look of the special event on the events map.</summary>
public sealed class SpecialLiveEventScheme
{
    public string SwrveSchemeName = "";

    /// <summary>Whom it is about; nobody for most.</summary>
    public CharacterIds leader = CharacterIds.CHARACTER_NONE;

    /// <summary>The mode whose island stands for it.</summary>
    public TournamentGameMode island;
}
