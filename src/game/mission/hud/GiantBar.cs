using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Missions;

/// <summary>
/// The bar at the bottom of the picture for the giant that the player fights: its name, its health, and whether it is on its guard. What
/// can't wait, it says over the giant (<see cref="GiantCall"/>). Other giants have their bars above them.
/// </summary>
[Order(3)] // runs after the giants and their choice, so that its advice disappears with the next ring
public sealed class GiantBar : Element
{
    /// <summary>In canvas units. A name and an advice fit beside each other.</summary>
    public const float Width = MessageRow.Width;

    public static readonly Lettering Lettering = Widgets.Lettering.StrongBody.At(22);

    private const float Seconds = 0.25f;

    /// <summary>In canvas units: from the ground under a fallen giant up to the sign with what it leaves.</summary>
    private const float AboveFallen = 150;

    public Text title = null!, advice = null!;
    public Bar health = null!;
    public Group all = null!;
    public GiantCall call = null!;

    /// <summary>Whether it is still in the picture.</summary>
    public bool isShown => all.alpha > 0.01f;

    private Fury? _giant;
    private float _staysUntil;
    private string _advice = "";

    protected override void Awake() => all.alpha = 0;

    protected override void OnEnable() => Fight.Instance?.giantFell += Celebrate;

    protected override void OnDisable() => Fight.Instance?.giantFell -= Celebrate;

    private static void Celebrate(SceneObject giant, int coins, int gems)
    {
        if (Fight.leader is not { } player || !PictureEdge.Encloses(player.transform.position, giant.transform.position))
            return;
        AudioManager.Instance?.playSound(SoundIds.SOUND_TROPHY_SHOW_NOTIFICATION);
        LootSign.Show(giant.transform.position, AboveFallen, Localizer.text("GIANT_DOWN"), (Icons.Coin, coins), (Icons.Gem, gems));
    }

    protected override void Update()
    {
        var giant = Fight.throng.giant?.Get<Fury>();
        all.alpha = Motion.Follow(all.alpha, giant == null && Time.now >= _staysUntil ? 0 : 1, Seconds);
        if (giant != _giant)
        {
            if (giant != null)
                title.text = Foe.NameOf(giant.Get<AIController>()!.enemyId, isGiant: true);
            else if (!_giant.IsAlive() || _giant.health.isDead())
                (health.value, _advice, advice.text, _staysUntil) = (0, "", "", Time.now + LootSign.Seconds);
            _giant = giant;
        }
        if (giant == null)
        {
            call.Hush();
            return;
        }
        health.value = giant.health.getHealthPercentage();
        if (giant.isOpen && PictureEdge.Encloses(Fight.leader!.transform.position, giant.transform.position))
            call.Say(giant, "GIANT_OPEN", Look.Lamp, giant.openShare);
        else if (Fight.throng.isWarnedOfGiant && giant.warning is { } danger)
            call.Say(giant, danger, Look.Brick);
        else
            call.Hush();
        bool isElsewhere = giant.prey is { } prey && prey != Fight.leader && Fury.FindLeaderNear(giant.sceneObject) == null;
        Advise(call.isSaying || giant.isOpen ? "" : giant.isFurious ? "GIANT_FURIOUS" : giant.isLastStand ? "GIANT_UNGUARDED"
            : isElsewhere ? "GIANT_ELSEWHERE" : "GIANT_GUARDED");
    }

    private void Advise(string id)
    {
        if (id != _advice)
            (_advice, advice.text) = (id, id == "" ? "" : Localizer.text(id));
    }
}
