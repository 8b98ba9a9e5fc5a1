/*
 * Puts together the display of a running mission from constant sample values. Build takes the
 * canvas and adds the parts in turn: health bars and a reticle that follow enemies in the scene,
 * shades along the top and bottom, and plates fixed to the edges of the screen. The parts that
 * follow something read Skirmish.enemies, so Skirmish.Build must have run first. Nothing here
 * updates the numbers afterwards.
 */
using Grimsquad.Content;

namespace Grimsquad.Trials;

/// <summary>The display of a mission, as a sample of how a screen is put together.</summary>
internal static class MissionSample
{
    /// <summary>
    /// The two letterings that the objective rows share; rows that need another weight derive it
    /// using with, so the size is set just here.
    /// </summary>
    private static readonly Lettering Strong = new(23, FontWeight.SemiBold), Hint = new(21, FontWeight.Medium);

    public static void Build(SceneObject canvas)
    {
        // The canvas object must carry a Canvas. It gives up the focus because the display lies
        // over a game being played and is not a menu to move through.
        canvas.Get<Canvas>()!.takesFocus = false;
        // Enemies 1 and 4 get bars, so the list needs at least five entries or the index fails.
        // Skirmish makes ten.
        AddWorldBar(canvas, Skirmish.enemies[1], 0.35f);
        AddWorldBar(canvas, Skirmish.enemies[4], 0.8f);
        // The upper shade fades out downwards and the lower one fades in, so both are darkest at
        // the screen's edge, behind the plates.
        AddShade(canvas, Place.AlongTop(0, 210), 0.55f, 0);
        AddShade(canvas, Place.AlongBottom(0, 220), 0, 0.6f);
        AddObjectives(canvas);
        AddCounter(canvas);
        Gallery.AddWayBack(canvas, Place.BottomRight(32, 170, 280, 64));
        canvas.AddPlate("Pause", Place.TopRight(32, 32, 116, 60), plate =>
        {
            plate.AddIcon(Icons.Pause.full, Place.Left(16, 0, 32, 32), Look.Bone);
            plate.AddKeyCap(Key.Escape, Place.Left(54, 0), PadButton.Start);
        });
        // 160 from the right clears the pause plate, which takes up 32 + 116, by 12. The places
        // are fixed, so a longer amount here would not push the box count beside it away.
        canvas.AddAmount(Icons.Coin, "1 240", Place.TopRight(160, 36));
        canvas.AddAmount(Icons.Box, "1 / 3", Place.TopRight(315, 36));
        AddLeader(canvas);
        AddMate(canvas);
        AddGear(canvas);
        AddWeapon(canvas);
        AddPointer(canvas);
        // Follows the same enemy as the first health bar. It sits one unit above the enemy's
        // origin, at the body, while the bar hangs at 2.2, over the head.
        canvas.AddRect<Reticle>("Reticle", default).sceneObject.Add<Follower>(follower => (follower.target, follower.offset) = (Skirmish.enemies[1].transform, Vector3.UnitY));
    }

    /// <summary>
    /// Both ends use the same colour and differ in alpha alone, top for the upper edge and bottom
    /// for the lower one.
    /// </summary>
    private static void AddShade(SceneObject canvas, Place place, float top, float bottom) =>
        canvas.AddBox(place, Look.Night.WithAlpha(top), 0).endColor = Look.Night.WithAlpha(bottom);

    /// <summary>
    /// The centred place only gives the bar its size, as the follower keeps moving it to the enemy.
    /// The dark box is the visible ground; the bar inside is inset by 2 and has a clear ground of
    /// its own, so the box shows as its frame.
    /// </summary>
    private static void AddWorldBar(SceneObject canvas, SceneObject enemy, float health) => canvas.AddRect("Health", Place.Center(0, 0, 64, 10), bar =>
    {
        bar.Add<Follower>(follower => (follower.target, follower.offset) = (enemy.transform, new Vector3(0, 2.2f, 0)));
        bar.AddBox(Place.Fill(), Look.Night.WithAlpha(0.85f), 3);
        bar.AddBar(health, Look.Moss, Place.Fill(2, 2, 2, 2), Color.Clear);
    });

    private static void AddObjectives(SceneObject canvas) => canvas.AddPlate("Objectives", Place.TopLeft(32, 32, 440, 262), plate =>
    {
        plate.AddText("Objectives", new Lettering(26, FontWeight.Bold), Place.TopLeft(24, 34));
        plate.AddKeyCap(Key.Tab, Place.TopRight(24, 19), PadButton.Select);
        // A box of 14 with a radius of 7 is a round dot. Its middle lies at 77 + 7 = 84, the same
        // height as the text beside it.
        plate.AddBox(Place.TopLeft(26, 77, 14, 14), Look.Lamp, 7);
        plate.AddText("Restart the pumps", Strong, Place.TopLeft(54, 84));
        plate.AddText("2 / 3", Strong with { weight = FontWeight.Bold }, Place.TopRight(24, 84));
        // The three windows repeat the count above: two are full, and the third is 0.4 of the way.
        // The two values are written separately and must be changed together.
        plate.AddWindows(3, 2.4f, Place.TopLeft(54, 104, 362, 10), Look.Unlit);
        // The objective that comes later is held back by a duller dot, a lighter weight and softer
        // text, and has no windows.
        plate.AddBox(Place.TopLeft(26, 135, 14, 14), Look.Line, 7);
        plate.AddText("Reach the ferry", Strong with { weight = FontWeight.Medium }, Place.TopLeft(54, 142), Look.Soft);
        plate.AddBox(Place.AlongTop(170, 1.5f, 24, 24), Color.Hex("3F455C"), 0);
        AddStar(plate, 198, "Finish within 4:00", "1:26 left");
        AddStar(plate, 232, "Keep health above half", "");
    });

    /// <summary>
    /// y is the middle of the row: the icon is 26 high and starts 13 above it, and both texts are
    /// placed at y itself. An empty state leaves the right side blank.
    /// </summary>
    private static void AddStar(SceneObject plate, float y, string text, string state)
    {
        plate.AddIcon(Icons.Star.solid, Place.TopLeft(20, y - 13, 26, 26));
        plate.AddText(text, Hint, Place.TopLeft(54, y), Look.Soft);
        plate.AddText(state, Hint with { weight = FontWeight.SemiBold }, Place.TopRight(24, y));
    }

    private static void AddCounter(SceneObject canvas) => canvas.AddPlate("Infected", Place.Top(0, 32, 248, 88), plate =>
    {
        plate.AddIcon(Icons.Skull.solid, Place.Left(24, 0, 52, 52));
        plate.AddText("68", new Lettering(40, FontWeight.Bold), Place.TopLeft(86, 30));
        plate.AddText("of 100 infected", Lettering.Small.At(19), Place.TopLeft(86, 65), Look.Soft);
    });

    private static void AddLeader(SceneObject canvas) => canvas.AddPlate("Leader", Place.BottomLeft(32, 32, 520, 120), plate =>
    {
        // The portrait is taken at 208 for a place of 104, twice the size, to stay sharp on dense
        // screens. The mate's does the same with 120 for 60.
        plate.AddPortrait(Photograph(CharacterIds.CHARACTER_ASSAULT_RIFLE, 208), Place.Left(8, 0, 104, 104));
        plate.AddText("Harlan", Lettering.StrongBody, Place.TopLeft(132, 34));
        plate.AddText("1 860", new Lettering(30, FontWeight.Bold), Place.TopRight(20, 34));
        // Health stands at 0.68, and the pale stretch up to 0.79 is the trail behind it.
        var health = plate.AddBar(0.68f, Look.Brick, Place.TopLeft(132, 60, 368, 36), Look.BrickWell);
        (health.ahead, health.pale) = (0.79f, Look.BrickTrail);
    });

    /// <summary>
    /// Stands 164 from the bottom, which is the leader's plate of 32 + 120 and a gap of 12.
    /// </summary>
    private static void AddMate(SceneObject canvas) => canvas.AddPlate("Mate", Place.BottomLeft(32, 164, 250, 72), plate =>
    {
        plate.AddPortrait(Photograph(CharacterIds.CHARACTER_SHOTGUN, 120), Place.Left(6, 0, 60, 60));
        plate.AddText("Marlow", Lettering.StrongSmall, Place.TopLeft(80, 22));
        plate.AddBar(0.75f, Look.Sky, Place.TopLeft(80, 42, 152, 12), Look.SkyWell);
    });

    private static RenderTarget Photograph(CharacterIds id, int size) =>
        Studio.Photograph(size, size, Shot.Portrait, soldier =>
        {
            Cast.Soldier(soldier, id, Palette.Leader);
            Cast.Arm(soldier, WeaponIds.ASSAULT_RIFLE);
        });

    /// <summary>
    /// Three slots of 120, stepping by 132 around the middle of the screen. Each shows another
    /// state: uses left, cooling down and selected.
    /// </summary>
    private static void AddGear(SceneObject canvas)
    {
        AddSlot(canvas, -132, slot => (slot.key, slot.picture, slot.uses, slot.maxUses) = (Key.Digit1, Icons.Grenade.solid, 2, 3));
        // The cooldown fraction and the seconds are independent values; the slot is given the text
        // "8" and does not get it from 0.38.
        AddSlot(canvas, 0, slot => (slot.key, slot.picture, slot.cooldown, slot.secondsLeft) = (Key.Digit2, Studio.Photograph(192, 192, new Shot(215, 24, 1.7f, new Vector3(0, 0.6f, 0)), turret => Cast.Turret(turret)), 0.38f, "8"));
        AddSlot(canvas, 132, slot => (slot.key, slot.picture, slot.isSelected) = (Key.Digit3, Icons.Heart.solid, true));
    }

    /// <summary>
    /// The type of configure tells AddRect which component to create, so the callback receives the
    /// new GearSlot to fill in.
    /// </summary>
    private static void AddSlot(SceneObject canvas, float x, Action<GearSlot> configure) =>
        canvas.AddRect("Gear", Place.Bottom(x, 32, 120, 120), configure);

    /// <summary>
    /// Mirrors the leader's plate in the other corner, with the same size, margin and bar height.
    /// The ammo number and the windows' fill are set apart from each other.
    /// </summary>
    private static void AddWeapon(SceneObject canvas) => canvas.AddPlate("Weapon", Place.BottomRight(32, 32, 520, 120), plate =>
    {
        plate.AddIcon(Icons.Ammo.line, Place.TopLeft(20, 18, 32, 32), Look.Bone);
        plate.AddText("42", new Lettering(30, FontWeight.Bold), Place.TopLeft(62, 34));
        plate.AddText("Carbine", Lettering.StrongBody, Place.TopRight(20, 34));
        plate.AddWindows(6, 3.55f, Place.TopLeft(20, 60, 480, 36), Color.Hex("3D3530"), 8);
    });

    /// <summary>
    /// The disc, 68 wide with a radius of 34, and the distance plate share a middle 74 from the
    /// right edge: 40 + 34 and 34 + 40. Moving one means moving the other, and the arrow with them.
    /// </summary>
    private static void AddPointer(SceneObject canvas)
    {
        canvas.AddBox(Place.Right(40, -70, 68, 68), Look.Plate, 34);
        canvas.AddIcon(Icons.Play.full, Place.Right(57, -70, 30, 30), Look.Lamp);
        canvas.AddPlate("Distance", Place.Right(34, -11, 80, 34), plate => plate.AddText("64 m", new Lettering(21, FontWeight.Bold), Place.Center(0, 0)));
    }
}
