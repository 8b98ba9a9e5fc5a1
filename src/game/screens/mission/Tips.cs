namespace Grimsquad.Screens;

/// <summary>Tips for the next try. They answer how the player went down, and none comes twice in a row.</summary>
public static class Tips
{
    private static GameData game => GameData.Instance;

    /// <summary>Returns the id of the next tip: the best one for the last fight, or any other if none is left.</summary>
    public static string TakeNext()
    {
        var session = game.GameSession;
        string? next = session.FittingTips.Find(tip => tip != session.LastTip);
        for (int number = game.run.number; next == null || next == session.LastTip; number++)
            next = game.getCampaign().GetRandomMissionHint(number);
        session.FittingTips.Remove(next);
        return session.LastTip = next;
    }

    /// <summary>Notes a hint that the player has just read elsewhere.</summary>
    public static void NoteRead(string hintId)
    {
        game.GameSession.ToldHints.Add(hintId);
        game.GameSession.LastTip = hintId;
    }

    /// <summary>Returns the id of the text for the loading screen: what to know of the mission, or a tip if it was said before.</summary>
    public static string TakeForMission(string hintId) =>
        hintId != "" && game.GameSession.ToldHints.Add(hintId) ? hintId : TakeNext();
}
