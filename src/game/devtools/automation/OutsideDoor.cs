using System.Collections.Concurrent;
using System.Text.Encodings.Web;
using System.Text.Json;

namespace Grimsquad.Devtools;

/// <summary>
/// Lets other programs play the game. They write one request a line, and read one line of JSON for each answer. "screen" and "profile"
/// describe the present state, "events" lists what has happened since the last "events", "run" runs a console line, and everything else
/// goes to <see cref="PEMRIKManager"/>.
/// </summary>
public sealed class OutsideDoor : Component
{
    private static readonly JsonSerializerOptions Format = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly ConcurrentQueue<string> _requests = new();

    public TextWriter answers = TextWriter.Null;

    /// <summary>Answers requests until the game ends.</summary>
    public static OutsideDoor Open(TextReader requests, TextWriter answers)
    {
        var door = new SceneObject("Outside door").Add<OutsideDoor>(made => made.answers = answers);
        door.sceneObject.SurviveScenes();
        door.sceneObject.Add<PEMRIKSDK>();
        new Thread(() =>
        {
            while (requests.ReadLine() is { } line)
                door._requests.Enqueue(line);
        }) { IsBackground = true, Name = "Outside door" }.Start();
        return door;
    }

    /// <summary>Answers one request a frame, so that each answer shows the effect of the request before.</summary>
    protected override void Update()
    {
        if (!_requests.TryDequeue(out string? request))
            return;
        answers.WriteLine(Answer(request.Trim()));
        answers.Flush();
    }

    private static string Answer(string request)
    {
        if (request == "profile")
            return PEMRIKManager.GetPlayerProfile();
        if (request == "events")
            return JsonSerializer.Serialize(new { events = PEMRIKSDK.Instance?.TakeAll() ?? [] }, Format);
        if (request == "screen")
        {
            var screen = PEMRIKManager.OnGetScreenInfo();
            return JsonSerializer.Serialize(new
            {
                name = screen.Name,
                buttons = screen.Buttons.Select(static button =>
                    new { name = button.Name, id = button.Id, x = button.Center.X, y = button.Center.Y, place = Write(
                        button.PositionRect) }),
                texts = screen.TextBoxes.Select(static text => new { name = text.Name, id = text.Id, place = Write(text.PositionRect) }),
            }, Format);
        }
        if (request.StartsWith("run ", StringComparison.Ordinal) && KxConsole.Instance is { } console)
        {
            bool isDone = console.Run(request[4..]);
            string said = console.log.messages[^1] is { kind: not LineKind.Command } answer ? answer.text : "";
            return Write(isDone ? new ExecCommandResult(ResponseCodes.SUCCESS, said)
                : new ExecCommandResult(ResponseCodes.ERROR_EXEC_COMMAND_PARAMETERS, ErrorMessage: said));
        }
        return Write(PEMRIKManager.OnExecCommand(request));
    }

    private static string Write(ExecCommandResult result) =>
        JsonSerializer.Serialize(new { code = (int)result.ErrorCode, response = result.Response, error = result.ErrorMessage }, Format);

    /// <summary>x, y, width and height, from the upper left corner.</summary>
    private static float[] Write(Rect rect) => [rect.x, rect.y, rect.width, rect.height];
}
