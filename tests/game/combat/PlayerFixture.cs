using Grimsquad.Combat;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Combat;

/// <summary>A test that controls the player with mouse and keys.</summary>
public abstract class PlayerFixture : CombatFixture
{
    protected PlayerShootingHandler gun => level.player!.Get<PlayerShootingHandler>()!;
    protected AmmoHandler magazine => level.player!.Get<AmmoHandler>()!;
    protected HealthHandler health => level.player!.Get<HealthHandler>()!;
    protected static TargetAimJoystickHandler trigger => TargetAimJoystickHandler.Instance!;

    /// <summary>The record of the gun, with the values that it has for this player.</summary>
    protected WeaponSpecs weapon => gun.getSpecs()!;

    /// <summary>Number of shots in each burst of the gun.</summary>
    protected int shotsInBurst => (int)MathF.Round(weapon.fireBurstTime / weapon.GetCorrectedFireRate(1));

    protected void Enter(CharacterIds who = CharacterIds.CHARACTER_ASSAULT_RIFLE)
    {
        Input.MovePointer(new(700, 500));
        RunFrames(1); // so that the mouse rests when the player arrives
        TrialPlayer.Enter(default, who);
        RunFrames(5);
    }

    /// <param name="frame">The length of a frame in seconds.</param>
    protected static void Click(Key key, float frame = 1 / 60f)
    {
        Input.Set(key, true);
        RunFrames(2, frame);
        Input.Set(key, false);
        RunFrames(1, frame);
    }

    protected static void Hold(Key key)
    {
        Input.Set(key, true);
        RunSeconds(0.6f);
        Input.Set(key, false);
        RunFrames(2);
    }

    /// <summary>Moves the pointer to a place in the street.</summary>
    protected static void Point(Vector3 at)
    {
        var seen = Camera.main!.WorldToScreen(at);
        Input.MovePointer(new(seen.X, seen.Y));
        RunFrames(1);
    }

    protected static void Click()
    {
        Input.Set(PointerButton.Left, true);
        RunFrames(1);
        Input.Set(PointerButton.Left, false);
    }

    protected static List<BulletHandler> Shots()
    {
        List<BulletHandler> shots = [];
        Scenes.FindAll(shots);
        return shots;
    }

    protected int CountShots(float seconds)
    {
        int count = 0;
        gun.attackCallback = () => count++;
        RunSeconds(seconds);
        gun.attackCallback = null;
        return count;
    }

    protected bool IsFacing(float heading) => MathF.Abs(Headings.Between(level.player!.transform.heading, heading)) < 5;
}
