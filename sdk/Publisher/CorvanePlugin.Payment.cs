using System.Text.Json;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using DAraz;
using Halvor.Plugins.Payment;

namespace Halvor.Plugins;

partial class CorvanePlugin
{
    const int BadRequest = -888;

    public event EventHandler<QueryProductsArgs>? OnQueryProductsCompleted;
    public event EventHandler<PaymentArgs>? OnPaymentComplete;

    /// <param name="extJSON">Names the product and all else that the store wants to know.</param>
    public void Pay(string productID, string cpOrderID, string serverID, string extJSON)
    {
        ZDebug.LogProduct($"[CorvanePlugin] Pay productID: {productID} cpOrderID: {cpOrderID} serverID: {serverID} extJSON: {PublisherJson.Masked(extJSON)}");
        JsonObject order;
        try
        {
            order = PublisherJson.Parse(extJSON);
            if (order.Any(member => member.Value is JsonObject or JsonArray))
                throw new JsonException("An order has plain values.");
        }
        catch (JsonException e)
        {
            ZDebug.LogError($"[CorvanePlugin] Pay error: {e}");
            OnPaymentComplete?.Invoke(this, new(BadRequest, e.ToString()));
            return;
        }
        CorvaneSDK.BuyProduct(Text("productId"), Text("cpAccountId"), serverID, Text("cpRoleId"), Text("cpOrderId"), Text("cpNotifyUrl"), Text("cpRefundUrl"), Text("cpExtInfo"));

        string? Text(string member) => order[member] is not { } value ? null : value.GetValueKind() switch
        {
            JsonValueKind.True => bool.TrueString,
            JsonValueKind.False => bool.FalseString,
            _ => value.ToString(),
        };
    }

    public void QueryProducts(List<string> productIDs) => CorvaneSDK.QueryProductInfo(productIDs);

    /// <summary>The publisher delivers by itself.</summary>
    public int GetPendingPaymentTransactionCount() => 0;

    public void ProcessPendingPaymentTransaction(string serverID) { }

    public void OpenPaymentSetting() { }

    public void OnCorvaneSDKPaymentSuccess(string? productId, string? corvaneOrderId, string? cpOrderId) => OnPaymentComplete?.Invoke(this, new(0, "Succ"));

    public void OnCorvaneSDKPaymentFail(int code, string? msg)
    {
        ZDebug.LogError($"[CorvanePlugin] OnCorvaneSDKPaymentFail code: {code}, msg: {msg}");
        OnPaymentComplete?.Invoke(this, new(code, msg));
    }

    public void OnCorvaneSDKQueryProductSuccess(CorvaneProductModel[]? productDetailsList) =>
        OnQueryProductsCompleted?.Invoke(this, new(0, "", Array.ConvertAll(productDetailsList ?? [], product =>
            new Product(product.productId, (decimal)product.priceAmountMicros, "", product.priceCurrencyCode, product.formattedPrice))));

    public void OnCorvaneSDKQueryProductFail(int code, string? msg)
    {
        ZDebug.LogError($"[CorvanePlugin] OnCorvaneSDKQueryProductFail code: {code}, msg: {msg}");
        OnQueryProductsCompleted?.Invoke(this, new(code, msg, null));
    }
}
