using System.Text.Json.Nodes;
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Missions;
using Grimsquad.Screens;
using Grimsquad.Setup;

namespace Grimsquad.Tests;

/// <summary>A test that starts the game as the program does, in a data folder of its own. The first start is the very first.</summary>
public abstract class WholeGameFixture : WorldFixture
{
    protected readonly DataFolder folder = new();

    protected WholeGameFixture()
    {
        CryptoPrefs.SetString("PlayerLanguage", "en"); // as somebody chose who reads the tests
        Tables.Register();
    }

    protected static GameData game => GameData.Instance;
    protected static PlayerData player => GameData.Instance.Player;

    public override void Dispose()
    {
        try
        {
            base.Dispose(); // fails after unexpected errors in the log
        }
        finally
        {
            folder.Dispose();
        }
    }

    /// <summary>Starts the game and waits for the profile.</summary>
    protected static void Start()
    {
        LastingObjects.Create();
        RunUntil(() => player != null);
    }

    /// <summary>Starts the program with whatever its data folder holds, and waits for the profile.</summary>
    protected static void StartProgram()
    {
        GameScenes.Register();
        Scenes.Load(SceneNames.First);
        RunUntil(static () => GameData.FindLoaded() != null);
    }

    /// <summary>Marks all lessons as finished, and opens the whole game.</summary>
    protected static void SkipLessons()
    {
        player.hasAllUnlocks = true;
        game.lessons.SkipBasics();
        game.lessons.SkipExtras();
    }

    /// <summary>Starts the program for a new player, who comes to the first mission at once.</summary>
    protected static void StartFirstMission()
    {
        StartProgram();
        RunUntil(static () => LevelController.Instance is { gameRunning: true });
    }

    /// <summary>Starts a mission, and waits until it has replaced the current one.</summary>
    protected static void Enter(Action start)
    {
        var last = LevelController.Instance;
        start();
        RunUntil(() => LevelController.Instance is { gameRunning: true } next && next != last);
    }

    /// <summary>Waits until the player has landed and can act.</summary>
    protected static void PlayUntilLanded() =>
        PlayUntil(static () => LevelController.Instance is { gameRunning: true, player: { } player }
            && player.Get<ParachuteLandingAnimationHandler>() == null && TargetAimJoystickHandler.Instance!.GetInteractable());

    /// <summary>Moves the leader to a place in steps, because the land around the city is laid ahead of him.</summary>
    protected static void MoveLeader(Vector3 place)
    {
        const float Step = 30;
        var leader = Fight.leader!.transform;
        for (; Vector3.Distance(leader.position, place) > Step; RunFrames(1))
            leader.position += Vector3.Normalize(place - leader.position) * Step;
        leader.position = place;
    }

    /// <summary>Waits for a film, and watches it to its end.</summary>
    protected static void WatchFilm()
    {
        RunUntil(static () => Scenes.Find<FilmScreen>() != null);
        PlayUntil(static () => Scenes.Find<FilmScreen>() == null);
        RunFrames(5);
    }

    /// <summary>Ends the game as its window does, and starts it anew.</summary>
    protected static void Restart()
    {
        World.End();
        Preferences.Reload();
        Start();
    }

    /// <summary>Returns the names of the profile's fields whose changes aren't saved yet.</summary>
    protected static IEnumerable<string> FindUnsaved()
    {
        var now = JsonNode.Parse(player.convertToJsonBytes())!.AsObject();
        var saved = JsonNode.Parse(ProfileText.Unpack(LocalSave.text))!;
        return from field in now where !JsonNode.DeepEquals(field.Value, saved[field.Key]) select field.Key;
    }

    /// <summary>Runs frames until the game has received an answer to everything that it has asked its publisher.</summary>
    protected static void RunUntilAnswered() => RunUntil(static () => Http.inst.openRequests == 0);

    /// <summary>Presses a key. Enter waits until the screen accepts it.</summary>
    protected static void Press(Key key, int framesAfter = 3)
    {
        if (key == Key.Enter)
            RunSeconds(0.5f);
        Input.Set(key, true);
        RunFrames(1);
        Input.Set(key, false);
        RunFrames(framesAfter);
    }

    /// <summary>Returns the visible button with a text, if there is one.</summary>
    protected static Button? Find(string textId)
    {
        List<Button> all = [];
        Scenes.FindAll(all);
        return all.Find(button => button.isActiveAndEnabled && button.Get<ButtonFace>()?.label.text == Localizer.text(textId));
    }

    /// <summary>Waits until a button is usable, and clicks it.</summary>
    protected static void Click(string textId)
    {
        PlayUntil(() => Find(textId) is { isUsable: true });
        Find(textId)!.Click();
        RunFrames(5);
    }

    protected static void Press(PadButton button)
    {
        Input.Set(button, true);
        RunFrames(1);
        Input.Set(button, false);
        RunFrames(3);
    }
}
