namespace Grimsquad.State;

/// <summary>Keeps the player's experience and level, and knows how much each level takes. The level equals the rank's number.</summary>
public sealed class Experience(ProfileStore profile)
{
    private static readonly int[] DefaultSteps = [3500, 4000, .. Enumerable.Range(0, 28).Select(i => 4900 + 1400 * i)];

    private int[]? _steps;
    private float _growth = 1.05f;

    public event Action? LevelChanged;
    public event Action? Changed;

    public int level => profile.Player.level;

    /// <summary>The experience since the last level.</summary>
    public int rest => profile.Player.xpRest;

    /// <summary>The experience needed from level i + 1 to the next.</summary>
    public int[] steps
    {
        get
        {
            if (_steps == null)
                ReadSettings();
            return _steps!;
        }
    }

    /// <summary>The progress to the next level, from 0 to 1.</summary>
    public float progress => (float)rest / StepTo(level + 1);

    public int missing => StepTo(level + 1) - rest;

    public int total => (int)Math.Min(int.MaxValue, (long)TotalAt(level) + rest);

    /// <summary>Rereads the settings, which may have changed since the last scene.</summary>
    public void ReadSettings()
    {
        _steps = SWRVE.GetResourceAttributeArray("Player", "Experience", DefaultSteps);
        if (_steps.Length == 0 || _steps.Any(static step => step <= 0))
        {
            Debug.LogWarning("\"Experience\" of \"Player\" among the overrides has to be a list of numbers above 0; the game's own count.");
            _steps = DefaultSteps;
        }
        _growth = SWRVE.GetResourceAttribute("Player", "InfiniteExpAddon", 1.05f);
    }

    /// <summary>Adds experience and raises the level as far as it reaches.</summary>
    public void Add(int xp)
    {
        var player = profile.Edit();
        int before = level;
        (player.level, player.xpRest) = Climb(before, (long)rest + xp);
        if (level != before)
            LevelChanged?.Invoke();
        Changed?.Invoke();
    }

    public void SetLevel(int target)
    {
        var player = profile.Edit();
        int before = level;
        (player.level, player.xpRest) = (target, 0);
        if (target == before)
            return;
        LevelChanged?.Invoke();
        Changed?.Invoke();
    }

    /// <summary>The total experience from level 1 to the start of a level.</summary>
    public int TotalAt(int level)
    {
        long sum = 0;
        int step = 0;
        for (int i = 0; i < level - 1 && sum < int.MaxValue; i++)
            sum += step = StepAfter(step, i);
        return (int)Math.Min(sum, int.MaxValue);
    }

    /// <summary>
    /// The experience needed to reach a level from the level <paramref name="fromLevel"/>; -1 stands for the previous one.
    /// </summary>
    public int Needed(int level, int fromLevel = -1) =>
        level < 2 ? 0 : fromLevel == -1 ? StepTo(level) : TotalAt(level) - TotalAt(level + fromLevel);

    /// <summary>The level and the remaining experience that a total of experience leads to.</summary>
    public (int level, int rest) Climb(int level, long pool)
    {
        int step = StepTo(level + 1);
        while (step > 0 && pool >= step)
        {
            pool -= step;
            step = StepAfter(step, level++);
        }
        return (level, (int)Math.Clamp(pool, int.MinValue, int.MaxValue));
    }

    /// <summary>The progress to the next level that a total of experience leads to.</summary>
    public float ProgressAfter(int level, long pool)
    {
        (level, int rest) = Climb(level, pool);
        return (float)rest / StepTo(level + 1);
    }

    /// <summary>The experience needed from the previous level to this one.</summary>
    private int StepTo(int level)
    {
        if (level < 2)
            return 0;
        int last = steps.Length - 1;
        int step = steps[Math.Min(level - 2, last)];
        for (int i = last + 1; i <= level - 2 && step < int.MaxValue; i++)
            step = StepAfter(step, i);
        return step;
    }

    /// <summary>Step i of the table. Beyond its end, each step is the previous one times a factor.</summary>
    private int StepAfter(int previous, int i) =>
        i < steps.Length ? steps[i] : (int)Math.Min(int.MaxValue, (double)((float)previous * _growth));
}
