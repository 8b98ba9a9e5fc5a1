/*
 * Gives derived tests the player's gun, magazine and health, and helpers that set input and then
 * run frames so that the game reacts. Enter has to come first, as the properties look the player
 * up at each access.
 */
using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Tests.Combat;

/// <summary>A test that controls the player with mouse and keys.</summary>
public abstract class PlayerTest : CombatTest
{
    protected PlayerShootingHandler gun => level.player!.Get<PlayerShootingHandler>()!;
    protected AmmoHandler magazine => level.player!.Get<AmmoHandler>()!;
    protected HealthHandler health => level.player!.Get<HealthHandler>()!;

    protected void Enter(CharacterIds who = CharacterIds.CHARACTER_ASSAULT_RIFLE)
    {
        SquadLeader.Enter(default, who);
        Input.MovePointer(new(700, 500));
        RunFrames(5);
    }

    protected static void Click(Key key)
    {
        Input.Set(key, true);
        RunFrames(2);
        Input.Set(key, false);
        RunFrames(1);
    }

    protected static void Click()
    {
        Input.Set(PointerButton.Left, true);
        RunFrames(1);
        // No frame follows the release, so the game notices it only when the caller runs one.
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
        // Replaces any callback set before, and leaves none behind.
        gun.attackCallback = () => count++;
        RunSeconds(seconds);
        gun.attackCallback = null;
        return count;
    }
}
