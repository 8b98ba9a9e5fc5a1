using Grimsquad.Combat;

namespace Grimsquad.Tests.Content;

/// <summary>A fight of twenty seconds against a horde, played by a script.</summary>
internal static class ScriptedFight
{
    /// <summary>Plays the fight and returns a hash of all final positions and health values. The data folder has to be new.</summary>
    public static ulong Play(int seed)
    {
        GameScenes.Register();
        Screen.Set(1280, 720);
        Launch.seed = seed;
        Chance.Seed(seed);
        Scenes.Load("Horde");
        for (int frame = 0; frame < 1200; frame++)
        {
            Steer(frame);
            World.Frame(1 / 60f);
        }
        ulong end = Sum();
        World.End();
        Launch.seed = null;
        return end;
    }

    /// <summary>Walks in a square and fires in bursts in all directions.</summary>
    private static void Steer(int frame)
    {
        int side = frame / 100 % 4;
        Input.Set(Key.W, side == 0);
        Input.Set(Key.D, side == 1);
        Input.Set(Key.S, side == 2);
        Input.Set(Key.A, side == 3);
        var (sin, cos) = MathF.SinCos(frame * 0.02f);
        Input.MovePointer(new Vector2(640 + cos * 250, 360 + sin * 250));
        Input.Set(PointerButton.Left, frame % 60 < 40);
    }

    private static ulong Sum()
    {
        List<HealthHandler> all = [];
        Scenes.FindAll(all);
        Assert.True(all.Count > 30, "There is no horde.");
        ulong sum = 14695981039346656037;
        foreach (var one in all)
        {
            var place = one.transform.position;
            foreach (float value in (ReadOnlySpan<float>)[place.X, place.Y, place.Z, one.getHealth()])
                sum = (sum ^ BitConverter.SingleToUInt32Bits(value)) * 1099511628211;
        }
        return sum;
    }
}
