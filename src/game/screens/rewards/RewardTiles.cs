namespace Grimsquad.Screens;

/// <summary>A thing that is given, as it is shown on a tile.</summary>
internal readonly record struct RewardTile(Sprite picture, string name, Color? color = null)
{
    private const float Width = 220, Height = 230, Gap = 16;

    /// <summary>Adds them side by side, in the middle.</summary>
    public static void AddAll(SceneObject panel, float y, IReadOnlyList<RewardTile> rewards)
    {
        for (int i = 0; i < rewards.Count; i++)
            panel.AddReward(Place.Top((i - (rewards.Count - 1) / 2f) * (Width + Gap), y, Width, Height), rewards[i].picture, rewards[i].name, tint: rewards[i].color);
    }
}
