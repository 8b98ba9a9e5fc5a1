using Grimsquad;
using Grimsquad.Desktop;

GameScenes.Register();
try
{
    var options = Options.Read(args);
    if (options.wantsHelp)
    {
        Console.WriteLine("Grimsquad: lead a squad through an infested city.\n\n" + Options.help);
        return 0;
    }
    new Play(options).Run();
    return 0;
}
catch (UsageException mistake)
{
    Console.Error.WriteLine(mistake.Message);
    return 2;
}
catch (NoDisplayException)
{
    Console.Error.WriteLine("There is no display to open a window on; --headless plays without one.");
    return 1;
}
