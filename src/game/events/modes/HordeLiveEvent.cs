using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Events;

/// <summary>Clear one wave after the other. The score is the time that the player needs.</summary>
public sealed class HordeLiveEvent : LiveEventMode
{
    /// <summary>Metres that a group needs between its place and the picture.</summary>
    private const float GroupRoom = 4;

    public HordeEnemySpawner hordeEnemySpawner = null!;

    /// <summary>Seconds without a kill after which the remaining enemies are brought near, because one may have got lost.</summary>
    private const float LongestQuiet = 12;

    /// <summary>An enemy that has moved less than LeastWay metres meanwhile, and isn't near enough to be fighting, is stuck.</summary>
    private const float LeastWay = 2, FightingRange = 10;

    private int currentWave;
    private float _quietSince;
    private (SceneObject? enemy, Vector3 place) _last;

    /// <summary>Returns the number of cleared waves.</summary>
    public int GetCurrentWave() => currentWave;
    public int GetWavesCount() => hordeEnemySpawner.GetWavesCount();

    /// <summary>The last wave that was announced, from 1.</summary>
    public int announcedWave { get; private set; } = 1;

    /// <summary>The enemies left in the current wave.</summary>
    public int enemiesLeft { get; private set; }

    public override int GetScore() => (int)MathF.Round(getActualTime() * TIMER_UPDATE_RATE);

    public override string GetStartDescription() => Lines(Localizer.text(kind.openingId));

    public override string GetSpecialEventStartDescription() => Lines(string.Format(Localizer.text(kind.stageOpeningId),
        LiveEventModeController.WriteTime(currentSpecialEventGoal)));

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        ObjectiveActivatedEvent += AnnounceWave;
        hordeEnemySpawner.WaveClearedCallback += WaveCleared;
        hordeEnemySpawner.EnemiesCountChangedCallback += count => (enemiesLeft, _quietSince) = (count, Time.now);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        increaseTimer(Time.delta);
        if (Time.now < _quietSince + LongestQuiet || enemiesLeft == 0)
            return;
        _quietSince = Time.now;
        var player = LevelController.Instance!.player!;
        SpawnerUtils.FetchAllTo(player);
        SpawnerUtils.LeadAllTo(player);
        FreeLast(player);
    }

    /// <summary>Moves an enemy that is stuck inside the picture, where it isn't brought near like the others.</summary>
    private void FreeLast(SceneObject player)
    {
        if (hordeEnemySpawner.GetAnyEnemy() is not { } enemy)
            return;
        var place = enemy.transform.position;
        if (enemy == _last.enemy && Vector3.Distance(place, _last.place) < LeastWay
            && Vector3.Distance(place, player.transform.position) > FightingRange)
            SpawnerUtils.FetchTo(player, enemy);
        _last = (enemy, place);
    }

    protected override float updateObjectiveProgress() => Math.Clamp((float)currentWave / GetWavesCount(), 0, 1);

    private void AnnounceWave()
    {
        announcedWave = currentWave + 1;
        LiveEventModeController.Instance!.ShowCenterText(string.Format(Localizer.text("WAVE_X_SLASH_Y"), announcedWave, GetWavesCount()));
        AudioManager.Instance?.playSound(SoundIds.SOUND_RESULTS_PANEL_SHOW);
    }

    private void WaveCleared()
    {
        if (++currentWave > GetWavesCount())
            return;
        LiveEventModeController.Instance!.ShowCenterText(string.Format(Localizer.text("WAVE_X_COMPLETED"), currentWave, GetWavesCount()));
        AudioManager.Instance?.playSound(SoundIds.SOUND_OBJECTIVE_COMPLETED);
        if (currentWave < GetWavesCount())
            CallLater(SWRVE.GetResourceAttribute("Horde", "BreathingSpace", CenterInfo.Seconds), NextWave);
    }

    /// <summary>
    /// Lets the next wave appear just outside the picture. Only the first one has a long way, so that the pauses don't grow.
    /// </summary>
    private void ComeFromNear()
    {
        var player = LevelController.Instance!.player!.transform.position;
        List<Vector3> points = [];
        foreach (var place in SpawnerUtils.GetHiddenSpawns(player, 1))
        {
            if (Navigation.TryNearest(place + Vector3.Normalize(place - player) * GroupRoom, GroupRoom, out var ground))
                points.Add(ground);
        }
        if (points.Count > 0)
            hordeEnemySpawner.AttachSpawnPoints(points);
    }

    private void NextWave()
    {
        ComeFromNear();
        hordeEnemySpawner.SpawnNewWave();
        AnnounceWave();
    }
}
