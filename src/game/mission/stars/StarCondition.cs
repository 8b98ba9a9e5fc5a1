using Grimsquad.Progression;

namespace Grimsquad.Missions;

/// <summary>A star of a mission: what must be done for it, and how much of that.</summary>
public sealed class StarCondition(StarConditionScript script, string parameter)
{
    public readonly StarConditionScript StarConditionScript = script;
    public readonly string StarConditionParam = parameter;

    /// <summary>In a few words, such as "Finish within 4:00".</summary>
    public string getDescription() => Create().getDescription();

    /// <summary>A condition of its own, which can be followed through a mission.</summary>
    public StarConditionScript Create() => StarConditionScript.With(StarConditionParam);
}

/// <summary>What must be done for a star. The campaign's missions name one of each kind; what is played is a copy with a parameter.</summary>
public abstract class StarConditionScript
{
    private bool _success, _failure;

    /// <summary>The star is won, and stays so even if its condition is broken later.</summary>
    public event Action? onSuccess;

    public bool getIsSuccess() => _success;
    public bool getIsFailure() => _failure;

    /// <summary>How far it is, or how much of it is left, from 0 to 1.</summary>
    public abstract float getProgress();
    public abstract string getDescription();

    /// <summary>A number to watch while it isn't decided, such as the seconds left, and how it is written.</summary>
    public virtual int watched => 0;
    public virtual string getState() => "";

    /// <summary>What the player came without, if that puts it out of reach from the start.</summary>
    public string lack { get; private set; } = "";

    /// <summary>Whether it is about time, and how many seconds have passed.</summary>
    public virtual bool hasTimer() => false;
    public virtual float GetTimeElapsed() => 0;

    /// <summary>The mission begins.</summary>
    public virtual void init() { }

    /// <summary>Looks how it stands, in each frame of the mission.</summary>
    public virtual void update() { }

    internal StarConditionScript With(string parameter)
    {
        var copy = (StarConditionScript)MemberwiseClone();
        copy.setStarConditionValue(parameter);
        return copy;
    }

    protected virtual void setStarConditionValue(string parameter) { }

    protected static bool isMissionWon => MissionController.Instance?.AreAllMandatoryObjectivesCompleted() == true;

    protected void Succeed()
    {
        if (_success || _failure)
            return;
        _success = true;
        onSuccess?.Invoke();
    }

    protected void Fail() => _failure = true;

    /// <summary>It takes a card, of at least a level, that the player has with him.</summary>
    protected void Require(Skill card, int level, bool isInUse)
    {
        int own = card.IsLocked() ? 0 : GameData.Instance.getSkillLevel(card.Id) + 1; // as it is shown, from 1
        if (isInUse && own >= level)
            return;
        lack = own > 0 && isInUse ? string.Format(Localizer.text("STAR_LACKS_LEVEL"), own) : Localizer.text("STAR_LACKS_CARD");
        Fail();
    }

    /// <summary>0 for what is no whole number.</summary>
    protected static int ToNumber(string text) => int.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out int number) ? number : 0;
}
