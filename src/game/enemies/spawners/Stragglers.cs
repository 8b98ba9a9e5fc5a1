using Grimsquad.Combat;

namespace Grimsquad.Enemies;

/// <summary>Brings enemies back to the player who are already in play, but far away or idle.</summary>
public static class Stragglers
{
    /// <summary>In metres, for enemies that the player can't see.</summary>
    private const float LeftBehindDistance = 18;

    private static readonly List<ObjectInfo> Living = [];

    /// <summary>Sends all enemies that chase nobody after the player.</summary>
    public static void LeadAllTo(SceneObject player)
    {
        foreach (var info in FindLiving(player))
        {
            if (info.aiController is { chased: null } mind)
                mind.Chase(player);
        }
    }

    public static bool IsAnybodyInPicture(SceneObject player)
    {
        foreach (var info in FindLiving(player))
        {
            if (PictureEdge.Encloses(player.transform.position, info.obj.transform.position))
                return true;
        }
        return false;
    }

    /// <summary>Moves all enemies outside the picture to just beyond its edge.</summary>
    public static void FetchAllTo(SceneObject player)
    {
        foreach (var info in FindLiving(player))
        {
            if (!PictureEdge.Encloses(player.transform.position, info.obj.transform.position))
                FetchTo(player, info.obj);
        }
    }

    /// <summary>Brings enemies that the player has left behind closer and sends them after him.</summary>
    public static void CallAfter(SceneObject player, IReadOnlyList<SceneObject> enemies)
    {
        foreach (var enemy in enemies)
        {
            if (Vector3.Distance(player.transform.position, enemy.transform.position) < LeftBehindDistance
                || PictureEdge.Encloses(player.transform.position, enemy.transform.position))
                continue;
            FetchTo(player, enemy);
            enemy.Get<AIController>()?.Hunt(player);
        }
    }

    /// <summary>Moves an enemy to just outside the picture, ahead of the player if he is moving.</summary>
    public static void FetchTo(SceneObject player, SceneObject enemy)
    {
        var from = player.transform.position;
        var places = Fight.Instance?.pace.course is { } way
            ? SpawnerUtils.GetSpawnsAhead(from, way, 1) : SpawnerUtils.GetHiddenSpawns(from, 1);
        if (places.Count > 0)
            SpawnerUtils.Place(enemy, places[0]);
    }

    private static List<ObjectInfo> FindLiving(SceneObject player) =>
        LevelInfo.Instance!.getAliveObjectsInArea(player.transform.position, float.MaxValue, HealthType.TYPE_HOSTILE, Living);
}
