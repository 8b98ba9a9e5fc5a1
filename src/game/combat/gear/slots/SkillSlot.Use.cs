using Grimsquad.Presentation;

namespace Grimsquad.Combat;

/// <summary>Uses a slot's item and brings it into play.</summary>
public sealed partial class SkillSlot
{
    private const float DropHeight = 100, DropSeconds = 0.5f, Room = 0.5f, LandingHeight = 3, LandingDepth = 5;

    /// <summary>Metres around landing gear within which enemies are thrown back, and their speed in metres a second.</summary>
    private const float BumpWidth = 0.8f, BumpPace = 7;

    /// <summary>Seconds for which they can't attack.</summary>
    private const float ReelSeconds = 0.9f;

    /// <summary>The only layers that may be below gear where it is put.</summary>
    private const int Ground = 1 << Layers.TerrainPlane | 1 << Layers.IgnoreRaycast;

    private bool isPlayerAway => playerHealthHandler is { } health && (health.isDead() || !health.sceneObject.activeInHierarchy);

    /// <param name="target">The aimed place; zero lets the item choose.</param>
    public void activated(Vector3 target)
    {
        var fight = Fight.Instance!;
        if (_specs == null || isSpent || fight.gear.isAnyItemActive)
            return;
        bool isPlayers = face != null; // squad-mates' slots have no display
        if (isPlayers && (readyShare < 1 || isPlayerAway))
            return;
        if (Peek() is not { } item || FindPlace(item, target) is not { } place)
            return;
        fight.gear.isAnyItemActive |= item.isBlockingOtherActivations();

        (_timestamp, _cooldownReductionTime) = (Time.now, 0);
        updateInstanceCount(1);
        var use = new SkillInstance { timestamp = Time.now };
        if (_skillDuration > 0)
            _instances.Add(use);
        if (item.dropFromOrbit && PoolConfig.Take(PoolIds.POOLED_ITEM_BEACON) is { } beacon)
        {
            beacon.transform.position = place;
            beacon.Get<ItemBeacon>()?.init(_skillDelay);
        }
        // The fight runs the routine, because the owner may be switched off by then.
        fight.StartRoutine(Bring(item.dropFromOrbit, place, use));
        if (isPlayers)
            game.recordItemUsed(skillIndex);
    }

    /// <summary>Whether something other than ground is below a point.</summary>
    internal static bool IsBlocked(Vector3 above, float length)
    {
        const int Others = ~Ground;
        return Physics.SphereCast(above, Room, -Vector3.UnitY, out _, length, Others) || Physics.CheckSphere(above, Room, Others);
    }

    /// <summary>
    /// Returns a copy that only says where the item can be put. The pool hands it out again when the item comes into play.
    /// </summary>
    internal Activatable? Peek()
    {
        var item = Take()?.Get<Activatable>();
        item?.sceneObject.SetActive(false);
        item?.setOwner(_skillOwner);
        return item;
    }

    private SceneObject? Take()
    {
        EquipmentConfig.PreparePool(_specs!);
        return EquipmentConfig.getFromPool(_specs!.id);
    }

    private Vector3? FindPlace(Activatable item, Vector3 target)
    {
        var places = GetThrowableFromTo() ? item.getSpawnPosition(Vector3.Zero, FindThrowTarget(target))
            : item.getSpawnPosition(target, Vector3.Zero);
        foreach (var place in places)
        {
            if (!item.dropFromOrbit || !IsBlocked(place + new Vector3(0, LandingHeight, 0), LandingDepth))
                return place;
        }
        return null;
    }

    /// <summary>Without an aimed place, the best enemy in sight is the target.</summary>
    private Vector3 FindThrowTarget(Vector3 target)
    {
        if (target != Vector3.Zero || GetCanBePlacedAtPlayerPosition())
            return target;
        var thrower = _skillOwner!.transform;
        var from = thrower.position;
        if (_skillOwner.Get<Collider>() is { bounds: var body })
            from = body.center + new Vector3(0, 0, body.size.Z / 2);
        var enemy = !GetFindsClosestEnemyOnAutoAim() ? null
            : LevelInfo.Instance?.findClosestPriorityAdjusted(from, requireLoS: true, HealthType.TYPE_HOSTILE, GetPlacementRange(),
                usePlayerExcludingMask: true);
        return enemy?.transform.position ?? thrower.position + thrower.forward * GetPlacementRange();
    }

    /// <summary>Throws back the enemies who have walked to where gear lands. Giants stay.</summary>
    private static void MakeRoom(Vector3 place)
    {
        using var near = Nearby.Find(place, BumpWidth, HealthType.TYPE_HOSTILE);
        foreach (var info in near)
        {
            if (!info.healthHandler!.isGiant && info.ThrowBack(place, BumpPace))
                info.attackHandler?.Reel(ReelSeconds);
        }
    }

    private IEnumerator<Wait?> Bring(bool drops, Vector3 place, SkillInstance use)
    {
        if (_skillDelay > 0)
            yield return Wait.Seconds(_skillDelay);
        if (Take() is not { } item)
            yield break;
        use.skillObject = item;
        if (drops)
        {
            item.transform.position = place + new Vector3(0, DropHeight, 0);
            item.transform.TweenPosition(place, DropSeconds).SetEase(Ease.OutExpo);
            AudioManager.Instance?.playSoundAtPosition(SoundIds.SOUND_HORDE_CAPSULE_DROP, place);
            yield return Wait.Seconds(DropSeconds);
            MakeRoom(place);
        }
        var gear = item.Get<Activatable>()!;
        gear.setOwner(_skillOwner);
        if (gear.resetOnDropComplete)
        {
            List<IResetable> parts = [];
            item.GetAllInChildren(parts, includeInactive: true);
            foreach (var part in parts)
                part.reset();
        }
        item.transform.position = place;
        item.SetActive(true);
        gear.activate(_skillDuration > 0 ? Time.now + _skillDuration : -1);
    }
}
