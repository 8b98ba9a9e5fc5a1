using Grimsquad.Progression;

namespace Grimsquad.State;

/// <summary>
/// Keeps which missions and objectives the player has won. Missions of the city map are stored by id, all others by their index in the
/// campaign, from 0.
/// </summary>
public sealed class MissionRecord(ProfileStore profile, Func<GalaxyCampaign> campaign)
{
    /// <summary>The number of the mission, or 0 for one of the city map.</summary>
    [ExternalOnly] public event Action<int>? Won;

    /// <summary>The index of the highest mission won; -1 for a new player, 0 without a profile.</summary>
    public int highest => profile.Player?.highestCompletedLevelIndex ?? 0;

    /// <summary>The number of missions won on the city maps of all chapters.</summary>
    public int wonOnCityMaps
    {
        get
        {
            int count = 0;
            foreach (var chapter in campaign().Chapters)
                count += chapter.GetAllMissions().Count(IsWon);
            return count;
        }
    }

    /// <summary>The first incomplete chapter, else the last one.</summary>
    public Chapter currentChapter => campaign().Chapters.Find(chapter => !IsWon(chapter)) ?? campaign().Chapters[^1];

    /// <summary>A mission of any chapter, by its id.</summary>
    public Mission? Find(string id) =>
        campaign().Chapters.SelectMany(static chapter => chapter.GetAllMissions()).FirstOrDefault(mission => mission.id == id);

    public bool IsWon(int index) => profile.Player.highestCompletedLevelIndex >= index;

    /// <summary>Whether a mission of the city map is won.</summary>
    public bool IsWon(Mission mission) =>
        profile.Player.GetMissionData(mission.id) is { isFinished: true } || IndexOf(mission) is >= 0 and var index && IsWon(index);

    public bool IsWon(Chapter chapter) => chapter.GetAllMissions().All(IsWon);

    /// <summary>
    /// The campaign index, from 0, of a mission that also lies on the city map; else -1. A victory on one map counts on both.
    /// </summary>
    public int IndexOf(Mission mission) => campaign().GetMissionIndex(mission);

    /// <summary>Records a victory. Returns whether it was the mission's first.</summary>
    public bool Win(int index)
    {
        bool isFirst = !IsWon(index);
        var player = profile.Edit();
        player.highestCompletedLevelIndex = Math.Max(player.highestCompletedLevelIndex, index);
        player.completedObjectives.GrowTo(index);
        Won?.Invoke(index + 1);
        return isFirst;
    }

    /// <inheritdoc cref="Win(int)"/>
    public bool Win(Mission mission)
    {
        var saved = profile.Edit().GetOrCreateMissionData(mission.id);
        bool isFirst = !saved.isFinished;
        (saved.isFinished, saved.completedObjectives) = (true, 0);
        Won?.Invoke(0);
        return isFirst;
    }

    /// <summary>Wins the campaign's first missions, for developers.</summary>
    public void WinFirst(int count)
    {
        for (int i = 0; i < count; i++)
            Win(i);
        profile.Save(isSync: true);
    }

    // Optional objectives

    public bool IsDone(int index, int objective) =>
        profile.Player.completedObjectives is var done && index < done.Count && (done[index] & 1 << objective) != 0;

    public bool IsDone(Mission mission, int objective) =>
        profile.Player.GetMissionData(mission.id) is { } saved && (saved.completedObjectives & 1 << objective) != 0;

    public void Finish(int index, int objective)
    {
        var done = profile.Edit().completedObjectives;
        done.GrowTo(index);
        done[index] |= (byte)(1 << objective);
    }

    public void Finish(Mission mission, int objective) =>
        profile.Edit().GetOrCreateMissionData(mission.id).completedObjectives |= (byte)(1 << objective);

    // Defeats

    // Missions of the campaign have their index as a key, those of the city map their id.

    public static string KeyOf(int index) => $"{index}";

    /// <summary>How often in a row the player has lost a mission. A victory or another lost mission ends the count.</summary>
    private int LossesOf(string mission) => profile.Player.lastLostMission == mission ? profile.Player.lossesOfLastLostMission : 0;

    public void Lose(string mission)
    {
        int losses = LossesOf(mission) + 1;
        (profile.Edit().lossesOfLastLostMission, profile.Edit().lastLostMission) = (losses, mission);
    }

    public void ForgetLosses(string mission)
    {
        if (LossesOf(mission) > 0)
            profile.Edit().lossesOfLastLostMission = 0;
    }
}
