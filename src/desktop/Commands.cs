/*
 * Holds the program's commands in one table, All, where each name leads to its help text and the
 * function that runs it. A function gets the arguments without the command's own name, reads them
 * through an OptionList and returns the exit code: 0 when done, 1 when the profile report fails or
 * the content has faults. Wrong arguments end in a UsageException, which nothing here catches, so
 * it reaches the caller.
 */
using Grimsquad.Content;
using Grimsquad.Content.City;
using Grimsquad.Content.Sounds;
using Grimsquad.Mapgen;
using Grimsquad.State;

namespace Grimsquad.Desktop;

/// <summary>The program's commands, such as "content". Each prints its answer and returns the exit code.</summary>
internal static class Commands
{
    public static readonly Dictionary<string, (string help, Func<string[], int> run)> All = new()
    {
        ["map"] = ("print the city of a seed: --seed N, as JSON: --json, the walkable ground: --navigation FILE", Map),
        ["profile"] = ("print what the game remembers of the player, as JSON: --data DIR", Profile),
        ["sound"] = ("write all variants of a sound as WAV: SOUND_EXPLOSION --out FILE; without a name it lists them", Sound),
        [ReminderWatch.Command] = ("show reminders while the game is closed; the game starts it by itself: --data DIR", ReminderWatch.Run),
        ["content"] = ("check that all content fits together; for translators, put the text tables of a folder in order and list what they lack: --texts DIR", Content),
    };

    /// <summary>
    /// Pads names to 20 characters so that the help texts line up; a longer name would push its
    /// text to the right.
    /// </summary>
    public static string help => string.Join("\n", All.Select(static command => $"  {command.Key,-20} {command.Value.help}"));

    private static int Map(string[] arguments)
    {
        int seed = 1;
        bool isJson = false;
        string? navigation = null;
        // Read calls the lambdas, which write to the locals above. An option that is left out
        // keeps its default there, and of a repeated one the last counts.
        new OptionList("map")
        {
            { "--seed", "N", "which city", value => seed = OptionList.Number("--seed", value) },
            { "--json", "all of it, for a program", () => isJson = true },
            { "--navigation", "FILE", "write the walkable ground as squares", value => navigation = value },
        }.Read(arguments);

        var map = CityPlan.Generate(seed, new MapGeneratorSettings());
        // Write ends no line by itself, so the JSON gets its line break here.
        Console.Write(isJson ? CityPlanWriter.ToJson(map) + "\n" : CityPlanWriter.ToText(map));
        if (navigation != null)
        {
            // The walkable ground is computed from the built city.
            MapGenerator.Build(new MapOrder { seed = seed, prefabs = Districts.Of(seed) });
            // Navigation.Write is given no city, only the file, so it depends on what the build
            // above has left in place.
            using var file = File.CreateText(navigation);
            Navigation.Write(file);
        }
        return 0;
    }

    private static int Profile(string[] arguments)
    {
        // The defaults come first because --data calls Folders.Use while the options are read; the
        // other way round they would replace the chosen folder.
        Folders.UseDefaults(Play.ProgramName);
        new OptionList("profile") { { "--data", "DIR", "the folder it is kept in", Folders.Use } }.Read(arguments);
        return ProfileReport.Write(Console.Out, Console.Error) ? 0 : 1;
    }

    private static int Sound(string[] arguments)
    {
        if (arguments.Length == 0)
        {
            foreach (string name in SoundBook.Names)
                Console.WriteLine(name);
            return 0;
        }
        string file = $"{arguments[0]}.wav";
        // The name is cut off, as OptionList would refuse it as an unknown option. It therefore
        // has to stand before --out.
        new OptionList("sound") { { "--out", "FILE", "where to write it", value => file = value } }.Read(arguments.AsSpan(1));
        var clips = SoundBook.Find(arguments[0]);
        if (clips.Count == 0)
            throw new UsageException($"There is no sound \"{arguments[0]}\"; \"sound\" alone lists them.");
        using var recorder = new SoundRecorder(file);
        var source = new SceneObject("Source").Add<AudioSource>();
        // All variants go through one source into one recorder, so they follow each other in a
        // single file.
        foreach (var clip in clips)
        {
            source.clip = clip;
            source.Play();
            // The world moves on by a fixed sixtieth of a second and is then recorded, so half a
            // second of its time is 30 turns, however long they really take. The check comes last,
            // so each clip gets at least one frame.
            do
            {
                World.Frame(1 / 60f);
                recorder.RecordFrame();
            }
            while (source.isPlaying);
        }
        return 0;
    }

    private static int Content(string[] arguments)
    {
        string? texts = null;
        new OptionList("content") { { "--texts", "DIR", "the folder of the text tables", value => texts = value } }.Read(arguments);
        // With --texts the content check is skipped, and the exit code is 0 even if Prepare lists
        // missing texts.
        if (texts != null)
        {
            if (!File.Exists(Path.Combine(texts, "en.txt")))
                throw new UsageException($"{texts} has no en.txt, which the other languages go by.");
            TextTables.Prepare(texts, Console.Out);
            return 0;
        }
        Tables.Create();
        var faults = ContentCheck.Run();
        foreach (string fault in faults)
            Console.WriteLine(fault);
        if (faults.Count == 0)
            Console.WriteLine("All content fits together.");
        return faults.Count == 0 ? 0 : 1;
    }
}
