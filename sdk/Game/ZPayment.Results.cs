using System.Globalization;
using DAraz;
using Halvor.Plugins.Payment;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.SDK.Wrap;

partial class ZPayment
{
    /// <summary>Asks the game's server for the prices; whoever asked last for products gets them.</summary>
    public static async VeltTask QueryPayProductMoneyType()
    {
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } world)
            return;
        var request = QueryPayProductMoneyTypeRequest.Rent();
        request.Language = "1";
        if (await world.QueryPayProductMoneyType(request, ZCancelSource.NeverCancelToken) is not { } reply)
            return;
        var products = new List<Product>();
        foreach (var info in reply.PayProductMoneyTypeInfo)
            products.Add(new(info.ProductId, decimal.Parse(info.Price, CultureInfo.InvariantCulture), info.CurrencySymbol, info.CurrencyCode, info.DisplayPrice));
        var code = (int)reply.ErrCode;
        reply.Recycle();
        Plugin_OnQueryProductsCompleted(_paymentPlugin, new(code, "", products.Count == 0 ? null : [.. products]));
    }

    static void PaymentPlugin_OnPaymentComplete(object? sender, PaymentArgs e) =>
        Tell(nameof(PaymentPlugin_OnPaymentComplete), () => _paymentCompleted?.Invoke(e.Code, e.Message));

    static void Plugin_OnQueryProductsCompleted(object? sender, QueryProductsArgs e) =>
        Tell(nameof(Plugin_OnQueryProductsCompleted), () => _queryProductsCallback?.Invoke(e.products));

    /// <summary>Whatever goes wrong in the scripts is theirs.</summary>
    static void Tell(string handler, Action callback)
    {
        try
        {
            callback();
        }
        catch (Exception e)
        {
            ZDebug.LogError($"[ZPayment]{handler} - UnCatchEx:{e}");
        }
    }
}
