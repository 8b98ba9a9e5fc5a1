namespace Grimsquad.Services;

/// <summary>Gift codes.</summary>
public sealed partial class FennickServer
{
    public sealed class ExchangeReq
    {
        public string appsecret = "", userid = "", cdkey = "";

        /// <summary>The order's id. It stays the same when the code is sent again after a missing answer.</summary>
        public string order = "";
    }

    public sealed class ExchangeRet
    {
        public int ret;
        public string msg = "";
        public List<ExchangeProduct> productid = [];
    }

    /// <summary>A product from the publisher. The count is a whole number.</summary>
    public sealed class ExchangeProduct
    {
        public string productid = "", count = "";
    }

    /// <summary>Whether the publisher currently accepts codes.</summary>
    public bool isExchangeEnable { get; private set; }

    /// <summary>
    /// Redeems a code. <paramref name="onGetResult"/> grants the contents, so that they are saved together with the order's end.
    /// </summary>
    public void Exchange(string code, Action<ExchangeRet> onGetResult, Action onFailed)
    {
        string name = $"code {code.ToUpperInvariant()}", order = OpenOrders.Open(name);
        Ask<ExchangeRet>("developer/index.php/Admin/Ajax/usecdkey",
            Json.Write(new ExchangeReq { appsecret = settings.codeSecret, userid = id, cdkey = code, order = order }), 10,
            answer => onGetResult(OpenOrders.Close(name, order) ? answer : new() { ret = 1, msg = "CODE_USED" }), onFailed, isSecret: true);
    }

    /// <summary>Asks whether codes are accepted. Without a clear answer the last one stays valid.</summary>
    public void GetExchangeState(Action<bool>? onGetResult = null, Action? onFailed = null) =>
        Http.inst.Load(
            $"{ServerAdd}pay/index.php/Gamecontroller/getredeemcodeswitch?packagename={PackageName}&channel={channel}&version={appVersion}",
            text =>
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
