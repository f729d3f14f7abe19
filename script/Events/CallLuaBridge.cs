/*
 * Turns requests of the game code into named events for the scripts, sent through the current
 * LuaClient. OpenUI and CallVmFunc first copy their parameters into a script table, since the
 * event itself carries only names; IsActiveView calls the scripts' view manager directly because
 * it needs an answer. Without a client the requests do nothing. Script errors in these methods
 * reach the caller, unlike those of the Dispatch and SendEvent methods.
 */
using DAraz.Pool.Collections;
using VeltEngine.Lua;

namespace Orvex;

/// <summary>How all other code tells the scripts what happened, and opens their screens.</summary>
public static partial class CallLuaBridge
{
    const string BridgeData = "BridgeDataCache", ViewManager = "Z.UIMgr";

    /// <summary>
    /// The pattern rules out null and the second test a client that the engine has already
    /// destroyed, so callers need only a null check.
    /// </summary>
    static LuaClient? Client => LuaClient.Instance is { } client && client ? client : null;

    /// <param name="args">Goes to the scripts' table of parameters, where entries stay until the next call replaces them.</param>
    public static void OpenUI(string viewConfigKey, ZDictionary<string, string>? args = null)
    {
        // Has to come before the event, whose handler may read the parameters at once.
        stackBridgeData(args);
        Client?.SendEventToLua("ON_OPEN_UI", viewConfigKey);
    }

    public static void CloseUI(string viewConfigKey) => Client?.SendEventToLua("ON_CLOSE_UI", viewConfigKey);

    /// <summary>
    /// The table is only passed on and not disposed here, so it stays the caller's.
    /// </summary>
    public static void ShowTips(int configId, LuaTable? placeHoldParams = null) => Client?.SendEventToLua("SHOW_TIPS", configId, placeHoldParams);

    /// <inheritdoc cref="OpenUI"/>
    public static void CallVmFunc(string vmName, string funcName, ZDictionary<string, string>? args = null)
    {
        stackBridgeData(args);
        Client?.SendEventToLua("ON_CALL_VM_FUNC", vmName, funcName);
    }

    public static void SetAllUIEffectVisible(bool flag) => Client?.SendEventToLua("SET_ALL_UI_EFFECT_VISIBLE", flag);

    public static void SetBlackMaskIn(bool isInstant = false, bool isWhite = false) => Client?.SendEventToLua("BLACK_FADE_IN", isInstant, isWhite);

    public static void SetBlackMaskOut(bool isInstant = false, bool isWhite = false) => Client?.SendEventToLua("BLACK_FADE_OUT", isInstant, isWhite);

    public static bool IsActiveView(string viewConfigKey)
    {
        // A missing manager is an ordinary case here and not reported; the answer is then false,
        // as it is without a client or an IsActive function.
        using var manager = Client?.State?.GetTable(ViewManager, report: false);
        using var isActive = manager?.Get<LuaFunction>("IsActive");
        // The manager goes in front as the function's self, as a call with a colon does in Lua.
        return isActive != null && isActive.Invoke<LuaTable?, string, bool>(manager, viewConfigKey);
    }

    static void stackBridgeData(ZDictionary<string, string>? args)
    {
        using var cache = args == null ? null : Client?.State?.GetTable(BridgeData, report: false);
        if (cache == null)
            return;
        // Only the given keys are written: after {id: 1} and then {tab: 2} the table holds both,
        // unless the scripts emptied it in between.
        foreach (var (key, value) in args!)
            cache.Set(key, value);
    }
}
