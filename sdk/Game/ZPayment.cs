using DAraz;
using Halvor.Plugins;
using Halvor.Plugins.Login;
using Halvor.Plugins.Payment;

namespace Orvex.SDK.Wrap;

/// <summary>Lets scripts sell. Of several that ask at once only the latest hears the answer.</summary>
public static partial class ZPayment
{
    public const string CAPABILITY = "Payment";

    /// <summary>Who plays through this channel pays there.</summary>
    const string CloudChannel = "\"pay_token\":\"PLAYLATTICE";

    static IPayment? _paymentPlugin;
    static Action<int, string?>? _paymentCompleted;
    static Action<Product[]?>? _queryProductsCallback;
    static (Account Account, bool IsEnabled)? decision;

    /// <summary>Whether the account may buy here. Asked anew after each sign-in.</summary>
    public static bool IsPaymentEnable
    {
        get
        {
            if (ZLogin.CurrentAccount is not { } account)
                return false;
            if (decision?.Account != account)
                decision = (account, account.GetExtInfo("ChannelInfo")?.Contains(CloudChannel, StringComparison.Ordinal) != true);
            return decision.Value.IsEnabled;
        }
    }

    public static IPayment? PaymentPlugin
    {
        get
        {
            if (_paymentPlugin != null)
                return _paymentPlugin;
            _paymentPlugin = (IPayment?)Plugins.GetPlugin(CAPABILITY);
            if (_paymentPlugin == null)
            {
                ZDebug.LogError("[ZPayment]GetPaymentPlugin - Plugin is null");
                return null;
            }
            _paymentPlugin.OnQueryProductsCompleted += Plugin_OnQueryProductsCompleted;
            _paymentPlugin.OnPaymentComplete += PaymentPlugin_OnPaymentComplete;
            return _paymentPlugin;
        }
    }

    /// <param name="callback">Hears how each purchase ended that is still open; 0 is a success.</param>
    public static void Pay(string productID, string cpOrderID, string serverID, string extJSON, Action<int, string?>? callback)
    {
        if (Find(nameof(Pay)) is not { } plugin)
            return;
        _paymentCompleted = callback;
        plugin.Pay(productID, cpOrderID, serverID, extJSON);
    }

    /// <summary>Prices of the store, where there is one.</summary>
    public static void QueryProducts(string[]? productIDs, Action<Product[]?>? callback)
    {
        if (PaymentPlugin is not { } plugin)
        {
            callback?.Invoke([default]);
            return;
        }
        if (productIDs == null)
        {
            ZDebug.LogError("[ZPayment]QueryProducts - productIDs is null");
            return;
        }
        _queryProductsCallback = callback;
        plugin.QueryProducts([.. productIDs]);
    }

    public static int GetPendingPaymentTransactionCount() => Find(nameof(GetPendingPaymentTransactionCount))?.GetPendingPaymentTransactionCount() ?? 0;

    public static void ProcessPendingPaymentTransaction(string serverID) => Find(nameof(ProcessPendingPaymentTransaction))?.ProcessPendingPaymentTransaction(serverID);

    public static void OpenPaymentSetting() => PaymentPlugin?.OpenPaymentSetting();

    static IPayment? Find(string operation)
    {
        var plugin = PaymentPlugin;
        if (plugin == null)
            ZDebug.LogError($"[ZPayment]{operation} - Plugin is null");
        return plugin;
    }
}
