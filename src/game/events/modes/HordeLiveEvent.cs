using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Presentation;

namespace Grimsquad.Events;

/// <summary>Clear one wave after the other. The score is the time that the player needs.</summary>
public sealed class HordeLiveEvent : LiveEventMode
{
    public HordeEnemySpawner hordeEnemySpawner = null!;

    /// <summary>
    /// Seconds without a kill after which the remaining enemies are brought near: while there are many, because one may have got lost, and
    /// for the last few of a wave, so that the player needn't search them.
    /// </summary>
    private const float LongestQuiet = 4, QuietOfLast = 1.5f;

    /// <summary>The number of kinds that are shown when a wave begins, the most dangerous first. More would cover the fight.</summary>
    private const int MostFaces = 3;

    /// <summary>
    /// An enemy that has moved less than LeastWay metres in StuckSeconds, and isn't near enough to be fighting, is stuck. Throwers stand
    /// for some seconds, too.
    /// </summary>
    private const float LeastWay = 2, StuckSeconds = 8, FightingRange = 3;

    /// <summary>The largest number of enemies left in a wave at which they hurry to the player.</summary>
    private const int LastOfWave = 8;

    /// <summary>The most enemies that were left in the current wave; 0 before it begins.</summary>
    private int _mostLeft;

    private int currentWave;
    private float _quietSince;

    /// <summary>The enemy that may be stuck, where it stands, and since when.</summary>
    private (SceneObject? enemy, Vector3 place, float since) _watched;

    /// <summary>Returns the number of cleared waves.</summary>
    public int GetCurrentWave() => currentWave;
    public int GetWavesCount() => hordeEnemySpawner.GetWavesCount();

    /// <summary>The wave that is fought, from 1.</summary>
    public int waveNumber => Math.Min(currentWave + 1, GetWavesCount());

    /// <summary>The enemies left in the current wave.</summary>
    public int enemiesLeft { get; private set; }

    /// <summary>The number of cleared waves and, as a fraction, the killed share of the current one.</summary>
    public float wavesDone => currentWave + (_mostLeft > 0 ? 1 - (float)enemiesLeft / _mostLeft : 0);

    public override int GetScore() => (int)MathF.Round(getActualTime() * TIMER_UPDATE_RATE);

    public override string GetStartDescription() => Lines(Localizer.text(kind.openingId));

    public override string GetSpecialEventStartDescription() => Lines(string.Format(Localizer.text(kind.stageOpeningId),
        LiveEventModeController.WriteTime(currentSpecialEventGoal)));

    protected override void objectiveAwake()
    {
        base.objectiveAwake();
        ObjectiveActivatedEvent += AnnounceWave;
        hordeEnemySpawner.WaveClearedCallback += WaveCleared;
        hordeEnemySpawner.GiantCame += AnnounceGiant;
        hordeEnemySpawner.EnemiesCountChangedCallback += count =>
            (enemiesLeft, _mostLeft, _quietSince) = (count, Math.Max(_mostLeft, count), Time.now);
    }

    protected override void objectiveUpdate()
    {
        base.objectiveUpdate();
        increaseTimer(Time.delta);
        bool isEnding = enemiesLeft <= LastOfWave;
        Fight.Instance?.pace.isHurried = isEnding;
        if (Time.now < _quietSince + (isEnding ? QuietOfLast : LongestQuiet) || enemiesLeft == 0)
            return;
        _quietSince = Time.now;
        var player = Fight.leader!;
        Stragglers.FetchAllTo(player);
        Stragglers.LeadAllTo(player);
        FreeLast(player);
    }

    /// <summary>Moves an enemy that is stuck inside the picture, where it isn't brought near like the others.</summary>
    private void FreeLast(SceneObject player)
    {
        if (hordeEnemySpawner.GetAnyEnemy() is not { } enemy)
            return;
        var place = enemy.transform.position;
        if (enemy != _watched.enemy || Vector3.Distance(place, _watched.place) >= LeastWay)
            _watched = (enemy, place, Time.now);
        else if (Time.now >= _watched.since + StuckSeconds && Vector3.Distance(place, player.transform.position) > FightingRange)
            Stragglers.FetchTo(player, enemy);
    }

    protected override float updateObjectiveProgress() => Math.Clamp((float)currentWave / GetWavesCount(), 0, 1);

    private void AnnounceWave()
    {
        string text = string.Format(Localizer.text("WAVE_X_SLASH_Y"), waveNumber, GetWavesCount());
        if (waveNumber == GetWavesCount())
            text += $"\n{Localizer.text("WAVE_LAST")}";
        Announce(text, SoundIds.SOUND_RESULTS_PANEL_SHOW, [.. hordeEnemySpawner.hordeWaves[currentWave].GetKinds().Take(MostFaces)]);
    }

    private static void AnnounceGiant(EnemyIds kind) =>
        Announce($"{Foe.NameOf(kind, isGiant: true)}\n{Localizer.text("GIANT_GUARDED")}", SoundIds.SOUND_RESULTS_PANEL_SHOW);

    private static void Announce(string text, SoundIds sound, params IReadOnlyList<Enemy> enemies)
    {
        LiveEventModeController.Instance!.ShowCenterText(text, enemies);
        AudioManager.Instance?.playSound(sound);
    }

    private void WaveCleared()
    {
        _mostLeft = 0;
        if (++currentWave > GetWavesCount())
            return;
        Announce(string.Format(Localizer.text("WAVE_X_COMPLETED"), currentWave, GetWavesCount()), SoundIds.SOUND_OBJECTIVE_COMPLETED);
        if (currentWave == GetWavesCount())
            return;
        CallLater(CenterInfo.Seconds, () =>
        {
            hordeEnemySpawner.SpawnNewWave();
            AnnounceWave();
        });
    }
}
