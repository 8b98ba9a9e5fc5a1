/*
 * Keeps a heart and a number in step with the revives in the purse. It listens to the purse while
 * it is enabled, and each frame it moves beside the display of gems, if there is one.
 */
namespace Grimsquad.Screens;

/// <summary>Shows how many revives the player has left.</summary>
public sealed class UsableRevivesGameplayHandler : Component
{
    private const float Gap = 12;

    private CurrencyDisplayHandler? _gems;

    private Text _count = null!;

    private static Purse purse => GameData.Instance.purse;

    /// <param name="gems">The display of gems to stand beside, if there is one.</param>
    public static void Add(SceneObject canvas, CurrencyDisplayHandler? gems) =>
        canvas.AddRect<UsableRevivesGameplayHandler>("Revives", Place.TopRight(MenuPanel.Right, 36, 0, 52),
            revives => revives._gems = gems);

    protected override void Awake()
    {
        _count = sceneObject.AddAmount(Icons.Heart, "", Place.TopRight(0, 0));
        // Alone, it slides in by itself; beside the gems, LateUpdate sets its place instead.
        if (_gems == null)
            CurrencyDisplayHandler.SlideIn((RectTransform)_count.transform.parent!);
    }

    protected override void OnEnable()
    {
        purse.RevivesChanged += Show;
        // A change of 0 fills in the number without a burst, which is kept for a loss.
        Show(0);
    }

    protected override void LateUpdate()
    {
        if (_gems.IsAlive())
            ((RectTransform)transform).anchoredPosition = new Vector2(-MenuPanel.Right - _gems.width - Gap, _gems.above - 36);
    }

    /// <summary>
    /// Find can give null, and then there is no event to leave.
    /// </summary>
    protected override void OnDisable() => GameData.Find()?.purse.RevivesChanged -= Show;

    private void Show(int change)
    {
        _count.text = NumberToStringPool.Get[purse.revives];
        if (change < 0)
            Confetti.Burst(_count.rectTransform, Look.Bone, 5);
    }
}
