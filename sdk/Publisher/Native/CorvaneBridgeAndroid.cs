/*
 * Carries requests into the publisher's Java library through its bridge object. The constructor
 * fetches that object and hands it the current activity; Register then names the service, and the
 * two Call overloads send a command as JSON, with or without a proxy that hears the answers. When
 * getInstance gives null, requests are dropped without a word.
 */
using VeltEngine.Platform;

namespace COM.Corvane.SDK;

/// <summary>The publisher's Java classes.</summary>
sealed class CorvaneBridgeAndroid : CorvaneIBridge
{
    // What these are called is settled with each release of the publisher's library.
    internal const string BridgeClass = "com.corvane.velt.CorvaneVeltBridge";
    internal const string CallbackInterface = "com.corvane.velt.ICorvaneVeltCallback";
    internal const string ServiceClass = "com.corvane.velt.CorvaneVeltService";
    internal const string ServiceImplementation = "com.corvane.velt.CorvaneVeltServiceImpl";

    public static readonly CorvaneBridgeAndroid SInstance = new();

    /// <summary>Null where the library refuses.</summary>
    readonly PlatformObject? _mAndroidBridge;

    internal CorvaneBridgeAndroid()
    {
        using var activity = PlatformBridge.Activity;
        using var bridge = new PlatformClass(BridgeClass);
        _mAndroidBridge = bridge.CallStatic<PlatformObject?>("getInstance");
        _mAndroidBridge?.Call("init", activity);
    }

    public void Register(string serviceClzName, string serviceImplName)
    {
        if (_mAndroidBridge == null)
            return;
        try
        {
            // Exceptions from here are logged and swallowed, so start-up goes on and the init
            // request is still sent.
            _mAndroidBridge.Call("register", new PlatformClass(serviceClzName), new PlatformObject(serviceImplName));
        }
        catch (Exception e)
        {
            CorvaneLog.Print("register Failed:" + e);
        }
    }

    public void Call(CorvaneCommand command) => _mAndroidBridge?.Call("callHandler", command.ToJson());

    /// <summary>
    /// Answers come back through CorvaneBridgeCallback, which moves them to the main thread before
    /// the action runs.
    /// </summary>
    public void Call(CorvaneCommand command, Action<CorvaneResult> action) =>
        _mAndroidBridge?.Call("registerHandler", command.ToJson(), new CorvaneBridgeCallback(action));
}
