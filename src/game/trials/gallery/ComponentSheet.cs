/*
 * Lays out a fixed page of interface components, 1920 by 1080, for looking at and comparing. Build
 * paints the backdrop, makes the centred sheet and passes it to one method per section; a section
 * places its pieces at absolute coordinates, so making one larger means checking its neighbours by
 * hand. Sections share nothing but the sheet. Most pieces hold constant sample values; the slider
 * that drives the reward bar and the buttons that load other pages are wired to something. Buttons
 * shown in a frozen state get theirs from PosedControl instead of real input.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>Every component of the interface in every state.</summary>
internal static class ComponentSheet
{
    public static void Build(SceneObject canvas)
    {
        // The backdrop goes on the canvas, not on the sheet, so it also covers any part of the
        // canvas outside the 1920 by 1080 sheet.
        canvas.AddBox(Place.Fill(), Look.Night, 0);
        var sheet = canvas.AddRect("Sheet", Place.Center(0, 0, 1920, 1080));
        AddSurfaces(sheet);
        AddButtons(sheet);
        AddControls(sheet);
        AddProgress(sheet);
        AddType(sheet);
        AddCards(sheet);
        AddIcons(sheet);
        AddLongButtons(sheet);
        AddPages(sheet);
    }

    private static void Head(SceneObject sheet, string text, float x, float y) =>
        sheet.AddText(text, new Lettering(24, FontWeight.Bold), Place.TopLeft(x, y), Look.Soft);

    private static void AddSurfaces(SceneObject sheet)
    {
        Head(sheet, "Surfaces and text", 48, 40);
        (string name, Color color)[] surfaces =
        [
            ("Night", Look.Night), ("Wall", Look.Wall), ("Tile", Look.Tile), ("Face", Look.Face), ("Roof", Look.Roof), ("Bone", Look.Bone),
            ("Lamp", Look.Lamp), ("Brick", Look.Brick), ("Moss", Look.Moss), ("Mint", Look.Mint), ("Sky", Look.Sky),
        ];
        // Each swatch is 80 wide with a gap of 8, hence the step of 88. Eleven of them end at 48 +
        // 10 * 88 + 80 = 1008, just left of the column that starts at 1060, so a twelfth would run
        // into the cards.
        for (int i = 0; i < surfaces.Length; i++)
        {
            sheet.AddBox(Place.TopLeft(48 + i * 88, 64, 80, 60), surfaces[i].color, 8);
            sheet.AddText(surfaces[i].name, Lettering.Small.At(18), Place.TopLeft(48 + i * 88, 146, 80),
                Look.Soft).align = TextAlign.Center;
        }
        // The first swatch has the backdrop's own colour and would not be seen, so a second box
        // with the same place and radius draws an edge around it.
        sheet.AddBox(Place.TopLeft(48, 64, 80, 60), Look.Roof, 8).outline = 1.5f;
    }

    private static void AddButtons(SceneObject sheet)
    {
        Head(sheet, "Buttons", 48, 200);
        (string text, ButtonKind kind)[] kinds = [("Play", ButtonKind.Main), ("Replay", ButtonKind.Ordinary), ("Reset", ButtonKind.Quiet)];
        (string name, ControlState state, bool isFocused)[] poses =
        [
            ("Live", ControlState.Idle, false), ("Hover", ControlState.Hovered, false), ("Pressed", ControlState.Pressed, false),
            ("Focus", ControlState.Idle, true), ("Disabled", ControlState.Disabled, false),
        ];
        // Columns step by 196, a button of 172 and a gap of 24; rows step by 92, a button of 72
        // and a gap of 20. The names are centred on x + 86, the middle of a button.
        for (int column = 0; column < poses.Length; column++)
        {
            float x = 48 + column * 196;
            sheet.AddText(poses[column].name, Lettering.Small.At(18), Place.TopLeft(x + 86, 232), Look.Soft).align = TextAlign.Center;
            for (int row = 0; row < kinds.Length; row++)
            {
                var button = sheet.AddButton(kinds[row].text, kinds[row].kind, Place.TopLeft(x, 252 + row * 92, 172, 72), null,
                    face => face.size = 26);
                // The first column keeps its real button and reacts to the pointer, for comparison
                // with the frozen ones beside it.
                if (column > 0)
                    Pose(button, poses[column].state, poses[column].isFocused);
            }
        }
    }

    /// <summary>Replaces a button's control with one that always shows the same state.</summary>
    private static void Pose(Button button, ControlState state, bool isFocused)
    {
        // The face draws the state of whichever control its button field holds, so pointing it at
        // a PosedControl on the same object freezes its look. The object must already carry a
        // ButtonFace, or this fails on null.
        button.Get<ButtonFace>()!.button = button.sceneObject.Add<PosedControl>(posed =>
        {
            posed.pose = state;
            posed.isPosedFocused = isFocused;
            // Kept in step with the pose, so that a control shown as disabled also reports that it
            // can't be used.
            posed.isInteractable = state != ControlState.Disabled;
        });
        // The real button is still on the object; switched off, it no longer competes with the
        // posed control for input.
        button.enabled = false;
    }

    /// <summary>
    /// A control that reports the state and focus stored in its two fields, whatever the pointer or
    /// keyboard does. Pose sets both fields when it adds the control.
    /// </summary>
    private sealed class PosedControl : Selectable
    {
        public ControlState pose;
        public bool isPosedFocused;

        /// <summary>
        /// Keeps moving the focus through the sheet from stopping at a frozen sample.
        /// </summary>
        public PosedControl() => takesFocus = false;

        public override ControlState state => pose;
        public override bool isFocused => isPosedFocused;
    }

    private static void AddCards(SceneObject sheet)
    {
        Head(sheet, "Cards", 1060, 40);
        CardContent[] cards =
        [
            new("Harlan", 0, "Common") { level = "Lv 2", tokens = "12 / 30", progress = 0.4f },
            new("Ember", 1, "Rare") { level = "Lv 3", tokens = "40 / 40", progress = 1, isReady = true },
            new("Brock", 2, "Epic") { level = "Lv 4", tokens = "8 / 20", progress = 0.4f, amount = "×6" },
            new("Sheriff", 3, "Galactic") { condition = "Rank 18" },
        ];
        // Paired with the cards by index: people[i] is the soldier in the portrait of cards[i].
        // Both lists must grow together, or the loop reads past the end of this one.
        CharacterIds[] people = [CharacterIds.CHARACTER_ASSAULT_RIFLE,
            CharacterIds.CHARACTER_FLAMETHROWER, CharacterIds.CHARACTER_MACHINE_GUN, CharacterIds.CHARACTER_SHOTGUN_SHERIFF];
        for (int i = 0; i < cards.Length; i++)
        {
            // The with expression copies the sample and adds its portrait, leaving the array as it
            // was. The callbacks in this loop read i, which all turns of a for loop share, so they
            // rely on being run before the loop moves on.
            var card = cards[i] with { portrait = Studio.Photograph(320, 320, CameraShot.Portrait, soldier =>
            {
                Cast.Soldier(soldier, people[i], isLeader: false);
                Cast.Arm(soldier, WeaponIds.SHOTGUN);
            }) };
            sheet.AddRect("Card", Place.TopLeft(1068 + i * 206, 66, 180, 180 * CardFace.Proportion), root =>
            {
                // The button is added before the face, because the face is given it as its
                // control.
                var button = root.Add<Button>();
                root.Add<CardFace>(face =>
                {
                    face.content = card;
                    face.control = button;
                    // Marks the second card alone, so the selected look can be compared with the
                    // others.
                    face.isSelected = i == 1;
                });
            });
        }
    }

    private static void AddControls(SceneObject sheet)
    {
        Head(sheet, "Tabs", 48, 550);
        sheet.AddTabs(Place.TopLeft(48, 570, 400, 56), "Sound", "Picture", "Keys");
        Head(sheet, "Switches and sliders", 480, 550);
        sheet.AddToggle(true, Place.TopLeft(480, 578));
        sheet.AddToggle(false, Place.TopLeft(584, 578));
        // A ground for the slider, which is added further down: it reaches 14 past the slider on
        // both sides, from 690 to 952 around 704 to 938.
        sheet.AddBox(Place.TopLeft(690, 568, 262, 60), Look.Tile, 8);
        var rewards = RewardProgressBar.Create(sheet, Place.TopLeft(48, 728, 926, 48));
        rewards.addReward(RewardType.REWARD_COINS, 250);
        rewards.addReward(RewardType.REWARD_GEMS, 5);
        rewards.addReward(RewardType.REWARD_TROPHIES, 30);
        rewards.addReward(RewardType.REWARD_CHEST, 1, Chests.SmallChest);
        // Must match the slider's starting value, so that the bar and the slider agree before
        // anyone drags.
        rewards.setProgress(0.6f);
        // The bar's own setProgress is the slider's handler, so dragging the slider moves the
        // reward bar beneath it.
        sheet.AddSlider(0.6f, Place.TopLeft(704, 568, 234, 60), rewards.setProgress);
    }

    private static void AddProgress(SceneObject sheet)
    {
        Head(sheet, "Progress", 48, 666);
        sheet.AddWindows(6, 3.5f, Place.TopLeft(48, 690, 290, 26), Look.Wall);
        sheet.AddBar(0.55f, Look.Brick, Place.TopLeft(366, 690, 290, 26), Look.Wall);
        // The bar is filled to 0.5, and ahead marks a further stretch up to 0.62 in the pale
        // colour, as for experience just gained.
        var experience = sheet.AddBar(0.5f, Look.Sky, Place.TopLeft(684, 690, 290, 26), Look.Wall);
        (experience.ahead, experience.pale) = (0.62f, Look.SkyGain);
    }

    private static void AddType(SceneObject sheet)
    {
        Head(sheet, "Type", 48, 796);
        // x runs along the row: each sample adds its own measured width and a gap of 34, so the
        // samples can't overlap whatever their lettering. The key caps below do the same with a
        // gap of 12.
        float x = 48;
        foreach (var (text, lettering) in ((string, Lettering)[])[("Screen 60", Lettering.Screen), ("Title 36", Lettering.Title),
            ("Label 28", Lettering.Label), ("Body 24", Lettering.Body), ("Small 20", Lettering.Small)])
            x += sheet.AddText(text, lettering, Place.TopLeft(x, 852)).preferredWidth + 34;
        Head(sheet, "Key hints", 48, 920);
        x = 48;
        foreach (var key in (Key[])[Key.Escape, Key.Enter, Key.Tab, Key.Digit1, Key.Digit2, Key.Digit3, Key.Q, Key.E])
            x += sheet.AddKeyCap(key, Place.TopLeft(x, 945)).preferredWidth + 12;
    }

    private static void AddIcons(SceneObject sheet)
    {
        Head(sheet, "Icons", 1060, 386);
        Head(sheet, "Object icons", 1060, 820);
        int i = 0;
        // Reads the icons by reflection, so a new public field of Icons appears here by itself.
        // Each such field must be static and hold an IconSet; another kind would fail at the cast
        // or at the read without an instance.
        foreach (var field in typeof(Icons).GetFields())
        {
            var icon = (IconSet)field.GetValue(null)!;
            // Twelve icons to a row, 70 apart, with rows 64 apart. For i = 14 that is column 2 of
            // row 1, so the middle is at (1228, 488). Six rows, or 72 icons, fit above the next
            // heading at 820.
            var middle = new Vector2(1088 + i % 12 * 70, 424 + i / 12 * 64);
            sheet.AddIcon(icon.line, Place.TopLeft(middle.X - 20, middle.Y - 20, 40, 40), Look.Bone);
            sheet.AddText(field.Name, Lettering.Small.At(14), Place.TopLeft(middle.X, middle.Y + 31), Look.Soft).align = TextAlign.Center;
            // The solid versions get a single row of twelve. A thirteenth would start at 1062 + 12
            // * 69 = 1890 and, being 60 wide, leave the sheet.
            if (i < 12)
                sheet.AddIcon(icon.solid, Place.TopLeft(1062 + i * 69, 846, 60, 60));
            i++;
        }
    }

    /// <summary>Buttons with too little room first lose the hint for their key, then get smaller letters, then a second line.</summary>
    private static void AddLongButtons(SceneObject sheet)
    {
        // Label, price and key hint all compete for 340 units here; the button below swaps the key
        // for a much longer label.
        sheet.AddButton("Upgrade", ButtonKind.Main, Place.TopLeft(480, 920, 340, 72), null,
            face => (face.currency, face.price) = (Icons.Coin, "3 200")).WithKey(Key.U);
        sheet.AddButton("Verbesserung kaufen", ButtonKind.Ordinary, Place.TopLeft(480, 1004, 340, 64), null,
            face =>
            {
                face.currency = Icons.Gem;
                face.price = "12";
                face.size = 24;
            });
        sheet.AddInput("Your name", Place.TopLeft(48, 1008, 290, 56), 16);
        sheet.AddBadge("2", Place.TopLeft(360, 1018));
        sheet.AddAmount(Icons.Ticket, "4", Place.TopLeft(840, 930));
        var grey = sheet.AddIcon(Icons.Heart.solid, Place.TopLeft(840, 1006, 60, 60));
        grey.isGrey = true;
        // A radius of 30 on a box of 60 makes a disc, and the clockwise fill of 0.7 leaves a pie
        // of 252 degrees.
        var part = sheet.AddBox(Place.TopLeft(912, 1006, 60, 60), Look.Lamp, 30);
        (part.fillFrom, part.fillAmount) = (FillFrom.Clockwise, 0.7f);
    }

    private static void AddPages(SceneObject sheet)
    {
        // The scene names must be the ones that Gallery.Register adds, since they are looked up by
        // text when a button is pressed.
        Head(sheet, "More pages", 1060, 940);
        (string text, string scene, Key key)[] pages = [("Languages", "GalleryLanguages", Key.F1), ("Browsing", "GalleryBrowsing", Key.F2),
            ("Pieces", "GalleryPieces", Key.F3)];
        for (int i = 0; i < pages.Length; i++)
        {
            // Copied into a variable of this turn because the click comes after the loop has
            // ended. By then i is 3, and pages[i] would be out of range.
            string scene = pages[i].scene;
            sheet.AddButton(pages[i].text, ButtonKind.Ordinary, Place.TopLeft(1060 + i * 208, 966, 196, 72),
                () => Scenes.Load(scene), face => face.size = 24)
                .WithKey(pages[i].key);
        }
    }
}
