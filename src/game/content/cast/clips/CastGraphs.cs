/*
 * Builds the state machines that turn an animator's parameters into movement for zombies, squad
 * members and killed bodies. Zombie makes a new graph on each call, while Soldier and Fallen are
 * one graph each, shared by the bodies that use them. In the two graphs of the living, a base
 * layer carries the gait and further layers take over the arms, the head or more. AddDeaths gives
 * the same falls to all three graphs. Parameter and state names are plain strings, so they must
 * match what the calling code sets, letter for letter.
 */
using Grimsquad.Content.Weapons;

namespace Grimsquad.Content;

/// <summary>The animation graph of each kind of body.</summary>
internal static class CastGraphs
{
    /// <summary>
    /// The graph of zombies: they rise, stand, walk with "Forward", and attack on triggers. Giants, with "MovementSpeed" well below 1, walk
    /// with heavy steps.
    /// </summary>
    public static AnimationGraph Zombie(Manner manner, Clip attack, FigureMotion? stand = null, FigureMotion? stroll = null,
        FigureMotion? walk = null, Manner? giant = null) => new(graph =>
        {
            // With both speeds at 1 the clips keep their own pace, and MovementSpeed lies past the
            // 0.9 key below, which gives the ordinary gait.
            graph.Set("MovementSpeed", 1);
            graph.Set("AttackSpeed", 1);
            // The optional stand, stroll and walk replace only the ordinary gait. A giant's steps
            // come from this manner, so pass giant as well to change them.
            giant ??= manner.AsGiant();
            var body = graph.AddLayer("Base");
            var spawn = body.Add("spawn", ZombieClips.Rise);
            // MovementSpeed does two things here: it picks the gait and sets its pace, so at 0.6
            // the giant's steps also play more slowly.
            var move = body.Add("move", new Blend("MovementSpeed",
                (0.6f, new Blend("Forward", (0, giant.Stand()), (0.4f, giant.Stroll()), (1, giant.Walk()))),
                (0.9f, new Blend("Forward", (0, stand ?? manner.Stand()), (0.4f, stroll ?? manner.Stroll()), (1, walk ?? manner.Walk())))),
                speedBy: "MovementSpeed", isUneven: true);
            var strike = body.Add("attack", attack, speedBy: "AttackSpeed");
            var strikeTwice = body.Add("double attack", ZombieClips.DoubleClaw, speedBy: "AttackSpeed");
            var spit = body.Add("spit", ZombieClips.Spit);
            var paw = body.Add("before charge", ZombieClips.Paw);
            var charge = body.Add("charge", Manners.Charge.Walk());
            var dazed = body.Add("stunned", ZombieClips.Dazed);
            var whirl = body.Add("whirlwind", ZombieClips.Whirl);

            // No transition leads back to spawn, so a zombie rises only at the start.
            spawn.Then(move, 0.25f);
            body.FromAny(strike, 0.1f).When("Attack");
            body.FromAny(strikeTwice, 0.1f).When("DoubleAttack");
            body.FromAny(spit, 0.1f).When("Spit");
            body.FromAny(paw, 0.2f).When("PreChargeStart");
            body.FromAny(dazed).When("StartStunned");
            body.FromAny(whirl).When("Whirlwind");
            strike.Then(move, 0.2f);
            strikeTwice.Then(move, 0.2f);
            spit.Then(move, 0.25f);
            // Pawing has no time limit; it waits for PlayerInRange. The charge returns to move
            // only when the wait is over and Forward has also dropped below 0.05.
            paw.To(charge).When("PlayerInRange");
            charge.To(move).After(0.7f).WhenBelow("Forward", 0.05f);
            // The flag Stunned has to be set by the time StartStunned fires, or the daze ends at
            // once.
            dazed.To(move, 0.25f).Unless("Stunned");
            whirl.To(move, 0.2f).Unless("Whirlwind");
            AddDeaths(body);

            // The limb mask leaves the legs to the base layer, so they keep running during a
            // swipe.
            var running = graph.AddLayer("Hands", Limbs.UpperBody);
            var free = running.Add("free");
            var swipe = running.Add("attack while running", ZombieClips.RunningClaw, speedBy: "AttackSpeed");
            running.FromAny(swipe, 0.1f).When("AttackWhileRunning");
            swipe.Then(free, 0.2f);

            AddFlinch(graph, 0.6f);
        });

    /// <summary>
    /// The graph of the squad. The legs follow "Forward" and "Turn". The hands hold the weapon "WeaponType", aim while "IsShooting" and
    /// reload while "isReloading"; "Fire" swings melee weapons in one of three ways, chosen by "MeleeAttackRoll". Landing, the pick-up by
    /// helicopter and death take the whole body.
    /// </summary>
    public static readonly AnimationGraph Soldier = new(graph =>
    {
        graph.Set("MovementSpeed", 1);
        var ways = new FigureMotion[8];
        for (int i = 0; i < ways.Length; i++)
            ways[i] = SoldierClips.Strafe(i);
        // Forward and Turn choose among the eight strafes up to 0.5; from there to 1 the walk
        // gives way to the run, which has no sideways variants.
        graph.AddLayer("Base").Add("move",
            new Blend("Forward", (0.5f, new Directions("Forward", "Turn", 0.5f, SoldierClips.Stand, ways)), (1, SoldierClips.Run)),
            speedBy: "MovementSpeed");

        var hands = graph.AddLayer("Hands", Limbs.UpperBody);
        var carry = hands.Add("carry",
            new InStep(new Blend("Forward", (0.5f, ByWeapon(handling => handling.Carry())), (1, ByWeapon(handling => handling.Run())))));
        var aim = hands.Add("aim", ByWeapon(handling => handling.Aim()));
        var fire = hands.Add("fire", ByWeapon(handling => handling.Fire()));
        var reload = hands.Add("reload", ByWeapon(handling => handling.Reload()));
        var draw = hands.Add("draw", ByWeapon(handling => handling.Draw()));
        hands.FromAny(draw, 0.08f).When("ChangeWeapon");
        hands.FromAny(draw, 0.08f).When("Equip");
        // Ids below 100 fire here, and those above 99 swing in FullBodyAnims. With whole numbers
        // just one of the two answers: 99 fires, 100 slashes.
        hands.FromAny(fire, 0.05f).When("Fire").WhenBelow("WeaponType", 100);
        carry.To(fire, 0.1f).When("IsShooting");
        carry.To(reload, 0.2f).When("isReloading");
        aim.To(fire, 0.04f).When("IsShooting");
        // Only carry and aim lead to reload. A soldier who is firing gets there through aim, once
        // IsShooting is off.
        aim.To(reload, 0.2f).When("isReloading");
        aim.To(carry, 0.35f).After(0.4f);
        fire.To(aim, 0.1f).After(0.9f).Unless("IsShooting");
        reload.To(aim, 0.2f).Unless("isReloading");
        draw.Then(aim);

        var eyes = graph.AddLayer("Eyes", Limbs.Head);
        var ahead = eyes.Add("ahead");
        var around = eyes.Add("look around", SoldierClips.LookAround);
        ahead.To(around, 0.3f).When("ChangeAnimation").Unless("IsShooting");
        around.To(ahead, 0.2f).WhenAbove("Forward", 0.1f);
        around.To(ahead, 0.1f).When("IsShooting");
        around.Then(ahead, 0.3f);

        AddFlinch(graph, 0.3f);

        var swings = graph.AddLayer("FullBodyAnims");
        var still = swings.Add("still");
        // MeleeAttackRoll must be 0, 1 or 2 when Fire comes; another value matches no slash.
        for (int roll = 0; roll < 3; roll++)
        {
            var slash = swings.Add($"slash {roll}",
                new Blend("WeaponType", (100, SoldierClips.Slash(roll, 0.55f)), (101, SoldierClips.Slash(roll, 0.8f))));
            swings.FromAny(slash, 0.05f).When("Fire").WhenAbove("WeaponType", 99).When("MeleeAttackRoll", roll);
            slash.Then(still);
        }

        var scenes = graph.AddLayer("Scenes");
        var play = scenes.Add("play");
        var descend = scenes.Add("descend", SoldierClips.Descend);
        var touchDown = scenes.Add("touch down", SoldierClips.TouchDown);
        var signal = scenes.Add("signal", SoldierClips.Signal);
        var climb = scenes.Add("climb", SoldierClips.Climb);
        var hang = scenes.Add("hang", SoldierClips.Hang);
        // Without a blend, the soldier is in the descent pose from the first frame instead of
        // sliding into it from standing.
        scenes.FromAny(descend, 0).When("Land");
        descend.Then(touchDown, 0);
        touchDown.Then(play, 0.25f);
        scenes.FromAny(signal).When("HelicopterPickup");
        signal.To(climb).When("HelicopterPickupPartTwo");
        // A second way to the same state: he climbs on the trigger or after this wait, whichever
        // comes first.
        signal.To(climb).After(1.3f);
        climb.Then(hang);
        AddDeaths(scenes);
    });

    /// <summary>The graph of killed bodies, which only fall.</summary>
    public static readonly AnimationGraph Fallen = new(graph =>
    {
        var body = graph.AddLayer("Base");
        body.Add("stand", Manners.Shamble.Stand());
        AddDeaths(body);
    });

    /// <summary>
    /// Adds each fall as a state named after its clip. No transition leads to these states or out
    /// of them, so a fall has to be started by name. A new clip in Deaths needs an entry here to be
    /// playable.
    /// </summary>
    private static void AddDeaths(AnimationLayer layer)
    {
        foreach (var clip in new[] { Deaths.Back, Deaths.Forward, Deaths.Spin, Deaths.Crumple, Deaths.Topple })
            layer.Add(clip.name, clip);
    }

    /// <summary>
    /// Flinching starts from calm only, so further hits don't restart a flinch that is under way.
    /// The weight sets how strongly it shows: 0.6 for zombies, 0.3 for soldiers.
    /// </summary>
    private static void AddFlinch(AnimationGraph graph, float weight)
    {
        var hits = graph.AddLayer("Hits", Limbs.UpperBody, weight);
        var calm = hits.Add("calm");
        var flinch = hits.Add("flinch", ZombieClips.Flinch);
        calm.To(flinch, 0.04f).When("GotHit");
        flinch.Then(calm, 0.1f);
    }

    /// <summary>
    /// Uses weapon ids as blend keys, so WeaponType must be exactly an id to get one weapon's
    /// handling. Weapons without a model get no key.
    /// </summary>
    private static Blend ByWeapon(Func<Handling, FigureMotion> motion) =>
        new("WeaponType",
            [.. Arsenal.All.Where(static weapon => weapon.model != null)
                .Select(weapon => ((float)weapon.id, motion(new Handling(weapon))))]);
}
