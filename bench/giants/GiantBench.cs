using Grimsquad.Combat;
using Grimsquad.Devtools;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Trials;

namespace Grimsquad.Bench;

/// <summary>
/// Has giants fought by programs of several talents, and by three that only hold the key for automatic aim: one never moves, one follows
/// the arrow, and one stands still until it has seen a warning for half a second, and then runs. No special attack should ever hit that
/// one. "giants SEEDS MISSION..." gives them what players usually have at these missions.
/// </summary>
internal static class GiantBench
{
    private const float Step = NewGame.Step, Longest = 120;

    public static void Run(string[] args)
    {
        int seeds = args.Length > 0 ? int.Parse(args[0]) : 2;
        int[] missions = args.Length > 1 ? Array.ConvertAll(args[1..], int.Parse) : [6, 15, 30];
        (string name, Func<IFighter> make)[] fighters =
        [
            ("able", static () => new Autoplayer().fighter), ("beginner", static () => new Autoplayer(talent: Talent.Beginner).fighter),
            ("stands", static () => new AutoAimer(static _ => null)), ("follows", static () => new AutoAimer(static player => Follow(player))),
            ("reacts", static () => new AutoAimer(new Runaway().FindWay)),
        ];
        Console.WriteLine("mission giant       who      won  seconds (each third)        hurt by it  by others");
        foreach (int mission in missions)
        {
            foreach (var kind in GiantTrial.Kinds)
            {
                foreach (var (name, make) in fighters)
                {
                    List<Bout> bouts = [];
                    for (int seed = 1; seed <= seeds; seed++)
                        bouts.Add(Play(mission, kind, seed, make()));
                    Console.WriteLine($"{mission,7} {kind.ToString()["ENEMY_ZOMBIE_".Length..],-11} {name,-8} "
                        + $"{bouts.Count(static bout => bout.isWon)}/{bouts.Count} {bouts.Average(static bout => bout.seconds),8:0.0} "
                        + $"{string.Join(' ', Enumerable.Range(0, Fury.Thirds).Select(third => $"{MeanOfThird(bouts, third),5:0.0}"))}     "
                        + $"{bouts.Average(static bout => bout.byGiant),10:0%} {bouts.Average(static bout => bout.byOthers),10:0%}");
                }
            }
        }
    }

    /// <param name="seconds">Seconds from the giant's first wound to the end of the fight.</param>
    /// <param name="thirds">The same for each third of its health.</param>
    /// <param name="byGiant">Damage by the giant, as a share of the player's health.</param>
    private sealed record Bout(bool isWon, float seconds, float[] thirds, float byGiant, float byOthers);

    private static float MeanOfThird(List<Bout> bouts, int third) => bouts.Average(bout => bout.thirds[third]);

    private static Bout Play(int mission, EnemyIds kind, int seed, IFighter fighter)
    {
        NewGame.Begin(seed);
        var before = LevelController.Instance;
        GiantTrial.Prepare(mission, kind);
        Scenes.Load(SceneNames.Game);
        SceneObject? met = null;
        NewGame.RunUntil(() => LevelController.Instance != before && (met = GiantTrial.Meet()) != null);
        var player = Fight.leader!;
        var (giant, health) = (met!.Get<HealthHandler>()!, player.Get<HealthHandler>()!);
        float most = health.getMaxHealth(), byGiant = 0, byOthers = 0, start = 0;
        health.onHitAction += (attacker, ref damage) =>
        {
            if (damage > 0 && attacker == giant.sceneObject)
                byGiant += damage / most;
            else if (damage > 0)
                byOthers += damage / most;
        };
        bool hasFallen = false;
        float[] thirds = new float[Fury.Thirds];
        giant.addOnDeathCallback(_ => hasFallen = true); // its object may be reused at once
        float begun = Time.now;
        while (!hasFallen && !health.isDead() && Time.now < begun + Longest)
        {
            fighter.Act(player);
            World.Frame(Step);
            if (start == 0 && giant.hasTakenDamage())
                start = Time.now;
            if (start > 0 && !hasFallen)
                thirds[Math.Clamp((int)((1 - giant.getHealthPercentage()) * Fury.Thirds), 0, Fury.Thirds - 1)] += Step;
        }
        fighter.Rest();
        return new(hasFallen, start == 0 ? 0 : Time.now - start, thirds, byGiant, byOthers);
    }

    private static float? Follow(SceneObject player) =>
        Fury.all.IsEmpty ? null : Headings.Of(Fury.all[0].transform.position - player.transform.position);

    /// <summary>Holds the key for automatic aim, and runs where it is told.</summary>
    /// <param name="findWay">Returns the heading in degrees, or null to stand still.</param>
    private sealed class AutoAimer(Func<SceneObject, float?> findWay) : IFighter
    {
        private static readonly Key[] Keys = [Key.W, Key.D, Key.S, Key.A];

        public void Act(SceneObject player)
        {
            Input.Set(Key.Space, true);
            float? heading = findWay(player);
            for (int i = 0; i < Keys.Length; i++)
                Input.Set(Keys[i], heading is { } way && Vector3.Dot(Headings.ToDirection(way), Headings.ToDirection(45 + 90 * i)) > 0.4f);
        }

        public void Rest()
        {
            foreach (var key in Keys.Append(Key.Space))
                Input.Set(key, false);
        }
    }

    /// <summary>
    /// Sees a warning half a second late, and then runs straight out of the danger. A whirl follows him, so he also keeps away from it.
    /// </summary>
    private sealed class Runaway
    {
        private const float ReactionSeconds = 0.5f, Way = 3;

        /// <summary>Metres from the middle of a whirl. Its ring reaches three.</summary>
        private const float AwayFromWhirl = 4.5f;

        private SpecialAIAction? _danger;
        private float _seen;
        private float? _heading;

        public float? FindWay(SceneObject player)
        {
            var danger = Fury.all.IsEmpty ? null : Fury.all[0].danger;
            if (danger != _danger)
                (_danger, _seen, _heading) = (danger, float.MaxValue, null);
            if (danger == null)
                return null;
            if (_seen == float.MaxValue)
                _seen = Time.now;
            else if (Time.now >= _seen + ReactionSeconds && (_heading == null || danger is not (LeapAIAction or ChargeAIAction)))
                _heading = FindWayOut(player.transform.position, danger);
            bool isFollowed = danger is WhirlwindAIAction or WhirlwindToTargetAIAction
                && Vector3.Distance(player.transform.position, danger.transform.position) < AwayFromWhirl;
            return isFollowed || danger.DepthOf(player.transform.position) > 0 ? _heading : null;
        }

        private static float? FindWayOut(Vector3 place, SpecialAIAction danger)
        {
            float? best = null;
            float least = float.MaxValue;
            for (int heading = 0; heading < 360; heading += 45)
            {
                var end = place + Headings.ToDirection(heading) * Way;
                float depth = danger.DepthOf(end) - 0.01f * Vector3.Distance(end, danger.transform.position);
                if (depth < least && !Navigation.Raycast(place, end, out _))
                    (best, least) = (heading, depth);
            }
            return best;
        }
    }
}
