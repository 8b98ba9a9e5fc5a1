using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Bench;

/// <summary>
/// Plays a mission or live event, and measures how much of the fight stands in the free part of the picture, and how much the view sways.
/// "framing 6 2" plays mission 6 with seed 2, "framing horde" the horde.
/// </summary>
internal static class FramingBench
{
    private const int MostFrames = 14400, FramesBetweenLooks = 10;

    /// <summary>Enemies count within this many metres of the player.</summary>
    private const float Reach = 14;

    private const float Head = 1.7f;

    /// <summary>Metres a second below which the player stands, and below which the view is still.</summary>
    private const float Standing = 1, Still = 0.2f;

    public static void Run(string[] args)
    {
        string play = args.ElementAtOrDefault(0) ?? "horde";
        int seed = int.Parse(args.ElementAtOrDefault(1) ?? "1", CultureInfo.InvariantCulture);
        GameScenes.Register();
        List<ObjectInfo> near = [];
        int frames = 0, looks = 0, enemies = 0, whole = 0, worst = 0, turns = 0;
        float way = 0, wayStanding = 0, standing = 0, still = 0, standable = 0;
        Vector3 last = default, course = default, lastPlace = default;
        NewGame.Watch(play, seed, MostFrames, (frame, leader) =>
        {
            if (CameraRig.active is not { } rig || rig.Get<CameraFollow>() == null)
                return;
            var step = rig.shift - last;
            last = rig.shift;
            var place = leader.transform.position;
            bool isStanding = Vector3.Distance(place, lastPlace) < Standing * NewGame.Step;
            lastPlace = place;
            if (frames++ > 0)
            {
                float sway = step.Length();
                if (isStanding)
                    (standing, wayStanding) = (standing + NewGame.Step, wayStanding + sway);
                else
                    way += sway;
                still += sway < Still * NewGame.Step ? 1 : 0;
                var mean = course * 0.95f + step * 0.05f;
                turns += Vector3.Dot(mean, course) < 0 ? 1 : 0;
                course = mean;
            }
            if (frame % FramesBetweenLooks != 0)
                return;
            looks++;
            standable += ShareOfGround();
            int shown = 0;
            LevelInfo.Instance!.getAliveObjectsInArea(place, Reach, HealthType.TYPE_HOSTILE, near);
            foreach (var enemy in near)
                shown += IsWhole(enemy.obj.transform.position) ? 1 : 0;
            (enemies, whole) = (enemies + near.Count, whole + shown);
            worst += near.Count > 0 && shown * 2 < near.Count ? 1 : 0;
        });
        float seconds = frames * NewGame.Step;
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{play,-6} {seed} {seconds,4:0} s: whole {(float)whole / Math.Max(1, enemies):0.0%} of "
            + $"{(float)enemies / looks:0.0} enemies, less than half {(float)worst / looks:0.0%}, "
            + $"ground {standable / looks:0.0%}; "
            + $"moves {way / (seconds - standing):0.00} m/s, standing {wayStanding / standing:0.00}, "
            + $"still {still / frames:0%}, turns {turns / seconds * 60:0.0}/min"));
    }

    private static bool IsWhole(Vector3 feet)
    {
        var eye = Camera.main!;
        return FreePart.onScreen.Contains(OnScreen(feet)) && FreePart.onScreen.Contains(OnScreen(feet + new Vector3(0, Head, 0)));

        Vector2 OnScreen(Vector3 place) => eye.WorldToScreen(place) is var seen ? new(seen.X, seen.Y) : default;
    }

    /// <summary>Returns the share of the free part that shows ground on which somebody can stand.</summary>
    private static float ShareOfGround()
    {
        const int Columns = 12, Rows = 7;
        var free = FreePart.onScreen;
        int ground = 0;
        for (int i = 0; i < Columns * Rows; i++)
        {
            var place = free.min + free.size * new Vector2((i % Columns + 0.5f) / Columns, (i / Columns + 0.5f) / Rows);
            ground += Camera.main!.ScreenToRay(place).TryMeetHeight(0, out var met) && Navigation.TryNearest(met, 0.5f, out _) ? 1 : 0;
        }
        return (float)ground / (Columns * Rows);
    }
}
