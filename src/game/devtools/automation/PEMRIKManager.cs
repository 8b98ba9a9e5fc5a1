using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Devtools;

public enum ResponseCodes { SUCCESS = 0, ERROR_EXEC_COMMAND_NOT_SUPPORTED = -12, ERROR_EXEC_COMMAND_PARAMETERS = -13 }

/// <summary>The answer to a request.</summary>
public sealed record ExecCommandResult(ResponseCodes ErrorCode, string Response = "", string ErrorMessage = "");

/// <summary>
/// What is on the screen. Rectangles are in pixels from the upper left corner; a button's centre is a share of the screen, from 0 to 1.
/// </summary>
public sealed record ScreenInfo(string Name, IReadOnlyList<ScreenInfo.Button> Buttons, IReadOnlyList<ScreenInfo.TextBox> TextBoxes)
{
    /// <param name="Id">The id of the button's text.</param>
    public readonly record struct Button(string Name, string Id, Vector2 Center, Rect PositionRect);

    /// <inheritdoc cref="Button"/>
    public readonly record struct TextBox(string Name, string Id, Rect PositionRect);
}

/// <summary>Answers requests from other programs: what is on the screen, how the player is doing, and presses of buttons by name.</summary>
public static class PEMRIKManager
{
    private const string Unknown = "UNKNOWN";

    private static SceneObject? player => Fight.leader is { activeSelf: true } here ? here : null;

    /// <summary>Understands "isplayerspawned", "isplayeralive" and "press" with a button's name.</summary>
    public static ExecCommandResult OnExecCommand(string command)
    {
        string[] words = command.Split(' ');
        return words[0] switch
        {
            "isplayerspawned" => Answer(player != null),
            "isplayeralive" => Answer(player?.Get<HealthHandler>()?.isDead() == false),
            "press" => Press(command[words[0].Length..].Trim()),
            _ => new(ResponseCodes.ERROR_EXEC_COMMAND_NOT_SUPPORTED, ErrorMessage: $"There is no {words[0]}."),
        };
    }

    /// <summary>Describes the topmost window and everything that can be pressed or read, even if something covers it.</summary>
    public static ScreenInfo OnGetScreenInfo() => new(
        GameData.Find()?.getCurrentScreenName()?.Split(' ')[0] ?? Scenes.active.name,
        [.. FindButtons().Select(static button =>
            new ScreenInfo.Button(NameOf(button), TextIdOf(button),
                RectOf(button).center / new Vector2(Screen.width, Screen.height), RectOf(button)))],
        [.. FindTexts().Select(static text =>
            new ScreenInfo.TextBox($"{text.transform.parent?.sceneObject.name}_{text.name}", IdOf(text.text) ?? Unknown, RectOf(text)))]);

    /// <summary>The player's currencies, as JSON.</summary>
    public static string GetPlayerProfile()
    {
        var owner = GameData.FindLoaded()?.Player;
        return string.Create(CultureInfo.InvariantCulture,
            $"{{\"currencies\":{{\"hard\":{owner?.gems ?? 0},\"soft\":{owner?.coins ?? 0}}}}}");
    }

    private static ExecCommandResult Answer(bool isSo) => new(ResponseCodes.SUCCESS, isSo ? "true" : "false");

    private static ExecCommandResult Press(string name)
    {
        var named = FindButtons().Where(button => NameOf(button) == name).ToList();
        if (named.Count == 0)
            return new(ResponseCodes.ERROR_EXEC_COMMAND_PARAMETERS, ErrorMessage: $"There is no button {name}.");
        if (named.Find(ControlPresser.Sees) is not { } button)
            return new(ResponseCodes.ERROR_EXEC_COMMAND_PARAMETERS,
                ErrorMessage: $"{name} can't be reached: it is off, or something lies over it.");
        button.OnPointerClick(new PointerEvent());
        return new(ResponseCodes.SUCCESS, "pressed");
    }

    /// <summary>All buttons on the screen. Those with a delayed answer come last.</summary>
    private static List<Button> FindButtons()
    {
        List<Button> all = [];
        Scenes.FindAll(all);
        all.RemoveAll(static button => !button.isActiveAndEnabled || button.canvas is { order: >= KxConsole.Order });
        return [.. all.OrderBy(static button => button is DelayedButton)];
    }

    /// <summary>All texts on the screen that come from the language tables.</summary>
    private static IEnumerable<Text> FindTexts()
    {
        List<Text> all = [];
        Scenes.FindAll(all);
        return all.Where(static text =>
            text.isActiveAndEnabled && text.text != "" && text.canvas is { order: < KxConsole.Order } && IdOf(text.text) != null);
    }

    /// <summary>
    /// The button's name for other programs, such as Panel_Play_PLAY: its parent's name, its own name and the id of its text.
    /// </summary>
    private static string NameOf(Button button)
    {
        string parent = button.transform.parent?.sceneObject.name ?? "", id = TextIdOf(button),
            name = $"{parent}_{button.name}{(id == "" ? "" : "_")}{id}";
        if (button.Get<KxQOVButton>() is not { } own)
            return name;
        if (own.buttonName != "")
            name = parent + own.buttonName;
        if (own.buttonSuffix != "")
            name += $"_{own.buttonSuffix}";
        return own.id < 1 ? name : $"{name}_{own.id}";
    }

    /// <summary>The id of the button's first text that isn't empty. Buttons with only an icon begin with an empty text.</summary>
    private static string TextIdOf(Button button)
    {
        foreach (var child in button.transform)
        {
            if (child.sceneObject.Get<Text>() is { text: not "" } label)
                return (IdOf(label.text) ?? label.text).Replace(' ', '_');
        }
        return "";
    }

    private static string? IdOf(string text) => Localizer.Instance.getLocalizedTextId(text);

    private static Rect RectOf(Element element)
    {
        var rect = element.rectTransform.screenRect;
        return rect with { y = Screen.height - rect.top };
    }
}
