/*
 * Picks the bridge for the running system when the single instance is first asked for, and
 * forwards registration and requests to it unchanged, so callers need not tell the systems apart.
 */
namespace COM.Corvane.SDK;

/// <summary>Chooses the way to the publisher's library.</summary>
sealed class CorvaneEngineBridge
{
    static readonly Lazy<CorvaneEngineBridge> _sInstance = new(() => new());

    /// <summary>
    /// Whatever is neither Android nor iOS gets the desktop bridge.
    /// </summary>
    readonly CorvaneIBridge _bridge = CorvanePlatform.IsAndroid() ? CorvaneBridgeAndroid.SInstance
        : CorvanePlatform.IsIOS() ? CorvaneBridgeIOS.SInstance : CorvaneBridgeDesktop.SInstance;

    public static CorvaneEngineBridge GetInstance() => _sInstance.Value;

    /// <summary>
    /// Only the Android bridge uses these two names; Register is empty in the others.
    /// </summary>
    public void RegisterCorvaneSDK() => Register(CorvaneBridgeAndroid.ServiceClass, CorvaneBridgeAndroid.ServiceImplementation);

    public void Register(string serviceClzName, string serviceImplName) => _bridge.Register(serviceClzName, serviceImplName);

    public void CallHandler(CorvaneCommand command) => _bridge.Call(command);

    public void CallHandler(CorvaneCommand command, Action<CorvaneResult> action) => _bridge.Call(command, action);
}
