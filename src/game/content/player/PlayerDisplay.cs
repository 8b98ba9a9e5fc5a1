using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>
/// The player's own display: a low strip along the lower edge of the window with his health, squad-mates, messages, gear and weapon. It
/// belongs to the frame, so nobody fights behind it. Above it there are only the reticle, signs, what has just hurt him, and the red edge
/// of the screen when it does.
/// </summary>
internal static class PlayerDisplay
{
    /// <summary>The place of the first squad-mate, and the room for each.</summary>
    public const float MatesX = 350, MateWidth = 130;

    private const float Height = FreePart.StripHeight, Side = 14;

    // The right end of the strip, from the edge: the key for the other weapon, the weapon in hand, and the gear.
    private const float SwitchWidth = 92, WeaponRight = Side + SwitchWidth + 8, WeaponWidth = 224,
        GearRight = WeaponRight + WeaponWidth + 14, SlotWidth = 80, SlotHeight = 62, SlotStep = SlotWidth + 4;

    /// <summary>The drawing order: above the mission's display, since the player also aims at enemies behind that.</summary>
    private const int Order = 1;

    /// <summary>Three slots for chosen gear, and one for found gear.</summary>
    private static readonly (Key, PadButton)[] GearKeys =
        [(Key.Digit1, PadButton.LeftShoulder), (Key.Digit2, PadButton.RightShoulder), (Key.Digit3, PadButton.LeftTrigger),
            (Key.Digit4, PadButton.West)];
    private static readonly Lettering Number = new(27, FontWeight.Bold);

    /// <summary>The room above a weapon's bar for a note, beside the number of shots.</summary>
    private const float BesideNumber = WeaponWidth - 78;

    // The texts above the bars, and the bars.
    private const float TextY = 23, BarY = 42, BarHeight = 20;

    /// <summary>
    /// Builds the display and connects it to the level's player, who must still be inactive. The caller activates the display after him.
    /// </summary>
    public static SceneObject Create(LevelController level) => Canvas.Create("Player display", canvas =>
    {
        canvas.SetActive(false);
        var player = level.player!;
        canvas.Get<Canvas>()!.takesFocus = false;
        canvas.Get<Canvas>()!.hasTextEdges = true;
        player.Get<PlayerHealthHandler>()!.gameHitCameraEffect = canvas.AddRect<VignetteCameraEffect>("VignetteEffect", Place.Fill());
        canvas.AddRect<ThreatSigns>("Threats", Place.Fill()).sceneObject.Add<Canvas>(static own =>
            (own.order, own.takesFocus) = (LevelController.LowestDisplay, false)); // below all texts
        AddGround(canvas);
        canvas.AddRect("Harm", Place.BottomLeft(Side, Height + 8), AddHarm);
        canvas.AddRect("Health", Place.BottomLeft(0, 0, MatesX - 14, Height), plate => AddHealth(plate, player));
        var weapon = Place.BottomRight(WeaponRight, 0, WeaponWidth, Height);
        canvas.AddRect("Magazine", weapon, plate => AddMagazine(plate, player));
        canvas.AddRect("Warmth", weapon, plate => AddWarmth(plate, player));
        var change = canvas.AddRect("Weapon switch", Place.BottomRight(Side, 7, SwitchWidth, SlotHeight), AddSwitch)
            .Get<WeaponSwitchHandler>()!;
        change.meleePlate = canvas.AddRect("Melee weapon", weapon, plate => AddMelee(plate, player));
        AddGear(canvas, level);
        var giant = canvas.AddRect("Giant", MessageRow.Place, AddGiant).Get<GiantBar>()!;
        giant.call = canvas.AddRect("Giant's call", Place.Center(0, 0), AddCall).Get<GiantCall>()!;
        canvas.AddRect("Message", MessageRow.Place, banner => AddMessage(banner, player, giant));
        canvas.AddRect("Sight", Place.Center(0, 0), static sight =>
        {
            sight.Add<Canvas>(static own => (own.order, own.takesFocus) = (Order, false));
            sight.AddRect<Reticle>("Reticle", Place.Center(0, 0)).sceneObject.Add<Crosshair>(static aim =>
                aim.orderUnaided = LevelController.LowestDisplay);
        });
        canvas.AddRect("Note at his feet", Place.Center(0, 0)).Add<NoteAtFeet>(note => note.change = change);
        canvas.AddRect("TargetAimJoystickActiveElement", Place.Center(0, 0)).Add<TargetAimJoystickHandler>();
        _ = new SceneObject("Hit marks", AddHitMarks);
    }, Order);

    /// <summary>Adds the strip's ground: a wall under the edge of its roof.</summary>
    private static void AddGround(SceneObject canvas)
    {
        canvas.AddBox(Place.AlongBottom(0, Height), Look.Night.WithAlpha(0.97f), 0);
        canvas.AddBox(Place.AlongBottom(Height - 4, 4), Look.Roof, 0);
        canvas.AddBox(Place.AlongBottom(Height - 8, 4), Look.Shade.WithAlpha(0.5f), 0);
    }

    /// <summary>Adds the lines about what has just hurt the player, above his health.</summary>
    private static void AddHarm(SceneObject holder)
    {
        const int Lines = 3;
        var lines = new (Group, Text)[Lines];
        for (int i = 0; i < Lines; i++)
        {
            var plate = holder.AddPlate("Line", Place.BottomLeft(0, 0, 0, HarmList.LineHeight - 4));
            lines[i] = (plate.Add<Group>(), plate.AddText("", Lettering.StrongBody.At(24), Place.Left(HarmList.Margin, 0), Look.BrickTrail));
            plate.SetActive(false);
        }
        holder.Add<HarmList>(list => list.lines = lines);
    }

    private static void AddHitMarks(SceneObject holder)
    {
        const int Marks = 3, Steps = 8; // more marks would bury the player in a throng
        const float Near = 0.85f, Far = 1.08f, Edge = 0.05f, HalfAngle = 0.5f;
        var shape = new MeshBuilder();
        AddArc(0, Edge, Palette.Ink);
        AddArc(0.02f, 0, Palette.Hostile.Glowing(0.9f));
        var mesh = shape.Build();
        var arcs = new MeshRenderer[Marks];
        for (int i = 0; i < Marks; i++)
        {
            arcs[i] = holder.AddChild("Arc", static arc => arc.SetActive(false))
                .Add<MeshRenderer>(renderer =>
                {
                    renderer.mesh = mesh;
                    renderer.castsShadow = false;
                    renderer.isSign = true;
                });
        }
        holder.Add<HitMarks>(shown => shown.arcs = arcs);

        void AddArc(float height, float edge, Color color)
        {
            for (int i = 0; i < Steps; i++)
            {
                float from = float.Lerp(-HalfAngle - edge, HalfAngle + edge, (float)i / Steps),
                    to = float.Lerp(-HalfAngle - edge, HalfAngle + edge, (i + 1f) / Steps);
                shape.Face([At(from, Near - edge), At(from, Far + edge), At(to, Far + edge), At(to, Near - edge)], color, new(0, -1, 0));
            }

            Vector3 At(float angle, float radius) => new(MathF.Sin(angle) * radius, height, MathF.Cos(angle) * radius);
        }
    }

    private static void AddHealth(SceneObject plate, SceneObject player)
    {
        const float Left = 88, Width = 240;
        var light = plate.AddBox(Place.Fill(0, 4), Color.Clear, 0);
        var leader = GameData.Instance.loadout.character;
        var portrait = Pictures.Photograph(GameData.Instance.Player.selectedCharacterId, 120, 120, CameraShot.Face);
        plate.AddPortrait(portrait, Place.TopLeft(Side, 9, 60, 60));
        plate.AddIcon(Icons.Heart.solid, Place.TopLeft(Left + Width - 24, 10, 24, 24));
        var number = plate.AddText("", Number, Place.TopLeft(Left, TextY, Width - 30));
        number.align = TextAlign.Right;
        plate.AddText(leader.GetName(), Lettering.StrongBody.At(22), Place.TopLeft(Left, TextY, Width - 126));
        plate.AddBox(Place.TopLeft(Left, BarY, Width, BarHeight), Look.BrickWell, 5);
        var trail = plate.AddBox(Place.TopLeft(Left, BarY, Width, BarHeight), Look.BrickTrail, 5);
        var fill = plate.AddBox(Place.TopLeft(Left, BarY, Width, BarHeight), Look.Brick, 5);
        player.Get<HealthHandler>()!.healthBar =
            plate.Add<HealthBar>(bar =>
            {
                bar.fillImage = fill;
                bar.decreasedHealthImage = trail;
                bar.healthText = number;
            });
        plate.Add<HealthAlarm>(alarm => (alarm.health, alarm.light) = (player.Get<HealthHandler>()!, light));
    }

    private static void AddMagazine(SceneObject plate, SceneObject player)
    {
        var magazine = player.Get<AmmoHandler>()!;
        (magazine.ammoIcon, magazine.ammoText, magazine.note) = AddWeaponTexts(plate);
        var keyPlace = Place.TopRight(0, TextY - KeyCap.Height / 2 - 1, BesideNumber, KeyCap.Height);
        magazine.reloadKey = plate.AddRect("Reload", keyPlace, static row =>
        {
            float width = row.AddKeyCap(AmmoHandler.ReloadKey, Place.Right(0, 0), isOfFight: true).preferredWidth + 8;
            row.AddText(Localizer.text("GUN_RELOAD"), Lettering.Tag, Place.Right(width, 0, BesideNumber - width), Look.Soft);
        });
        magazine.ammoBar = plate.AddRect<AmmoBar>("Segments", Place.TopLeft(0, BarY, WeaponWidth, BarHeight));
        magazine.healthHandler = player.Get<HealthHandler>();
        magazine.playerAnimator = player.Get<Animator>();
    }

    private static void AddWarmth(SceneObject plate, SceneObject player)
    {
        var (icon, number, note) = AddWeaponTexts(plate);
        plate.AddBox(Place.TopLeft(0, BarY, WeaponWidth, BarHeight), Look.Well, 5);
        var fill = plate.AddBox(Place.TopLeft(0, BarY, WeaponWidth, BarHeight), Look.Lamp, 5);
        var gun = player.Get<PlayerShootingHandler>()!;
        gun.machineGunWarmUpBar = plate.Add<HealthBar>(bar => (bar.fillImage, bar.healthText, bar.ammoIconImage) = (fill, number, icon));
        plate.Add<WarmthDisplay>(shown => (shown.gun, shown.note) = (gun, note));
        plate.SetActive(false);
    }

    /// <summary>Adds what stands above a weapon's bar: its sign, the shots left, and a note.</summary>
    private static (Image icon, Text number, Text note) AddWeaponTexts(SceneObject plate)
    {
        var note = plate.AddText("", Lettering.Tag, Place.TopRight(0, TextY, BesideNumber), Look.Soft);
        return (plate.AddIcon(Icons.Ammo.line, Place.TopLeft(0, 10, 26, 26), Look.Bone),
            plate.AddText("", Number, Place.TopLeft(34, TextY)), note);
    }

    /// <summary>
    /// Shows the melee weapon in place of the magazine, and what is left in the gun with the key that reloads it.
    /// </summary>
    private static void AddMelee(SceneObject plate, SceneObject player)
    {
        var weapon = GameData.Instance.getActiveMeleeWeapon();
        const float Aside = 78, LeftWidth = 58; // each word of the name has to fit between them
        plate.AddPortrait(Pictures.Of(weapon), Place.Left(0, 0, 72, 58));
        var name = plate.AddText(Localizer.text($"WEAPON_{weapon.id}"), Lettering.StrongBody.At(20),
            Place.Left(Aside, 0, WeaponWidth - Aside - LeftWidth, 58));
        name.wraps = true;
        var gun = plate.AddRect("Gun", Place.Right(0, 0, LeftWidth, SlotHeight));
        gun.AddIcon(Icons.Ammo.line, Place.TopLeft(0, 6, 20, 20), Look.Soft);
        var left = gun.AddText("", Lettering.StrongBody.At(18), Place.TopRight(0, 16, LeftWidth), Look.Soft);
        gun.AddKeyCap(AmmoHandler.ReloadKey, Place.BottomRight(0, 2), isOfFight: true);
        plate.Add<PutAwayMagazine>(shown => (shown.magazine, shown.gun, shown.text) = (player.Get<AmmoHandler>()!, gun, left));
        plate.SetActive(false);
    }

    private static void AddSwitch(SceneObject plate)
    {
        plate.AddBox(Place.Fill(), Look.Wall, 8);
        var handler = plate.Add<WeaponSwitchHandler>();
        plate.Add<WeaponHints>();
        handler.pictureOf = Pictures.Of;
        handler.switchButtonImage = plate.AddIcon(Icons.Blade.solid, Place.Bottom(0, 1, 76, 38));
        plate.AddIcon(Icons.Change.line, Place.TopLeft(10, 6, 22, 22), Look.Soft); // the key takes the weapon, and doesn't strike
        plate.AddKeyCap(handler.key, Place.TopRight(3, 3), handler.padButton, isOfFight: true);
    }

    private static void AddGear(SceneObject canvas, LevelController level)
    {
        var slots = new SkillSlot[GearKeys.Length];
        for (int i = 0; i < slots.Length; i++)
        {
            var (index, (key, button)) = (i, GearKeys[i]);
            // Found gear stands before the chosen one, so that no gap is left when it is used up.
            int column = i < slots.Length - 1 ? slots.Length - 2 - i : i;
            var place = Place.BottomRight(GearRight + column * SlotStep, 7, SlotWidth, SlotHeight);
            canvas.AddRect("Gear", place, gear =>
            {
                var face = gear.Add<GearSlot>(shown => (shown.key, shown.padButton) = (key, button));
                slots[index] = gear.Add<SkillSlot>(slot =>
                {
                    slot.skillIndex = index;
                    slot.face = face;
                    slot.pictureOf = Pictures.Of;
                    slot.playerHealthHandler = level.player!.Get<HealthHandler>();
                });
                gear.Add<SkillSlotAimedButton>(control => (control.key, control.padButton) = (key, button));
            });
        }
        level.gear.Fill(slots);
    }

    private static void AddMessage(SceneObject banner, SceneObject player, GiantBar giant)
    {
        var text = MessageRow.AddText(banner, Lettering.StrongBody);
        banner.Add<MessageRow>(row => row.text = text);
        var messages = player.Get<IngameTextHandler>()!;
        (messages.textBase, messages.targetText) = (banner, text);
        messages.isReaderBusy = static () => Fight.throng.isBrawl;
        messages.isPlaceTaken = () => giant.isShown;
        banner.SetActive(false);
    }

    private static void AddCall(SceneObject call) => call.Add<GiantCall>(added =>
    {
        added.all = call.Add<Group>();
        added.plate = call.Add<Image>(static plate => (plate.radius, plate.takesPointer) = (10, false));
        added.words = call.AddText("", GiantCall.Lettering, Place.Center(0, 0));
        added.timeLeft = call.AddBar(1, Look.Lamp, Place.AlongBottom(-14, 10, 2, 2), Look.Night);
    });

    private static void AddGiant(SceneObject plate) => plate.Add<GiantBar>(bar =>
    {
        const float BarWidth = GiantBar.Width - 2 * Side;
        bar.all = plate.Add<Group>();
        bar.title = plate.AddText("", GiantBar.Lettering, Place.TopLeft(Side, TextY));
        bar.advice = plate.AddText("", GiantBar.Lettering, Place.TopRight(Side, TextY), Look.Soft);
        bar.health = plate.AddBar(1, Look.Brick, Place.AlongTop(BarY, BarHeight, Side, Side));
        bar.health.pale = Color.Mix(Look.Brick, Look.Well, 0.65f); // dark, so that lost health doesn't look like what is left
        for (int third = 1; third < Fury.Thirds; third++)
            bar.health.sceneObject.AddBox(Place.Left(BarWidth * third / Fury.Thirds - 2, 0, 4, BarHeight), Look.Night, 0);
    });
}
