/*
 * Sets up a fight and lays a developer console over it. Build starts the horde, adds Standstill,
 * and makes a canvas with the frame graphs and cheats at the upper right and the console along the
 * bottom. The console's parts are laid by one method each: the line being typed, the commands
 * found for it, the manual of the first one, and the log, whose rows come from ConsoleLog. The
 * values shown are written out and not read from the game. Apart from all that, Standstill watches
 * the fight each frame, and stops time and sets a camera once enough enemies are near.
 */
using System.Text;
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>The developer console over a fight that goes on: commands with their manual, the log, switches and values, frames and memory.</summary>
internal static class ConsoleSample
{
    /// <summary>
    /// Foot is the height of the room inside the console and Roof that of the strip above it, where
    /// tabs and saved commands go. Middle divides the commands on the left from the log on the
    /// right.
    /// </summary>
    private const float Foot = 392, Roof = 56, Edge = 16, Middle = 1028;
    private const string Typed = "adt";

    /// <summary>Code is written in Inter as well, so it is set apart by its weight.</summary>
    private static readonly Lettering Code = new(21, FontWeight.SemiBold);

    private static readonly (string name, string arguments, string about)[] Found =
    [
        ("addTokensCmd", "count", "Tokens for every card you have"),
        ("addTickets", "count", "Tickets for the special event"),
        ("addTrophiesCmd", "count", "Trophies of the events"),
        ("addRandTokensCmd", "", "0 to 4 tokens for every card"),
        ("getAchievementOffersData", "", "What offers wait for"),
    ];

    public static void Build()
    {
        Launch.count = 26;
        HordeScene.Build();
        _ = new SceneObject("Console", static console => console.Add<Standstill>());
        Canvas.Create("Console", canvas =>
        {
            LayFrames(canvas);
            LayCheats(canvas);
            // The house hangs 14 below the screen to hide its lower edge. The room is cut by the
            // same 14 and by the roof, which leaves just Foot, 392, in sight.
            canvas.AddRect("Console", Place.AlongBottom(-14, Foot + Roof + 14, Edge + 8, Edge + 8), static house =>
            {
                house.Add<PanelFace>(static face => (face.roofHeight, face.overhang) = (Roof, 12));
                LayConsole(house.AddRect("Room", Place.Fill(0, Roof, 0, 14)));
            });
        }, order: 900);
    }

    private static void LayConsole(SceneObject panel)
    {
        // Heights below zero reach out of the room into the roof above it.
        panel.AddTabs(Place.TopLeft(8, -Roof + 6, 700, 44), "Commands", "Objects", "Scene", "Profile");
        panel.AddText("Saved", Lettering.Small, Place.TopLeft(Middle + 24, -Roof / 2), Look.Soft);
        // Each saved command tells its width, so the next begins 10 after it, however long the
        // command is.
        float x = Middle + 96;
        foreach (var (command, index) in ((string, int)[])[("addGemsCmd 500", 1), ("completeMission", 2), ("setFPS 30", 3)])
            x += AddSaved(panel, x, command, index) + 10;

        panel.AddButton("", ButtonKind.Quiet, Place.TopRight(0, -Roof + 6, 48, 44), null, static face => (face.icon, face.size) = (Icons.Close, 22));

        LayLine(panel);
        var names = panel.AddRect("Found", Place.TopLeft(Edge, 88, 560, 288));
        for (int i = 0; i < Found.Length; i++)
            AddFound(names, i);
        LayManual(panel.AddBox(Place.TopLeft(Edge + 572, 88, Middle - Edge - 572, 288), Look.Tile).sceneObject);
        LayLog(panel);
    }

    private static float AddSaved(SceneObject panel, float x, string command, int index)
    {
        // Measured with the size and weight used for the text below; change them together. Of the
        // extra 70, 28 are the margins and the rest is for the key's name and the gap.
        float width = TextLayout.Measure(command, 19, FontWeight.SemiBold) + 70;
        panel.AddRect(command, Place.TopLeft(x, -Roof + 9, width, 38), saved =>
        {
            saved.Add<RowFace>(row => (row.control, row.plain, row.radius) = (saved.MakeButton(static () => { }), Look.RoofSill, 8));
            saved.AddText(command, new Lettering(19, FontWeight.SemiBold), Place.Left(14, 0));
            saved.AddText($"F{index}", Lettering.Tag, Place.Right(14, 0), Look.Soft);
        });
        return width;
    }

    private static void LayLine(SceneObject panel)
    {
        var line = panel.AddBox(Place.TopLeft(Edge, 16, Middle - Edge, 60), Look.Well).sceneObject;
        line.AddBox(Place.Fill(), Look.Bone, 10).outline = 2;
        line.AddIcon(Icons.Right.line, Place.Left(12, 0, 34, 34), Look.Lamp);
        // Where the typed text ends: caret and suggestion are set from here and move with what is
        // typed.
        float end = 52 + line.AddText(Typed, new Lettering(26, FontWeight.SemiBold), Place.Left(52, 0)).preferredWidth;
        line.AddBox(Place.Left(end + 2, 0, 2, 34), Look.Bone, 0);
        line.AddText("addTokensCmd  count", new Lettering(26, FontWeight.Medium), Place.Left(end + 24, 0), Look.Faint.WithAlpha(0.8f));
        // The distances from the right edge are fixed to suit these names. A longer name than
        // "Run" would run into "Complete", which ends at 148.
        AddKey(line, 16, Key.Enter, "Run");
        AddKey(line, 148, Key.Tab, "Complete");
        AddKey(line, 318, Key.Up, "Last");
    }

    private static void AddKey(SceneObject line, float right, Key key, string name)
    {
        // The name is laid first because its width decides where the key cap to its left goes.
        float width = line.AddText(name, Lettering.Small, Place.Right(right, 0), Look.Soft).preferredWidth;
        line.AddKeyCap(key, Place.Right(right + width + 8, 0));
    }

    private static void AddFound(SceneObject names, int index)
    {
        var (name, arguments, about) = Found[index];
        // The first row is lit as the chosen one. LayManual describes that same command, so the
        // first entry of Found and the manual belong together.
        var row = names.AddBox(Place.AlongTop(index * 58, 54), index == 0 ? Look.Face : Look.Wall, 8).sceneObject;
        float end = 16 + row.AddText(Mark(name, Typed), Code, Place.Left(16, 0)).preferredWidth;
        row.AddText(arguments, Lettering.Small, Place.Left(end + 10, 0), Look.Sky);
        row.AddText(about, Lettering.Small.At(18), Place.Right(16, 0), Look.Soft);
    }

    /// <summary>Lights the letters that were typed. They may stand apart.</summary>
    private static string Mark(string name, string typed)
    {
        var marked = new StringBuilder();
        // Walks through the name once and lights the first letter that fits the next typed one.
        // For "adt", addTokensCmd lights a, d and T and passes over the second d;
        // getAchievementOffersData lights A, D and the t after it.
        int next = 0;
        foreach (char letter in name)
        {
            // The length is tested first, since next runs past the end once everything typed has
            // been found. Only the name's letter is lowered, so typed must be in lower case.
            bool isTyped = next < typed.Length && char.ToLowerInvariant(letter) == typed[next];
            marked.Append(isTyped ? $"<color=#FFB83D>{letter}</color>" : letter);
            next += isTyped ? 1 : 0;
        }
        return marked.ToString();
    }

    private static void LayManual(SceneObject manual)
    {
        manual.AddText("addTokensCmd", Lettering.StrongBody, Place.TopLeft(20, 32));
        manual.AddParagraph("Every card you have gets so many tokens, but no more than it needs to its last level.", Lettering.Small, Place.AlongTop(56, 90, 20, 16));
        (string name, string value, Color color)[] lines = [("count", "whole number from 1", Look.Sky), ("Cards", "9 of 17 are yours", Look.Soft), ("Last run", "addTokensCmd 20", Look.Soft)];
        // Three lines end at about 232; a fourth at 264 would run into the note at the bottom.
        for (int i = 0; i < lines.Length; i++)
        {
            manual.AddText(lines[i].name, Lettering.StrongSmall, Place.TopLeft(20, 168 + i * 32), lines[i].color);
            manual.AddText(lines[i].value, Lettering.Small, Place.TopLeft(124, 168 + i * 32));
        }
        manual.AddIcon(Icons.Info.line, Place.BottomLeft(18, 12, 26, 26), Look.Lamp);
        manual.AddText("Saves your profile", Lettering.Small, Place.BottomLeft(52, 25), Look.Lamp);
    }

    private static void LayLog(SceneObject panel)
    {
        // Begins 16 to the right of the line and the manual, which both end at Middle.
        panel.AddRect("Log", Place.Fill(Middle + 16, 16, Edge, 16), log =>
        {
            log.AddInput("Filter", Place.TopLeft(0, 0, 250, 44)).line.size = 20;
            log.AddIcon(Icons.Search.line, Place.TopLeft(212, 9, 26, 26), Look.Faint);
            float x = 262;
            // The counts are written by hand. They agree with the marked lines in ConsoleLog: one
            // warning repeated three times and one error.
            foreach (var (name, count, color) in ((string, string, Color)[])[("Log", "212", Look.Soft), ("Warnings", "3", Look.Lamp), ("Errors", "1", Look.Brick)])
            {
                // 36 before the name, 14 after the count and 12 between them make the 62.
                float width = TextLayout.Measure(name + count, 20, FontWeight.SemiBold) + 62;
                var chip = log.AddBox(Place.TopLeft(x, 0, width, 44), Look.Tile, 8).sceneObject;
                chip.AddBox(Place.Left(14, 0, 12, 12), color, 6);
                chip.AddText(name, Lettering.StrongSmall, Place.Left(36, 0));
                chip.AddText(count, Lettering.Small, Place.Right(14, 0), Look.Soft);
                x += width + 8;
            }
            log.AddButton("", ButtonKind.Quiet, Place.TopRight(0, 0, 52, 44), null, static face => (face.icon, face.size) = (Icons.Copy, 21));
            log.AddRect("Lines", Place.Fill(0, 56, 0, 0), ConsoleLog.Build);
        });
    }

    private static void LayFrames(SceneObject canvas) => canvas.AddRect("Frames", Place.TopRight(24, 24, 600, 196), static plate =>
    {
        plate.AddBox(Place.Fill(), Look.Plate.WithAlpha(0.94f), 12);
        AddMeasure(plate, 20, "58", "frames a second", "Median 57, worst 24");
        plate.AddRect<FrameGraph>("Graph", Place.TopLeft(20, 74, 272, 78));
        AddMeasure(plate, 312, "184.2", "MB in use", "No leak in 42 checks");
        plate.AddRect<MemoryGraph>("Graph", Place.TopLeft(312, 74, 268, 78));
    });

    private static void AddMeasure(SceneObject plate, float x, string number, string unit, string note)
    {
        // Both texts have the same place; the line sets them side by side, so the unit follows the
        // number at any width.
        plate.AddLine(Place.TopLeft(x, 38), 10, line =>
        {
            line.AddText(number, new Lettering(34, FontWeight.Bold), Place.Left(0, 0)).hasEvenDigits = true;
            line.AddText(unit, Lettering.Small, Place.Left(0, 0), Look.Soft);
        });
        plate.AddText(note, Lettering.Small.At(18), Place.TopLeft(x, 173), Look.Soft);
    }

    private static void LayCheats(SceneObject canvas) => canvas.AddRect("Cheats", Place.TopRight(24, 232, 600, 366), static panel =>
    {
        panel.AddBox(Place.Fill(), Look.Wall.WithAlpha(0.97f), 12);
        panel.AddText("Cheats", Lettering.StrongBody, Place.TopLeft(20, 28));
        panel.AddButton("All as usual", ButtonKind.Quiet, Place.TopRight(6, 4, 170, 46), null, static face => face.size = 20);
        (string name, bool isOn)[] switches = [("God mode", true), ("Gear ready at once", false), ("Robot can't be hurt", true), ("No reloading", false), ("Show damage", true), ("Cutscenes", true)];
        for (int i = 0; i < switches.Length; i++)
        {
            // Two columns, filled row by row: the fourth switch, i = 3, goes to column 1 and row
            // 1, at 303 and 104. Three rows end at 200, just above the sliders at 206.
            var row = panel.AddBox(Place.TopLeft(12 + i % 2 * 291, 54 + i / 2 * 50, 285, 46), Look.Tile, 8).sceneObject;
            row.AddText(switches[i].name, Lettering.StrongSmall, Place.Left(14, 0), switches[i].isOn ? Look.Bone : Look.Soft);
            row.AddToggle(switches[i].isOn, Place.Right(12, 0)).transform.localScale = new Vector3(0.72f);
        }
        (string name, float share, string value)[] values = [("Game speed", 0.25f, "0.50"), ("Camera distance", 0.4f, "1.00"), ("Field of view", 0.35f, "35°"), ("Weapon damage", 0, "Own")];
        for (int i = 0; i < values.Length; i++)
        {
            float y = 206 + i * 38;
            // Only the game speed is lit, as the one value that differs from the usual. Share and
            // value are separate entries in the table, so neither follows from the other.
            bool isOwn = i == 0;
            panel.AddText(values[i].name, Lettering.StrongSmall, Place.TopLeft(26, y + 19), isOwn ? Look.Bone : Look.Soft);
            panel.AddSlider(values[i].share, Place.TopLeft(214, y, 284, 38));
            panel.AddText(values[i].value, Lettering.StrongSmall, Place.TopRight(26, y + 19), isOwn ? Look.Bone : Look.Soft).hasEvenDigits = true;
        }
    });

    /// <summary>Lets the horde come near, then stops the time and films the player from where the console leaves him in sight.</summary>
    private sealed class Standstill : Component
    {
        private const int Enough = 5;
        private const float Near = 6;

        private readonly List<Enemies.AIController> _others = [];

        protected override void Update()
        {
            // Does nothing before there is a player. Stopping the time below also ends this work:
            // while the scale is 0 no further search is made and no second camera is added.
            if (Time.scale == 0 || LevelController.Instance?.player is not { } player)
                return;
            // Set again in each frame of the wait, as the player has to live until enough of the
            // horde has come.
            player.Get<HealthHandler>()!.SetGodMode(true, nameof(ConsoleSample), 5);
            // The list is kept between frames to spare a new one each time, so it has to be
            // emptied before it is filled.
            _others.Clear();
            Scenes.FindAll(_others);
            var place = player.transform.position;
            // Goes on waiting at five or fewer; the sixth enemy closer than 6 units stops the
            // fight.
            if (_others.Count(other => Vector3.Distance(other.transform.position, place) < Near) <= Enough)
                return;
            Time.scale = 0;
            _ = new SceneObject("Above the console", rig =>
            {
                // The camera aims beside the player rather than at him, which moves him away from
                // the middle of the picture and clear of the console.
                var middle = place + new Vector3(-1.9f, 0, -1.9f);
                // The position has to be set before LookAt, which turns the rig from where it
                // stands.
                rig.transform.localPosition = middle + Content.SquadLeader.CameraOffset;
                rig.transform.LookAt(middle);
                rig.Add<CameraRig>(static film => film.blendTime = 0);
            });
        }
    }
}
