using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>Watches the player's fight, to say at its end who has killed him, and what would have helped.</summary>
public sealed class LastMoments : Component
{
    private const int UnusedGear = 2;

    /// <summary>A player who has stayed within this distance for some seconds stood still.</summary>
    private const float Steps = 1.5f, StillSeconds = 3.5f;

    private Vector3 _place;
    private float _stoodSince;
    private HealthHandler? _health;

    private static List<string> fittingTips => GameData.Instance.GameSession.FittingTips;

    /// <summary>Who has killed the player; null while he lives.</summary>
    public Foe? killer { get => _health?.isDead() == true ? field : null; private set; }

    protected override void Start()
    {
        fittingTips.Clear();
        _health = Fight.leader?.Get<HealthHandler>();
        Scenes.Find<HarmList>()?.wasKilledBy += Note;
    }

    protected override void Update()
    {
        if (_health == null || Vector3.Distance(_health.transform.position, _place) < Steps)
            return;
        (_place, _stoodSince) = (_health.transform.position, Time.now);
    }

    private void Note(Foe foe)
    {
        killer = foe;
        fittingTips.Clear();
        fittingTips.AddRange(FindTips(foe, Bestiary.Get(foe.id).kind).Distinct());
    }

    /// <summary>Returns the ids of all tips that would have helped, the most important first.</summary>
    private IEnumerable<string> FindTips(Foe foe, EnemyKind kind)
    {
        if (Time.now > _stoodSince + StillSeconds && foe.means is Means.Blow or Means.Missile)
            yield return "HINT_STILL";
        if (foe.means != Means.Blow)
            yield return foe.means switch
            {
                Means.Bomb => "HINT_BOMBERS",
                Means.Fire => "HINT_FIRE",
                Means.Poison => "HINT_TOXIC",
                _ => "HINT_THROWERS",
            };
        if (foe.isGiant)
            yield return "HINT_GIANTS";
        else if (kind is { needsTrick: true, hint: { } trick })
            yield return trick;
        if (_health!.Get<AmmoHandler>() is { isReady: false })
            yield return "HINT_RELOAD";
        int ready = 0;
        foreach (var slot in Fight.Instance!.gear.all)
        {
            if (slot.id == EquipmentIds.NONE || !slot.sceneObject.activeSelf || slot.isInCooldown())
                continue;
            ready++;
            if (slot.id == EquipmentIds.HEALTH_PACK)
                yield return "HINT_HEALTH_PACK";
        }
        if (Fight.throng.isSurrounding)
            yield return "HINT_CORNERS";
        if (ready >= UnusedGear)
            yield return "HINT_GEAR";
        if (kind.hint is { } hint)
            yield return hint;
    }
}
