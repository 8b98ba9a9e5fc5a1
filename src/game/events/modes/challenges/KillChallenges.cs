using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Events;

/// <summary>Kill a number of enemies.</summary>
public class KillEnemiesChallenge : SingleChallenge
{
    public int enemiesToKill;

    private int killedEnemies;

    public override string ChallengeTranslatedText => string.Format(Localizer.text("OBJECTIVE_KILL_X_ENEMIES"), enemiesToKill);

    public override void ResetChallenge()
    {
        base.ResetChallenge();
        killedEnemies = 0;
    }

    public override void NoteKill(SceneObject enemy, HealthHandler health) => Reach(++killedEnemies / (float)enemiesToKill);
}

/// <summary>Kill a number of enemies with anything but the weapon.</summary>
public sealed class KillEnemiesWithGearChallenge : KillEnemiesChallenge
{
    public override string ChallengeTranslatedText => string.Format(Localizer.text("KILL_X_ENEMIES_WITH_GEAR"), enemiesToKill);

    public override void NoteKill(SceneObject enemy, HealthHandler health)
    {
        if (!health.isLastDamageFromPlayer)
            base.NoteKill(enemy, health);
    }
}

/// <summary>Kill as many enemies as possible before the time is over. Each one gives a point at once.</summary>
public class KillAsManyEnemiesAsPossibleChallenge : SingleChallenge
{
    public float timeToKillEnemies;

    private float time;

    public override string ChallengeTranslatedText => string.Format(Localizer.text("KILL_ENEMIES_IN_Y_SECONDS"), (int)timeToKillEnemies);

    public override bool paysByPiece => true;

    public override void ResetChallenge()
    {
        base.ResetChallenge();
        time = 0;
    }

    public override void UpdateChallenge()
    {
        Reach(time / timeToKillEnemies);
        time += Time.delta;
    }

    public override void NoteKill(SceneObject enemy, HealthHandler health) => challengeRushLiveEvent.IncreaseChallengesDoneCounter(1);
}

/// <summary>The same with anything but the weapon. All gear is ready at the start, because it recharges too slowly for the time.</summary>
public sealed class KillAsManyEnemiesWithGearAsPossibleChallenge : KillAsManyEnemiesAsPossibleChallenge
{
    public override void ResetChallenge()
    {
        base.ResetChallenge();
        foreach (var slot in LevelController.Instance!.gear.all)
            slot.BeReady();
    }

    public override string ChallengeTranslatedText =>
        string.Format(Localizer.text("KILL_ENEMIES_WITH_GEAR_IN_Y_SECONDS"), (int)timeToKillEnemies);

    public override void NoteKill(SceneObject enemy, HealthHandler health)
    {
        if (!health.isLastDamageFromPlayer)
            base.NoteKill(enemy, health);
    }
}

public sealed class KillEliteChallenge : SingleChallenge
{
    public override string ChallengeTranslatedText => Localizer.text("OBJECTIVE_KILL_ELITE");

    public override void NoteKill(SceneObject enemy, HealthHandler health)
    {
        if (enemy.Get<EliteEnemyHandler>() != null)
            Reach(1);
    }
}
