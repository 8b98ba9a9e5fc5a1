using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Content;

/// <summary>
/// The player's own display: health, magazine, reticle, gear, messages, and the red edge of the screen when hurt. It keeps to the corners,
/// because enemies also come from below.
/// </summary>
internal static class PlayerDisplay
{
    private const float Gap = 32, MagazineWidth = 400, SlotSize = 104;

    /// <summary>The drawing order: above the list of objectives, since the player also aims at enemies behind it.</summary>
    private const int Order = 1;

    /// <summary>Three slots for chosen gear, and one for found gear.</summary>
    private static readonly (Key, PadButton)[] GearKeys =
        [(Key.Digit1, PadButton.LeftShoulder), (Key.Digit2, PadButton.RightShoulder), (Key.Digit3, PadButton.LeftTrigger),
            (Key.Digit4, PadButton.West)];
    private static readonly Lettering Number = new(30, FontWeight.Bold);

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
        canvas.AddRect<ThreatSigns>("Threats", Place.Fill());
        canvas.AddRect("Health", Place.BottomLeft(32, 32, 420, 92), plate => AddHealth(plate, player));
        canvas.AddRect("Magazine", Place.BottomRight(Gap, Gap, MagazineWidth, 92), plate => AddMagazine(plate, player));
        canvas.AddRect("Warmth", Place.BottomRight(Gap, Gap, MagazineWidth, 92), plate => AddWarmth(plate, player));
        var change = canvas.AddPlate("Weapon switch", Place.BottomRight(32, 136, 116, 56), AddSwitch).Get<WeaponSwitchHandler>()!;
        change.meleePlate =
            canvas.AddRect("Melee weapon", Place.BottomRight(Gap, Gap, MagazineWidth, 92), plate => AddMelee(plate, change, player));
        AddGear(canvas, level);
        canvas.AddRect("Message", MessageRow.Low, banner => AddMessage(banner, player));
        canvas.AddRect("Sight", Place.Center(0, 0), static sight =>
        {
            sight.Add<Canvas>(static own => (own.order, own.takesFocus) = (Order, false));
            sight.AddRect<Reticle>("Reticle", Place.Center(0, 0)).sceneObject.Add<Sight>(static aim =>
                aim.orderUnaided = LevelController.LowestDisplay);
        });
        canvas.AddRect("TargetAimJoystickActiveElement", Place.Center(0, 0)).Add<TargetAimJoystickHandler>();
        _ = new SceneObject("Hit marks", AddHitMarks);
    }, Order);

    private static void AddHitMarks(SceneObject holder)
    {
        const int Marks = 3, Steps = 8; // more marks would bury the player in a throng
        const float Near = 0.85f, Far = 1.08f, Edge = 0.05f, HalfAngle = 0.5f;
        var shape = new MeshBuilder();
        AddArc(0, Edge, Palette.Ink);
        AddArc(0.02f, 0, Palette.Hostile.Glowing(0.9f));
        var mesh = shape.Build();
        var marks = new HitMarks.Mark[Marks];
        for (int i = 0; i < Marks; i++)
        {
            var arc = holder.AddChild("Arc", static arc => arc.SetActive(false))
                .Add<MeshRenderer>(renderer =>
                {
                    renderer.mesh = mesh;
                    renderer.castsShadow = false;
                    renderer.isSign = true;
                });
            var ring = holder.AddChild("Ring", static ring => ring.SetActive(false)).Add<GroundRing>(static ring =>
            {
                ring.radius = 0.55f;
                ring.thickness = 0.12f;
                ring.shine = 0.5f;
                ring.glimmer = 1;
                ring.hasEdge = true;
            });
            marks[i] = new(arc, ring);
        }
        holder.Add<HitMarks>(shown => shown.marks = marks);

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
        var background = AddBackground(plate);
        FadeOverPeople(background);
        string name = GameData.Instance.loadout.character.GetName();
        plate.AddText(name, Lettering.StrongBody, Place.TopLeft(20, 26));
        var number = plate.AddText("", Number, Place.TopRight(20, 26));
        plate.AddBox(Place.TopLeft(20, 48, 380, 28), Look.BrickWell, 6);
        var trail = plate.AddBox(Place.TopLeft(20, 48, 380, 28), Look.BrickTrail, 6);
        var fill = plate.AddBox(Place.TopLeft(20, 48, 380, 28), Look.Brick, 6);
        player.Get<HealthHandler>()!.healthBar =
            plate.Add<HealthBar>(bar =>
            {
                bar.fillImage = fill;
                bar.decreasedHealthImage = trail;
                bar.healthText = number;
            });
        plate.Add<Missions.HealthAlarm>(alarm => (alarm.bar, alarm.plate) = (plate.Get<HealthBar>()!, background));
    }

    private static void AddMagazine(SceneObject plate, SceneObject player)
    {
        FadeOverPeople(AddBackground(plate));
        var magazine = player.Get<AmmoHandler>()!;
        magazine.ammoIcon = plate.AddIcon(Icons.Ammo.line, Place.TopLeft(20, 10, 32, 32), Look.Bone);
        magazine.ammoText = plate.AddText("", Number, Place.TopLeft(62, 26));
        magazine.note = plate.AddText("", Lettering.Small, Place.TopRight(20, 26), Look.Soft);
        magazine.ammoBar = plate.AddRect<AmmoBar>("Segments", Place.TopLeft(20, 48, MagazineWidth - 40, 28));
        magazine.healthHandler = player.Get<HealthHandler>();
        magazine.playerAnimator = player.Get<Animator>();
    }

    private static void AddWarmth(SceneObject plate, SceneObject player)
    {
        FadeOverPeople(AddBackground(plate));
        var icon = plate.AddIcon(Icons.Ammo.line, Place.TopLeft(20, 10, 32, 32), Look.Bone);
        var number = plate.AddText("", Number, Place.TopLeft(62, 26));
        var note = plate.AddText("", Lettering.Small, Place.TopRight(20, 26), Look.Soft);
        plate.AddBox(Place.TopLeft(20, 48, MagazineWidth - 40, 28), Look.Well, 6);
        var fill = plate.AddBox(Place.TopLeft(20, 48, MagazineWidth - 40, 28), Look.Lamp, 6);
        var gun = player.Get<PlayerShootingHandler>()!;
        gun.machineGunWarmUpBar = plate.Add<HealthBar>(bar => (bar.fillImage, bar.healthText, bar.ammoIconImage) = (fill, number, icon));
        plate.Add<WarmthDisplay>(shown => (shown.gun, shown.note) = (gun, note));
        plate.SetActive(false);
    }

    /// <summary>Shows the melee weapon, and the key that takes the gun again.</summary>
    private static void AddMelee(SceneObject plate, WeaponSwitchHandler change, SceneObject player)
    {
        const float Aside = 200;
        var weapon = GameData.Instance.getActiveMeleeWeapon();
        FadeOverPeople(AddBackground(plate)).picture =
            plate.AddRect("Picture", Place.TopLeft(12, 4, 168, 84), place => place.AddPortrait(Pictures.Of(weapon), Place.Fill()))
                .Add<Group>();
        plate.AddText(Localizer.text($"WEAPON_{weapon.id}"), Lettering.StrongBody, Place.TopLeft(Aside, 26));
        var cap = plate.AddKeyCap(change.key, Place.TopLeft(Aside, 46), change.padButton);
        plate.AddText(Localizer.text("WEAPON_GUN"), Lettering.StrongBody,
            Place.TopLeft(Aside + ((RectTransform)cap.transform).size.X + 12, 46 + KeyCap.Height / 2), Look.Lamp);
        var left = plate.AddText("", Lettering.StrongBody, Place.TopRight(20, 46 + KeyCap.Height / 2));
        plate.Add<PutAwayMagazine>(shown => (shown.magazine, shown.text) = (player.Get<AmmoHandler>()!, left));
        plate.SetActive(false);
    }

    private static void AddSwitch(SceneObject plate)
    {
        plate.Add<SeenThrough>();
        var handler = plate.Add<WeaponSwitchHandler>();
        plate.Add<WeaponHints>();
        handler.switchButtonImage = plate.AddIcon(Icons.Blade.solid, Place.Left(16, 0, 36, 36));
        handler.meleeWeaponSwitchIcon = Icons.Blade.solid;
        handler.shootingWeaponSwitchIcon = Icons.Ammo.line;
        plate.AddKeyCap(handler.key, Place.Right(16, 0), handler.padButton);
    }

    private static void AddGear(SceneObject canvas, LevelController level)
    {
        var slots = new SkillSlot[GearKeys.Length];
        for (int i = 0; i < slots.Length; i++)
        {
            var (index, (key, button)) = (i, GearKeys[i]);
            // Found gear stands above the last chosen one.
            int column = Math.Max(0, slots.Length - 2 - i), row = i / (slots.Length - 1);
            const float Step = SlotSize + 10;
            var place = Place.BottomRight(Gap + MagazineWidth + 10 + column * Step, Gap + row * Step, SlotSize, SlotSize);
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
                FadeOverPeople(face);
                gear.Add<SkillSlotAimedButton>(control => (control.key, control.padButton) = (key, button));
            });
        }
        level.populatePlayerSkills(slots);
    }

    private static void AddMessage(SceneObject banner, SceneObject player)
    {
        FadeOverPeople(AddBackground(banner));
        var text = banner.AddText("", Lettering.StrongBody, Place.Center(0, 0));
        var messages = player.Get<IngameTextHandler>()!;
        (messages.textBase, messages.targetText) = (banner, text);
        messages.isReaderBusy = static () => Brawl.isOn;
        banner.Add<MessageRow>();
        banner.SetActive(false);
    }

    private static Image AddBackground(SceneObject plate) =>
        plate.Add<Image>(image =>
        {
            image.color = Look.Plate;
            image.radius = 12;
            image.takesPointer = false;
        });

    /// <summary>Makes a plate transparent while somebody is behind it.</summary>
    private static SeenThrough FadeOverPeople(Graphic plate) => plate.sceneObject.Add<SeenThrough>();
}
