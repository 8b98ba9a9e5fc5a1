namespace Grimsquad.Services;

/// <summary>Gift codes, which the publisher hands out and takes back for something.</summary>
public sealed partial class FennickServer
{
    public sealed class ExchangeReq
    {
        public string appsecret = "", userid = "", cdkey = "";

        /// <summary>The same when the code is sent again for want of an answer.</summary>
        public string order = "";
    }

    public sealed class ExchangeRet
    {
        public int ret;
        public string msg = "";
        public List<ExchangeProduct> productid = [];
    }

    /// <summary>Something that the publisher gives. The count is a whole number.</summary>
    public sealed class ExchangeProduct
    {
        public string productid = "", count = "";
    }

    /// <summary>Whether the publisher takes codes at present.</summary>
    public bool isExchangeEnable { get; private set; }

    /// <summary>What a code brings must be given in <paramref name="onGetResult"/>: then that and the end of the order go into one save.</summary>
    public void Exchange(string code, Action<ExchangeRet> onGetResult, Action onFailed)
    {
        string name = $"code {code.ToUpperInvariant()}", order = OpenOrders.Open(name);
        Ask<ExchangeRet>("developer/index.php/Admin/Ajax/usecdkey", Json.Write(new ExchangeReq { appsecret = settings.codeSecret, userid = id, cdkey = code, order = order }), 10,
            answer => onGetResult(OpenOrders.Close(name, order) ? answer : new() { ret = 1, msg = "CODE_USED" }), onFailed, isSecret: true);
    }

    /// <summary>Asks whether codes are taken. Without a clear answer it stays as it was.</summary>
    public void GetExchangeState(Action<bool>? onGetResult = null, Action? onFailed = null) =>
        Http.inst.Load($"{ServerAdd}pay/index.php/Gamecontroller/getredeemcodeswitch?packagename={PackageName}&channel={channel}&version={appVersion}", text =>
        {
            if (!bool.TryParse(text, out bool isOn))
            {
                onFailed?.Invoke();
                return;
            }
            isExchangeEnable = isOn;
            onGetResult?.Invoke(isOn);
        }, () => onFailed?.Invoke());
}
