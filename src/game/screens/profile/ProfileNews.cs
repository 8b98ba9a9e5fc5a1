/*
 * Puts a mark with the number of unseen achievements on the profile button and updates it when the
 * player's level changes. Looking at achievements raises no such event, so ProfileScreen calls
 * Refresh through Instance when it closes.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Marks the way to the profile while it has new achievements.</summary>
public sealed class ProfileNews : Component
{
    private NewsMark _mark = null!;

    public static ProfileNews? Instance { get; private set; }

    public void Refresh() => _mark.Show(Math.Max(0, Achievements.earned - Achievements.seen), 0);

    protected override void Awake()
    {
        Instance = this;
        _mark = sceneObject.AddNewsMark(Get<Button>()!, "PROFILE", Place.TopRight(-18, -18), Calling.Nothing);
        Refresh();
    }

    protected override void OnEnable() => GameData.Instance.experience.LevelChanged += Refresh;

    protected override void OnDisable() => GameData.Find()?.experience.LevelChanged -= Refresh;

    /// <summary>
    /// Leaves Instance alone if another object has already taken it over.
    /// </summary>
    protected override void OnDestroy()
    {
        if (Instance == this)
            Instance = null;
    }
}
