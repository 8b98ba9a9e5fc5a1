namespace Grimsquad.Progression;

/// <summary>A star of a mission: its condition and the parameter.</summary>
public sealed class StarCondition(StarConditionScript script, string parameter)
{
    public readonly StarConditionScript StarConditionScript = script;
    public readonly string StarConditionParam = parameter;

    /// <summary>Returns a short description, such as "Finish within 4:00".</summary>
    [ExternalOnly] public string getDescription() => Create().getDescription();

    /// <summary>Creates a condition that can be followed through a mission.</summary>
    public StarConditionScript Create() => StarConditionScript.With(StarConditionParam);
}

/// <summary>
/// The condition of a star. The campaign's missions share one of each kind; a mission that is played uses a copy with a parameter.
/// </summary>
public abstract class StarConditionScript
{
    /// <summary>A star is at risk when less than this share of what it allows is left.</summary>
    private const float LittleRoom = 0.25f;

    private bool _success, _failure;

    /// <summary>Raised when the star is won. It stays won even if its condition is broken later.</summary>
    public event Action? onSuccess;

    public bool getIsSuccess() => _success;
    public bool getIsFailure() => _failure;

    /// <summary>Returns the progress, or the share that is left, from 0 to 1.</summary>
    public virtual float getProgress() => room;
    public abstract string getDescription();

    /// <summary>Returns why the player has lost the star, in a few words.</summary>
    public virtual string getLoss() => getDescription();

    /// <summary>A number to watch until the star is decided, such as the seconds left, and its text.</summary>
    public virtual int watched => 0;
    public virtual string getState() => "";

    /// <summary>The same for a message, which has more room than the list of stars.</summary>
    public virtual string getFullState() => getState();

    /// <summary>The share that is left of what the star allows, such as time or hits. 1 for stars that can't be lost.</summary>
    public virtual float room => 1;

    /// <summary>Whether a warning fits what is happening now.</summary>
    public virtual bool isWarningDue => true;

    /// <summary>Whether the star may be lost soon.</summary>
    public bool isAtRisk => !_success && !_failure && room < LittleRoom;

    /// <summary>The card that the player has to change, if that loses the star from the start, and what is wrong with it.</summary>
    public Skill? lacking { get; private set; }
    public string lack { get; private set; } = "";

    /// <summary>Whether it has a time limit, and the seconds that have passed.</summary>
    public virtual bool hasTimer() => false;
    public virtual float GetTimeElapsed() => 0;

    /// <summary>Called when the mission begins.</summary>
    public virtual void init() { }

    /// <summary>Checks the condition. Called in each frame of the mission.</summary>
    public virtual void update() { }

    internal StarConditionScript With(string parameter)
    {
        var copy = (StarConditionScript)MemberwiseClone();
        copy.setStarConditionValue(parameter);
        return copy;
    }

    /// <summary>The star when a hand-made mission returns in a harder form.</summary>
    internal virtual StarCondition Harden(string parameter) => new(this, parameter);

    protected virtual void setStarConditionValue(string parameter) { }

    protected void Succeed()
    {
        if (_success || _failure)
            return;
        _success = true;
        onSuccess?.Invoke();
    }

    protected void Fail() => _failure = true;

    /// <summary>Loses the star unless the player uses a card of at least a level.</summary>
    protected void Require(Skill card, int level, bool isInUse)
    {
        int own = card.IsLocked() ? 0 : GameData.Instance.cards.LevelOf(card.Id) + 1; // levels are shown from 1
        if (isInUse && own >= level)
            return;
        lacking = card;
        lack = own > 0 && isInUse ? string.Format(Localizer.text("STAR_LACKS_LEVEL"), own)
            : Localizer.text(card.Category == SkillCategory.CharacterSkill ? "STAR_LACKS_LEADER" : "STAR_LACKS_CARD");
        Fail();
    }

    /// <summary>Returns 0 for texts that are no whole number.</summary>
    protected static int ToNumber(string text) =>
        int.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out int number) ? number : 0;
}
