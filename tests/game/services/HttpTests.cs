/*
 * Checks how the game speaks HTTP: the exact bytes of its requests, which replies count, what
 * reaches the log, when callbacks run, and how the clock and the image cache use the answers. A
 * test sets up a server, either raw or a LoopbackPublisher, starts the game, and runs frames until
 * a callback or the server's thread has changed a local variable. Where the game itself shall use
 * the server, the address is written before Start or Restart. GetLog, Size and the two readers of
 * raw requests at the end serve several of these steps.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Grimsquad.Tests.Services;

public sealed class HttpTests : WholeGameFixture
{
    [Fact]
    public void ADownloadIsAFormWithOneField()
    {
        // Port 0 lets the system pick a free one. A bare TCP listener shows the request as it was
        // sent, which an HTTP library would already have taken apart.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        int port = ((IPEndPoint)listener.LocalEndpoint).Port;
        // The address must be in the folder before Start, because the profile is asked for while
        // the game starts.
        LoopbackPublisher.UsePort(folder, port);
        string sent = "";
        _ = Task.Run(() => sent = ReadOneCloudRequest(listener));
        Start();
        RunUntil(() => sent != "");

        string body = $$"""{"playerid":"{{FennickServer.inst!.id}}","type":""}""";
        // The escaped form is pure ASCII, so its length in characters is also the Content-Length
        // in bytes.
        string form = "data=" + Uri.EscapeDataString(body);
        Assert.StartsWith("POST /grimsquad_android/index.php/Cloud/get HTTP/1.1\r\n", sent);
        Assert.Contains($"Host: 127.0.0.1:{port}\r\n", sent);
        Assert.Contains("Content-Type: application/x-www-form-urlencoded\r\n", sent);
        Assert.Contains($"Content-Length: {form.Length}\r\n", sent);
        Assert.EndsWith("\r\n\r\n" + form, sent);
    }

    [Fact]
    public void AnUploadIsTheWholeProfile()
    {
        using var publisher = new LoopbackPublisher(folder);
        Start();
        // Each of these characters breaks a careless upload: a bare plus becomes a space in a
        // form, an ampersand begins another field, and the letters outside ASCII need UTF-8.
        player.playerName = "Zoë + <co> & 龍";
        string whole = Json.Write(player);
        bool isDone = false;
        FennickServer.inst!.UploadSyncData(player, answer => isDone = answer.ret == 0, null);
        RunUntil(() => isDone);
        // The publisher notes data after undoing the form's escapes, so the profile has to appear
        // here letter for letter.
        Assert.Contains(whole, publisher.requests.Select(request => request.data));

        // The keys are given out of alphabetical order, and the request must keep them so. The
        // flag is used the other way round this time: it is still true, and the answer clears it.
        FennickServer.inst!.UploadSyncData(new Dictionary<string, string> { ["b"] = "1", ["a"] = "2" }, answer => isDone = false, null);
        RunUntil(() => !isDone);
        Assert.Contains(
            ("grimsquad_android/index.php/Cloud/updateTag",
                $$"""{"playerid":"{{player.playerid}}","updatefield":[{"attribute":"b","val":"1"},{"attribute":"a","val":"2"}]}"""),
            publisher.requests);
    }

    /// <summary>A reply counts whatever its status, since the publisher may explain an error in it. Endless ones don't.</summary>
    [Theory]
    [InlineData(200, 20, "answer")]
    [InlineData(500, 20, "answer")]
    [InlineData(200, 9 << 20, "failure")]
    public void OnlyEndlessAnswersCountAsFailures(int status, int length, string expected)
    {
        // The game starts before the publisher exists, so its own traffic doesn't go there, and
        // the test reads the new address from the file itself.
        Start();
        // Each 7 is one byte, so the last case sends 9 × 1,048,576 = 9,437,184 bytes, which has to
        // exceed what the client accepts.
        using var publisher = new LoopbackPublisher(folder) { status = status, answer = (_, _) => new string('7', length) };
        string address = Json.Read<ServerSettings>(File.ReadAllText(folder.File("server.json"))).addressOversea, end = "";
        Http.inst.Load($"http://{address}srvtime.php", _ => end = "answer", () => end = "failure");
        RunUntil(() => end != "");
        Assert.Equal(expected, end);
    }

    [Fact]
    public void TheLogDoesNotContainThePlayersId()
    {
        Start();
        var lines = GetLog(static () =>
        {
            game.SyncSave();
            RunFrames(5);
        });
        // This proves that the upload was logged at all. Without it, the next check would also
        // pass on an empty log.
        Assert.Contains(lines, static line => line.StartsWith("Post ") && line.Contains("Cloud/update"));
        Assert.DoesNotContain(lines, line => line.Contains(player.playerid));
    }

    [Fact]
    public void TheLogContainsNoSignatureOfAPayment()
    {
        using var publisher = new LoopbackPublisher(folder) { answer =
            static (path, _) => path.Contains("QueryOrder") ? """resultStatus={9000};result={{"sign":"SECRET"}}""" : null };
        Start();
        PaymentResult? result = null;
        // Both the request and its answer must fall within GetLog, since either could be what
        // writes the signature.
        var lines = GetLog(() =>
        {
            FennickServer.inst!.ConfirmOrderId("A1", answer => result = answer, static () => { });
            RunUntil(() => result != null);
        });
        Assert.Equal(PaymentOutcome.Refused, result!.Value.outcome); // the receipt was read
        Assert.DoesNotContain(lines, static line => line.Contains("SECRET"));
    }

    [Fact]
    public void EachRequestEndsInOneCallbackOfALaterFrame()
    {
        Start();
        List<string> ends = [];
        Http.inst.Load(BuiltInPublisher.Address + "srvtime.php", _ => ends.Add("time"), () => ends.Add("no time"));
        // Load must not call back before it returns, even if the answer is at hand, so callers can
        // finish their own work first.
        Assert.Empty(ends);
        RunFrames(2);
        Assert.Equal(["time"], ends);

        // The system completes connections to a listening socket that nobody accepts from, so the
        // request is sent and waits until its timeout of one second.
        using var silent = new TcpListener(IPAddress.Loopback, 0);
        silent.Start();
        Http.inst.Load($"http://{silent.LocalEndpoint}/", _ => ends.Add("answer"), () => ends.Add("late"), timeout: 1);
        RunUntil(() => ends.Count == 2);
        Assert.Equal("late", ends[1]);

        // A void address is the exception: it logs an error and calls neither function, so the
        // count stays at 2.
        Http.inst.Load("", _ => ends.Add("answer"), () => ends.Add("failure"));
        RunFrames(3);
        Assert.Equal((2, "Address is void!"), (ends.Count, Assert.Single(errors)));
        errors.Clear();
    }

    [Fact]
    public void TheClockRunsWithTheGameAndFollowsThePublisher()
    {
        Start();
        var server = FennickServer.inst!;
        // This is the step of the test as well as a result: at 0 the publisher answers in seconds,
        // the failure sets it to 1, after which the answer is in milliseconds, and the last
        // callback stores that.
        long told = 0;
        using (var publisher = new LoopbackPublisher(folder) { answer = (_, _) => told == 0 ? "1700000000" : "1700000000500" })
        {
            Restart();
            server = FennickServer.inst!;
            server.GetServerTime(onFail: () => told = 1); // seconds would make everything free again
            RunUntil(() => told != 0);
            // The refused answer must leave the clock alone. Read as milliseconds it would have
            // set it to 1,700,000 seconds, far below this range.
            Assert.InRange(Utils.getSystemTimestamp(), 1700000001, long.MaxValue);
            long now = 0;
            // The clock is read inside the callback, before it can move on. 1700000000500 ms
            // become 1700000000 s, as the half second is cut off.
            server.GetServerTime(time => (told, now) = (time, Utils.getSystemTimestamp()));
            RunUntil(() => told != 1);
            Assert.Equal((1700000000500, 1700000000), (told, now));
        }
        long before = server.serverTime;
        // Waiting for a step of the clock puts the start right behind it, so 3.1 seconds contain
        // three steps, with 0.9 seconds to spare before the fourth.
        RunUntil(() => server.serverTime != before);
        before = server.serverTime;
        RunSeconds(3.1f);
        Assert.Equal(3000, server.serverTime - before);
        // Paused game time must stop this clock too, so the difference is still 3000 afterwards.
        Time.scale = 0;
        RunSeconds(3);
        Assert.Equal(3000, server.serverTime - before);
    }

    [Fact]
    public void AfterTheComputerHasSleptTheClockIsRight()
    {
        Start();
        // To the game, a sleeping computer looks like a device clock that leaps ahead, here by
        // 28,800 seconds. About one second later its own time must have followed, within 2
        // seconds.
        Utils.deviceClock = static () => DateTime.UtcNow.AddHours(8);
        RunSeconds(1.1f);
        Assert.InRange(Utils.getSystemTimestamp() - new DateTimeOffset(Utils.deviceClock()).ToUnixTimeSeconds(), -2, 2);
    }

    [Fact]
    public void AnImageIsCachedUnderItsHash()
    {
        // A red pixel as PNG
        var red = Convert.FromBase64String(
            "iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8DwHwAFBQIAX8jx0gAAAABJRU5ErkJggg==");
        string digest = Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(red));
        Start();
        using var server = new System.Net.HttpListener();
        string address = $"http://127.0.0.1:{LoopbackPublisher.FreePort()}/";
        server.Prefixes.Add(address);
        server.Start();
        int downloads = 0;
        // The loop runs on another thread and ends when disposing the server makes the waiting
        // GetContext throw.
        _ = Task.Run(() =>
        {
            while (server.IsListening)
            {
                var context = server.GetContext();
                downloads++;
                context.Response.Close(context.Request.RawUrl == "/red" ? red : "<html>404"u8.ToArray(), willBlock: true);
            }
        });

        Assert.Equal((1, 1), Size(address + "red", digest));
        // The second request must come from the cache, so the server still counts one download.
        Assert.Equal((1, 1), Size(address + "red", digest));
        Assert.Equal(1, downloads);
        // This name has 32 characters like a digest, but leads out of the folder. The image is
        // still shown, just not stored.
        Assert.Equal((1, 1), Size(address + "red", "../" + digest[3..]));
        // A well-formed name that isn't the image's hash doesn't keep the image from being shown
        // either, but no file may get that name.
        Assert.Equal((1, 1), Size(address + "red", new string('0', 32)));
        Assert.Null(Size(address + "page", new string('0', 32)));
        Assert.Equal([digest], Directory.GetFiles(Path.Combine(Folders.cache, "Imgs")).Select(Path.GetFileName));
    }

    /// <summary>The beginnings of a JPEG, which may promise more than there is.</summary>
    [Fact]
    public async Task AnIncompleteImageIsRefused()
    {
        byte[] start = [0xFF, 0xD8, 0xFF, 0xE0, 0, 16, (byte)'J', (byte)'F',
            (byte)'I', (byte)'F', 0, 1, 1, 0, 0, 1, 0, 1, 0, 0, 0xFF, 0xDB, 0, 67, 0];
        // Tries each beginning from 0 to all 25 bytes, the empty one included, and stops at the
        // first that yields an image.
        var reading = Task.Run(() => Enumerable.Range(0, start.Length + 1).All(length => Http.ConvertToImg(start[..length]) == null));
        // The reading has a thread of its own, so a decoder that never ends fails the test after
        // ten seconds instead of hanging it.
        Assert.True(await reading.WaitAsync(TimeSpan.FromSeconds(10)));
    }

    /// <summary>
    /// Collects what is logged while act runs. The level is set to Info for that time, or requests
    /// might not be reported, and is put back afterwards.
    /// </summary>
    private static List<string> GetLog(Action act)
    {
        List<string> lines = [];
        void Note(LogLevel level, string text) => lines.Add(text);
        var usual = Log.level;
        Log.level = LogLevel.Info;
        Log.written += Note;
        act();
        Log.written -= Note;
        Log.level = usual;
        return lines;
    }

    /// <summary>
    /// Loads an image and waits for either callback. Null stands for a failure, as that callback
    /// ends the wait without setting a size.
    /// </summary>
    private static (int, int)? Size(string address, string cacheName)
    {
        (int, int)? size = null;
        bool isDone = false;
        Http.inst.Load(address, image => (size, isDone) = ((image.width, image.height), true), () => isDone = true, "", 5, cacheName);
        RunUntil(() => isDone);
        return size;
    }

    /// <summary>Gives the bytes of the first request for the profile as they came, and refuses it.</summary>
    private static string ReadOneCloudRequest(TcpListener listener)
    {
        // The game may ask for other things first. Those connections get the same refusal, and the
        // loop goes on to the next.
        while (true)
        {
            using var client = listener.AcceptTcpClient();
            var stream = client.GetStream();
            var text = new StringBuilder();
            var buffer = new byte[4096];
            // One read may bring just a part of the request, so pieces are joined until the
            // announced length is there. ASCII gives one character per byte, which keeps the
            // lengths comparable.
            while (!IsWhole(text.ToString()))
                text.Append(Encoding.ASCII.GetString(buffer, 0, stream.Read(buffer)));
            stream.Write("HTTP/1.1 200 OK\r\nContent-Length: 9\r\nConnection: close\r\n\r\n{\"ret\":1}"u8);
            if (text.ToString().Contains("Cloud/get"))
                return text.ToString();
        }
    }

    /// <summary>
    /// Tells whether the headers and the announced body have arrived. If the blank line begins at
    /// 180 and the length is 50, that takes 180 + 4 + 50 = 234 characters. Without a Content-Length
    /// the body counts as empty.
    /// </summary>
    private static bool IsWhole(string request)
    {
        int end = request.IndexOf("\r\n\r\n");
        if (end < 0)
            return false;
        int length = request.Split("\r\n").Where(line => line.StartsWith("Content-Length: "))
            .Select(line => int.Parse(line[16..])).FirstOrDefault();
        return request.Length >= end + 4 + length;
    }
}
