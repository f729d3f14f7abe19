/*
 * Starts the publisher's library when the game initialises and passes the plugin itself as the
 * receiver of its messages; the other life-cycle hooks here do nothing.
 */
using COM.Corvane.SDK;
using Halvor.Plugins.Corvane;
using Halvor.Plugins.Login;
using Halvor.Plugins.Payment;
using Halvor.Plugins.Report;
using Halvor.Plugins.WebView;
using VeltEngine;

namespace Halvor.Plugins;

/// <summary>The publisher of the global edition.</summary>
public sealed partial class CorvanePlugin : IPlugin, IGameLifeCycle, ILogin, IReport, ICustomerService, IPayment, IWebView, ICorvane, ICorvaneDiscord, IEnvironment,
    CorvanePCCallback, CorvaneSDKCallback
{
    public string[] Capabilities => ["Login", "Report", "CUSTOMER_SERVICE", "Payment", "WebView", "Corvane"];

    /// <summary>
    /// The language is fixed to English. Handing over this object is what lets later results of
    /// sign-in, payment and product queries reach the plugin.
    /// </summary>
    public void OnGameInit() => CorvaneSDK.InitSDK(CorvaneLanguageType.EN, this);

    public void OnGameUpdate(float deltaTime) { }

    public void OnGameFocus(bool isFocus) { }

    public void OnGameTerminal() { }

    public VeltTask<bool> CheckEnvironment() => VeltTask<bool>.FromResult(true);
}
