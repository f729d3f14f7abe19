namespace Halvor.Plugins.Payment;

/// <summary>A publisher's store. Results arrive as events. Capability "Payment".</summary>
public interface IPayment
{
    /// <param name="cpOrderID">The game's own number of the order.</param>
    void Pay(string productID, string cpOrderID, string serverID, string extJSON);

    event EventHandler<QueryProductsArgs>? OnQueryProductsCompleted;
    event EventHandler<PaymentArgs>? OnPaymentComplete;

    void QueryProducts(List<string> productIDs);

    /// <summary>What was paid for and did not arrive yet.</summary>
    int GetPendingPaymentTransactionCount();

    void ProcessPendingPaymentTransaction(string serverID);
    void OpenPaymentSetting() { }
}
