/*
 * Lets a tester change how the player and his squad fight, by typed commands. The switches write
 * static fields of Cheats, which keep the choice even where there is no player; some commands then
 * also pass it to objects that hold a setting of their own, such as health handlers. Commands that
 * act on the player himself go through the player property, directly or by Here, and end in a
 * CommandFault when it is null. The present functions only read the state.
 */
namespace Grimsquad.Combat;

/// <summary>Console commands for the player in a mission: invulnerability, damage and ammunition.</summary>
internal sealed class PlayerCommands : CommandSet
{
    private const string Nobody = "You are in no mission.";

    private static readonly Vector3 Push = new(0, 0, 1);

    /// <summary>
    /// Null also while the leader exists but is inactive, so commands then answer as if there were
    /// no mission.
    /// </summary>
    private static SceneObject? player => Fight.leader is { activeInHierarchy: true } here ? here : null;

    public override Command[] commands =>
    [
        new("godModeCmd", "You can't be hurt", [Argument.Switch], static args =>
        {
            // The field goes in by reference, so the parser has the present state at hand and
            // writes the new one into it. This comes before the player is looked up, and so works
            // without one.
            ConsoleManager.getBoolFromArgs(args, ref Cheats.godMode);
            player?.Get<HealthHandler>()?.SetGodMode(Cheats.godMode, "GodModeConsoleCommand");
            return $"God mode is {Word(Cheats.godMode)}";
        }) { present = static () => Word(Cheats.godMode), manual = "You are invincible: no hit costs health." },
        new("roboGodModeCmd", "Squad, turrets and decoys can't be hurt", [Argument.Switch], static args =>
        {
            ConsoleManager.getBoolFromArgs(args, ref Cheats.godModeRobo);
            List<HealthHandler> all = [];
            Scenes.FindAll(all);
            // Layers.RobotFriend picks the squad out of every health handler found. The loop
            // reaches those that exist at this moment, and runs for switching off as well as on.
            foreach (var health in all.Where(static health => health.sceneObject.layer == Layers.RobotFriend))
                health.SetGodMode(Cheats.godModeRobo, "RobotGodModeConsoleCommand");
            return $"Your squad {(Cheats.godModeRobo ? "can't" : "can")} be hurt";
        }) { present = static () => Word(Cheats.godModeRobo) },
        new("cooldownCmd", "Gear is ready again after a second", [Argument.Switch], static args =>
        {
            ConsoleManager.getBoolFromArgs(args, ref Cheats.cooldownCheat);
            // Refill runs after either change, on or off, but only during a fight with an active
            // player.
            if (player != null && Fight.Instance is { } level)
                level.gear.Refill();
            return Cheats.cooldownCheat ? "Gear is ready again after a second" : "Gear takes its time";
        }) { present = static () => Word(Cheats.cooldownCheat) },
        new("reloadCmd", "No reloading", [Argument.Switch], static args =>
        {
            ConsoleManager.getBoolFromArgs(args, ref Cheats.reloadCheat);
            return Cheats.reloadCheat ? "Weapons reload at once" : "Weapons take their time to reload";
        }) { present = static () => Word(Cheats.reloadCheat) },
        new("showPlayerDamageCmd", "Shows what hits cost you", [Argument.Switch], static args =>
        {
            // No argument flips the switch. Otherwise a word for "on" or any whole number but 0
            // turns it on: "2" is on, "0" is off.
            Cheats.showPlayerDamage = args == "" ? !Cheats.showPlayerDamage
                : ConsoleManager.isOnWord(args) || ConsoleManager.getIntFromArgs(args) != 0;
            // The health handler has its own flag for the numbers, so it is set along with the one
            // in Cheats.
            player?.Get<HealthHandler>()?.displayDamage = Cheats.showPlayerDamage;
            return $"Numbers over you are {Word(Cheats.showPlayerDamage)}";
        }) { present = static () => Word(Cheats.showPlayerDamage) },
        new("setDamageCmd", "How hard your weapon hits", [new("damage", "whole number; the weapon's own below 0")], SetDamage)
            { present = static () => Cheats.playerWeaponDamage < 0 ? "the weapon's own" : $"{Cheats.playerWeaponDamage}" },
        new("consoleAddAmmo", "Ammunition; as much as fits without a number", [Argument.Count], static args =>
        {
            // Two different faults can end this: Here throws without a player, and this one comes
            // when he has no AmmoHandler.
            if (Here().Get<AmmoHandler>() is not { } magazine)
                throw new CommandFault("Your weapon needs no ammunition.");
            magazine.consoleAddAmmo(args);
            return "There is ammunition again";
        }),
        new("AutoFireTriggerCmd", "Fires by itself at the enemy who is aimed at", [Argument.Switch], static args =>
        {
            // The state belongs to the trigger and not to Cheats. AutoFireTriggerCmd reads the
            // argument itself and returns what the answer reports.
            if (TargetAimJoystickHandler.Instance is not { } trigger)
                throw new CommandFault(Nobody);
            return $"Firing by itself is {Word(trigger.AutoFireTriggerCmd(args))}";
        }),
        new("killPlayerCmd", "You die", [], static _ =>
        {
            // The cast relies on the player's health handler being a PlayerHealthHandler, which
            // has fatalDamage.
            var health = (PlayerHealthHandler)Here().Get<HealthHandler>()!;
            // He dies by a hit and not by a direct change of his health. The hit may leave him
            // alive, so the answer asks isDead afterwards.
            health.getHit(new Hit(health.fatalDamage) { push = Push });
            return health.isDead() ? "You are dead" : "You can't be hurt now";
        }),
        new("SetDebugPlayerGlobalPositionCmd", "Puts you somewhere else",
            [new("x", "metres to the right on the map"), new("z", "metres up on it")], Move)
            { present = static () =>
                player?.transform.position is { } place ? FormattableString.Invariant($"{place.X:0} {place.Z:0}") : "nowhere",
                manual = "Teleports to the nearest ground." },
    ];

    private static string Word(bool isOn) => isOn ? "on" : "off";

    private static SceneObject Here() => player ?? throw new CommandFault(Nobody);

    private static string SetDamage(string args)
    {
        if (player?.Get<PlayerShootingHandler>() is not { } gun)
            throw new CommandFault(Nobody);
        // Without an argument nothing changes and the answer just tells the present damage. A
        // player with a gun is needed even for that.
        if (args != "")
        {
            // Any number below 0 brings back the weapon's own damage, while 0 is a real value and
            // gives "0 damage".
            Cheats.playerWeaponDamage = ConsoleManager.getIntFromArgs(args);
            // Must follow the change above, so that the weapon is equipped with the new value
            // already in place.
            gun.equipWeapon(GameData.Instance.getActiveWeapon());
        }
        return Cheats.playerWeaponDamage < 0 ? "Your weapon hits as hard as its card says"
            : $"Your weapon does {Cheats.playerWeaponDamage} damage";
    }

    private static string Move(string args)
    {
        var here = Here();
        string[] words = args.Split(' ');
        if (words.Length != 2)
            throw new CommandFault("This takes two numbers: metres to the right and up on the map.");
        // The second number is the map's upward direction, which is Z in the world: "12 -30"
        // becomes (12, 0, -30).
        var wanted = new Vector3(ConsoleManager.getFloatFromArgs(words[0]), 0, ConsoleManager.getFloatFromArgs(words[1]));
        if (!Navigation.TryNearest(wanted, 20, out var ground))
            throw new CommandFault("One can't stand anywhere near there.");
        // Reached only when ground was found, so a refused place leaves the player where he was.
        // The answer names the ground and not the wish, and the two can differ.
        here.transform.position = ground;
        return FormattableString.Invariant($"You are at {ground.X:0} {ground.Z:0}");
    }
}
