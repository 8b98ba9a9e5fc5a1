/*
 * Picks what this start of the program does: print the help, run a command, or read the options
 * and play. Failures that a user can act on become a line on the error stream and an exit code: 2
 * for wrong usage or files that can't be used, 1 for a missing display.
 */
using Grimsquad;
using Grimsquad.Desktop;

if (OperatingSystem.IsWindows())
    CallersConsole.Attach();
GameScenes.Register();
try
{
    var options = new Options();
    // Looked for before anything is parsed, so it works at any place, even beside a mistaken
    // option or a command.
    if (args.Contains("--help"))
    {
        Console.WriteLine($"""
            Grimsquad: lead a squad through an infested city.

            Options:
            {options.help}

            Commands, in place of the options:
            {Commands.help}

            Scenes: {string.Join(", ", Scenes.names)}

            Trial scenes and --event make up a player of their own and never change yours. They keep it in the folder "{DataFolder.TrialsFolder}"
            of the data folder, or in the folder of --data if it has no other profile.
            """);
        return 0;
    }
    // Only the first argument can name a command. It gets the rest, and its result is the exit
    // code.
    if (args.Length > 0 && Commands.All.TryGetValue(args[0], out var command))
        return command.run(args[1..]);

    options.Read(args);
    var play = new Play(options);
    try
    {
        play.Run();
    }
    catch (InaccessibleFileException refused) when (options.isPlayed)
    {
        Console.Error.WriteLine(refused.Message);
        play.ShowRefusal(refused.InnerException!.Message);
        return 2;
    }
    // Play stops the watch when a person starts to play; it starts again only after Run has
    // returned normally.
    if (options.isPlayed)
        ReminderWatch.Start();
    return 0;
}
catch (UsageException mistake)
{
    Console.Error.WriteLine(mistake.Message);
    return 2;
}
catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(fault.Message); // the message names the file
    return 2;
}
catch (NoDisplayException)
{
    Console.Error.WriteLine("There is no display to open a window on; --headless plays without one.");
    return 1;
}
