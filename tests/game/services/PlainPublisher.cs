/*
 * Serves a complete small shop over bare TCP sockets, with fixed answers for each known path.
 * Serve accepts connections and starts a Reply for each without waiting, Reply reads one request,
 * and Answer picks the text by path. An order passes through three of these: it gets a number, is
 * noted by Take with its product and price, and is confirmed as paid when the order service is
 * asked. Tests read the two queues, which are concurrent because replies can overlap.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Grimsquad.Tests;

/// <summary>
/// A small publisher who sells, and does no more: he names the prices of gems, of three packs and of the subscription, keeps the shop's
/// times, and takes orders, of which a service of its own keeps the book. What else is asked isn't there. His server is an old one that
/// speaks HTTP/1.0 and hangs up behind each answer.
/// </summary>
public sealed class PlainPublisher : IDisposable
{
    /// <summary>
    /// A constant, because the patterns of the switch in Answer are built from it and must be
    /// constant themselves.
    /// </summary>
    private const string Game = "grimsquad_android/index.php/";

    /// <summary>
    /// Besides ordinary goods the list has gaps that a client must bear: empty costs, a price and a
    /// product without text, and a null at the end of the gems.
    /// </summary>
    private const string List = """
        {"feedback_characters":[{"giftid":"1","description":"","daily_extrewards":[{"id":"coin","count":300}],"price":"30元/每月","productid":"com.fennick.kelvane.subscription_vip_m"}],
        "firstrechargebag":[{"giftid":"2","description":"","rewards":[{"id":"gem","count":330},{"id":"coin","count":2000}],"price":"6元","productid":"com.fennick.kelvane.welcome_offer_1_d1"}],
        "shop_giftpacks":[{"giftid":"3","description":"","rewards":[{"id":"coin","count":3000}],"price":"12元","productid":"com.fennick.kelvane.welcome_offer_rick_d1"}],
        "shop_chests":[{"chestid":"0","description":"Free for you","chesttype":"smallbox","drop_rate":"80-18-2","cost":[{"id":"gem","count":10}],"adswitch":"1","adcdtime":0},
                       {"chestid":"1","description":"Sea chest","chesttype":"bigbox","drop_rate":"50-35-15","cost":[{"id":"gem","count":200}],"adswitch":"0","adcdtime":0}],
        "shop_cards":{"flushcost":[{"id":"gem","count":10}],"cardcost":[],"flushcd":900},
        "shop_coins":[{"coinid":"0","rewards":[{"id":"coin","count":100}],"cost":[]},{"coinid":"1","rewards":[{"id":"coin","count":1200}],"cost":[{"id":"gem","count":30}]}],
        "shop_gems":[{"gemid":"0","price":"","productid":"","rewards":[{"id":"gem","count":2}],"discountdesc":"0","hotdesc":"0","totaladcount":5,"curadcount":0},
                     {"gemid":"1","price":"6元","productid":"com.fennick.kelvane.small_hc_1","rewards":[{"id":"gem","count":60}],"discountdesc":"20","hotdesc":"0"},
                     {"gemid":"2","price":"30元","productid":"com.fennick.kelvane.medium_hc","rewards":[{"id":"gem","count":160}],"discountdesc":"0","hotdesc":"1"},
                     null]}
        """;

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Counts the order numbers given out. Replies may run at the same time, so it is raised with
    /// Interlocked, which keeps two orders from sharing a number.
    /// </summary>
    private int _orders;

    /// <summary>All orders with their prices, the oldest first.</summary>
    public readonly ConcurrentQueue<(string product, string price)> orders = new();

    /// <summary>
    /// The path of each request with its query but without the leading slash, noted before it is
    /// answered.
    /// </summary>
    public readonly ConcurrentQueue<string> requests = new();

    /// <summary>Tells the game in a data folder to use this publisher.</summary>
    public PlainPublisher(DataFolder folder)
    {
        // The port is known only after Start. Connections that arrive before Serve accepts them
        // wait in the listener's queue.
        _listener.Start();
        int port = ((IPEndPoint)_listener.LocalEndpoint).Port;
        // The service for orders has the same port, but is named by a full address of its own, so
        // the game takes it for a separate one.
        LoopbackPublisher.UsePort(folder, port, orderService: $"http://127.0.0.1:{port}");
        _ = Task.Run(Serve);
    }

    /// <summary>
    /// Stopping makes the pending accept in Serve throw, which is how that loop ends.
    /// </summary>
    public void Dispose() => _listener.Stop();

    /// <summary>
    /// Chooses by the path without its query. Null becomes a 404, whereas an empty text, as from
    /// Take, is a valid answer. The first order number is "P1" with a line break behind it. The
    /// query for an order confirms whatever follows the first equals sign, so a path ending in
    /// "=P1" gets a receipt for P1.
    /// </summary>
    private string? Answer(string path, string data) => path.Split('?')[0] switch
    {
        "srvtime.php" => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds().ToString(),
        Game + "Cloud/get" => """{"ret":1,"msg":""}""",
        Game + "Cloud/update" => """{"ret":0,"msg":""}""",
        Game + "Shop/getshoplist" => List,
        Game + "Shop/flushshop" => """{"ret":0,"msg":"","data":"0"}""",
        Game + "Shop/flushcardswithgem" => """{"ret":0,"msg":"","data":{"cd":"900"}}""",
        Game + "Shop/viewgemad" => """{"ret":0,"msg":"","data":{"curadcount":1}}""",
        Game + "Shop/getheroisaleconfig" => """{"ret":0,"msg":"","data":[{"name":"SKILL_CHARACTER_FLAMETHROWER","cost":4321}]}""",
        Game + "Activity/getactivitytag" => """{"ret":0,"msg":"","data":{"redtag":false,"display":false}}""",
        Game + "Activity/getactivitydata" => """{"ret":0,"msg":"","data":[]}""",
        "pay/index.php/Gamecontroller/getredeemcodeswitch" => "false",
        "pay/index.php/Callback/retryrecharge" => """{"data":[]}""",
        "pay/index.php/GetBillNumber/getbillno" => $"P{Interlocked.Increment(ref _orders)}\n",
        "pay/index.php/Alipay/prepareorder" => Take(data),
        "demo/index.php/QueryOrder/query" => PaymentResult.Paid(path[(path.IndexOf('=') + 1)..]),
        _ => null,
    };

    /// <summary>
    /// The order arrives as JSON in Base64. It is noted here, before any payment is confirmed, so
    /// the queue shows what was ordered, not what was paid.
    /// </summary>
    private string Take(string data)
    {
        var order = Json.Read<FennickServer.PrepareOrderReq>(Helvix.Utils.Base64Decode(data));
        orders.Enqueue((order.productid, order.price));
        return "";
    }

    private async Task Serve()
    {
        try
        {
            while (true)
                _ = Reply(await _listener.AcceptTcpClientAsync());
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // The test is over.
        }
    }

    /// <summary>
    /// Handles one request and then closes the connection by disposing the client, as HTTP/1.0
    /// does. A game that hangs up early causes an IOException, which ends just this reply.
    /// </summary>
    private async Task Reply(TcpClient client)
    {
        using var hung = client;
        try
        {
            var stream = client.GetStream();
            // Latin-1 maps each byte to one character, so the Content-Length, which counts bytes,
            // also fits the characters read below.
            using var reader = new StreamReader(stream, Encoding.Latin1);
            // From "POST /srvtime.php HTTP/1.1" this takes the second word and drops its slash,
            // which leaves "srvtime.php".
            string path = (await reader.ReadLineAsync())!.Split(' ')[1][1..];
            int length = 0;
            // The headers end at the empty line, or at null if the connection closes. Without a
            // Content-Length the body is taken as empty.
            while (await reader.ReadLineAsync() is { Length: > 0 } header)
            {
                if (header.StartsWith("Content-Length:", StringComparison.OrdinalIgnoreCase))
                    length = int.Parse(header["Content-Length:".Length..]);
            }
            char[] body = new char[length];
            // ReadBlockAsync goes on until the body is complete, since it may arrive in several
            // pieces; a plain read could return the first of them.
            if (length > 0)
                await reader.ReadBlockAsync(body);
            string form = new(body), data = form.StartsWith("data=") ? WebUtility.UrlDecode(form["data=".Length..]) : "";
            requests.Enqueue(path);
            var answer = Answer(path, data);
            byte[] text = Encoding.UTF8.GetBytes(answer ?? "");
            // The length is that of the encoded bytes, not of the characters: a sign like the one
            // in the prices takes three bytes in UTF-8.
            await stream.WriteAsync(Encoding.ASCII.GetBytes(
                $"HTTP/1.0 {(answer == null ? "404 Not Found" : "200 OK")}\r\nContent-Length: {text.Length}\r\n\r\n"));
            await stream.WriteAsync(text);
        }
        catch (IOException)
        {
            // The game didn't wait for the answer.
        }
    }
}
