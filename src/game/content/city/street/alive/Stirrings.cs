/*
 * Adds parts that swing, turn or blink. Most methods go through draft.Move, which takes a pivot, a
 * function that draws the part relative to that pivot, and one that adds the component that moves
 * it. Float and Flicker instead add components straight to an object that exists. Several periods
 * are drawn from Chance.Sparkle, so that neighbouring copies don't move in step.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Content.City;

/// <summary>Parts of the empty city that still move, because of wind, water or bad wiring.</summary>
internal static class Stirrings
{
    /// <summary>A sign that hangs from a bracket on a wall and swings in the wind. The wall lies at z = 0 and faces -z.</summary>
    public static void HangingSign(Draft draft, float x, string text, Color paint)
    {
        const float Bracket = 3.05f, Near = 0.25f, Far = 1.05f;
        draft.mesh.Bar(new(x, Bracket, 0), new(x, Bracket, -Far), 0.06f, Palette.DarkMetal);
        // The brace runs from 0.3 above the bracket at the wall to 70% of its length, 0.735 m out.
        draft.mesh.Bar(new(x, Bracket + 0.3f, 0), new(x, Bracket, -Far * 0.7f), 0.04f, Palette.DarkMetal);
        // The pivot lies on the bracket, so the board hangs at negative heights and swings around
        // the bar.
        draft.Move(new(x, Bracket, 0), board =>
        {
            board.Box(-0.03f, -0.72f, -Far, 0.03f, -0.1f, -Near, paint, hasBottom: true);
            // The board's middle is (1.05 + 0.25) / -2 = -0.65, so the hangers are at z = -0.95
            // and -0.35. The quarter turns put the text on both faces, 0.01 in front of the 0.03
            // thick half.
            foreach (int side in BodyBuilder.Sides)
            {
                board.Bar(new(0, 0, (Far + Near) / -2 + side * 0.3f), new(0, -0.12f, (Far + Near) / -2 + side * 0.3f),
                    0.03f, Palette.DarkMetal);
                using (board.At(0, -0.58f, (Far + Near) / -2, side * 90))
                    board.Lettering(text, 0, 0, -0.04f, 0.34f, Palette.Cream.Lit(0.6f), weight: 1.1f);
            }
        }, static board => board.Add<SineRotation>(static wind =>
        {
            // The bar runs along z, so a turn around z is the swing of a hanging sign.
            wind.MaxRotationOffset = new Vector3(0, 0, 9);
            wind.SinePeroid = Chance.Sparkle.Range(2.6f, 3.8f);
        }));
    }

    /// <summary>A banner below a bar, 0.7 m wide, that moves in the wind.</summary>
    public static void Banner(Draft draft, float top, float bottom, Color cloth) => draft.Move(new(0, top, 0), banner =>
    {
        banner.bone = Vertex.Pole; // it gets thin with the mast
        // The pivot is the top edge, so heights are negative: a banner from 3.8 down to 2.5 runs
        // from -1.3 to 0.
        banner.Box(-0.36f, bottom - top, -0.03f, 0.36f, 0, 0.03f, cloth, foot: 0.85f, hasBottom: true);
        banner.Box(-0.37f, bottom - top + 0.12f, -0.035f, 0.37f, bottom - top + 0.22f, 0.035f, Palette.Cream);
        banner.bone = 0;
    }, static banner => banner.Add<AdvancedSinRotation>(static wind =>
    {
        // Two axes with periods from separate ranges keep the movement from looking like a plain
        // pendulum.
        wind.MaxRotationOffset = new Vector3(11, 6, 0);
        wind.XSinePeroid = Chance.Sparkle.Range(2.2f, 3);
        wind.YSinePeroid = Chance.Sparkle.Range(1.5f, 2.1f);
    }));

    /// <summary>A flag on a slanted pole, in one of the district's colours.</summary>
    public static void Flag(Draft draft, Vector3 foot)
    {
        // The pole rises 0.75 while it reaches 0.75 out from the wall, a slope of 45 degrees.
        var tip = foot + new Vector3(0, 0.75f, -0.75f);
        draft.mesh.Bar(foot, tip, 0.05f, Palette.Cream);
        draft.Move(Vector3.Lerp(foot, tip, 0.95f), static cloth =>
        {
            // The cloth is drawn tinted and white, so that the colour assigned below shows. The
            // corners at 0.8 stay darker in whatever colour it gets.
            cloth.isTinted = true;
            // Two faces, 0.02 apart, are turned away from each other, so that the flag shows from
            // both sides.
            foreach (int side in BodyBuilder.Sides)
                cloth.Face([new(side * 0.01f, 0, 0), new(side * 0.01f, -0.55f, 0.55f), new(side * 0.01f, -1.1f, 0.5f),
                    new(side * 0.01f, -0.6f, 0.02f)],
                    [Color.White, Color.White, Color.White.Times(0.8f), Color.White.Times(0.8f)], new Vector3(-side, -0.5f, 0));
        }, cloth =>
        {
            cloth.Add<RandomColorAssigner>(paint => paint.colors = draft.district.accents);
            cloth.Add<RandomPositionRotationOffset>(static hung => hung.RotationMaxOffset = new Vector3(4, 8, 0));
            cloth.Add<AdvancedSinRotation>(static wind =>
            {
                wind.MaxRotationOffset = new Vector3(0, 14, 12);
                wind.YSinePeroid = 1.7f;
                wind.ZSinePeroid = 2.3f;
            });
        });
    }

    /// <summary>A fan in a wall. Only the wind turns it, back and forth.</summary>
    public static void Fan(Draft draft, float x, float y, float depth)
    {
        // The wall faces -z, so a positive depth puts the fan in front of it.
        draft.Move(new(x, y, -depth), static wheel =>
        {
            // Four blades, a quarter turn apart. Their corners differ in z, from -0.01 to -0.05,
            // which gives them a pitch.
            for (int i = 0; i < 4; i++)
            {
                using (wheel.At(Matrix4x4.CreateRotationZ(i * MathF.PI / 2)))
                    wheel.Face([new(-0.03f, 0.04f, -0.02f), new(0.1f, 0.28f, -0.05f), new(-0.12f, 0.28f, -0.01f)],
                        Palette.LightGlass, Vector3.UnitZ);
            }
            // The hub's 0.06 puts it just in front of the blades, which reach 0.05.
            wheel.Pane(-0.05f, -0.05f, 0.05f, 0.05f, 0.06f, Palette.DarkMetal);
        }, static wheel => wheel.Add<SineRotation>(static wind =>
        {
            // 1100 degrees are about three full turns each way. With a period of 19 to 27 the
            // wheel slows, stops and turns back.
            wind.MaxRotationOffset = new Vector3(0, 0, 1100);
            wind.SinePeroid = Chance.Sparkle.Range(19f, 27);
        }));
    }

    /// <summary>A security camera that turns left and right. Few houses have one.</summary>
    public static void Camera(Draft draft, Vector3 at) => draft.Move(at, static camera =>
    {
        // Tilts the camera by 0.45 radians, about 26 degrees, so that the lens at its -z end looks
        // down.
        using (camera.At(Matrix4x4.CreateRotationX(-0.45f)))
        {
            camera.Box(-0.09f, -0.09f, -0.42f, 0.09f, 0.09f, 0.1f, Palette.Cream, hasBottom: true);
            camera.Box(-0.06f, -0.06f, -0.45f, 0.06f, 0.06f, -0.42f, Palette.Ink);
            camera.Box(-0.02f, 0.09f, -0.36f, 0.02f, 0.12f, -0.32f, Palette.Brick.Glowing(1));
        }
    }, static camera => camera.Add<RotateObjectPingPong>(static watch => watch.frequency = 50), share: 0.12f);

    /// <summary>The amber lights of a traffic light, which blink.</summary>
    public static void Amber(Draft draft, params (float x, float y, float z)[] places) => draft.Move(Vector3.Zero, lights =>
    {
        // White and tinted, so that the pulse's colours show.
        lights.isTinted = true;
        // The lights are one part at the origin, so a single pulse makes them blink together.
        foreach (var (x, y, z) in places)
        {
            using (lights.At(x, y, z))
                lights.Pane(-0.1f, 0, 0.1f, 0.2f, 0.025f, Color.White.Lit(1));
        }
    }, static lights => lights.Add<SpriteColorPulse>(static blink =>
    {
        blink.ColorA = Palette.Lamp.Times(0.3f);
        blink.ColorB = Palette.Lamp;
        blink.alpha = 1.6f;
        blink.alphaSpeed = 2.4f;
    }));

    /// <summary>Makes an object rock on water.</summary>
    public static void Float(SceneObject boat)
    {
        // The periods 7, 3.1 and 9 differ per axis, as do those of the rotation below, so the
        // rocking takes long to repeat.
        boat.Add<AdvancedSinMovement>(static swell =>
        {
            swell.MaxPositionOffset = new Vector3(0.07f, 0.05f, 0.05f);
            swell.XSinePeroid = 7;
            swell.YSinePeroid = 3.1f;
            swell.ZSinePeroid = 9;
        });
        boat.Add<AdvancedSinRotation>(static swell =>
        {
            swell.MaxRotationOffset = new Vector3(2, 2.5f, 3.5f);
            swell.XSinePeroid = 4.3f;
            swell.YSinePeroid = 8;
            swell.ZSinePeroid = 3.7f;
        });
    }

    /// <summary>Makes a lamp fail for moments, again and again.</summary>
    public static void Flicker(SceneObject lamp, Color color) => lamp.Add<SpriteColorPulse>(wiring =>
    {
        // The lamp drops to 15% of its colour rather than going fully dark.
        wiring.ColorA = color.Times(0.15f);
        wiring.ColorB = color;
        wiring.alpha = 9;
        // Random speed and offset make lamps fail at different moments.
        wiring.alphaSpeed = Chance.Sparkle.Range(0.7f, 1.3f);
        wiring.alphaOffset = Chance.Sparkle.Range(0f, 3);
    });
}
