using System.Text.Json;
using System.Text.Json.Nodes;
using COM.Corvane.SDK;
using DAraz;
using Halvor.Plugins.Payment;

namespace Halvor.Plugins;

partial class CorvanePlugin
{
    const int BadRequest = -888;

    static readonly string[] orderMembers = ["productId", "cpAccountId", "cpRoleId", "cpOrderId", "cpNotifyUrl", "cpRefundUrl", "cpExtInfo"];

    public event EventHandler<QueryProductsArgs>? OnQueryProductsCompleted;
    public event EventHandler<PaymentArgs>? OnPaymentComplete;

    /// <param name="extJSON">Names the product and all else that the store wants to know.</param>
    public void Pay(string productID, string cpOrderID, string serverID, string extJSON)
    {
        ZDebug.LogProduct($"[CorvanePlugin] Pay productID: {productID} cpOrderID: {cpOrderID} serverID: {serverID} extJSON: {PublisherJson.Masked(extJSON)}");
        string?[] texts;
        try
        {
            var order = PublisherJson.Parse(extJSON);
            texts = Array.ConvertAll(orderMembers, member => Text(order[member]));
        }
        catch (JsonException e)
        {
            ZDebug.LogError($"[CorvanePlugin] Pay error: {e}");
            OnPaymentComplete?.Invoke(this, new(BadRequest, e.ToString()));
            return;
        }
        CorvaneSDK.BuyProduct(texts[0], texts[1], serverID, texts[2], texts[3], texts[4], texts[5], texts[6]);

        static string? Text(JsonNode? value) => value?.GetValueKind() switch
        {
            null => null,
            JsonValueKind.Object or JsonValueKind.Array => throw new JsonException("An order has plain values."),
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
