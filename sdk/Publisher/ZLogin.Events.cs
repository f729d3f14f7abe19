using VeltEngine.Lua;

namespace Orvex.SDK;

// Each event has one table with the result.
public static partial class ZLogin
{
    public static void SendEventToLua(string eventName, int errorCode, string? errorMsg) =>
        Send(eventName, table => FillResult(table, errorCode, errorMsg));

    /// <param name="boundProviders">Other ways into the account, with "=" between them.</param>
    public static void SendEventToLua(
        string eventName, int errorCode, string? errorMsg, string? openID, string? token, long expire, int loginTypeID, int sdkType, int platform,
        string? boundProviders) => Send(eventName, table =>
    {
        FillResult(table, errorCode, errorMsg);
        table.RawSet("OpenID", openID);
        table.RawSet("Token", token);
        table.RawSet("Expire", expire);
        table.RawSet("SDKType", sdkType);
        table.RawSet("Platform", platform);
        table.RawSet("LoginTypeID", loginTypeID);
        table.RawSet("OS", ZDevices.RuntimeOS);
        if (string.IsNullOrEmpty(boundProviders))
            return;
        using var providers = LuaClient.GetMainState().NewTable<LuaTable>();
        var parts = boundProviders.Split('=');
        for (var i = 0; i < parts.Length; i++)
            providers.RawSet(i + 1, parts[i]);
        table.RawSet("BoundProviders", providers);
    });

    static void FillResult(LuaTable table, int errorCode, string? errorMsg)
    {
        table.RawSet("ErrorCode", errorCode);
        table.RawSet("ErrorMsg", errorMsg);
    }

    static void Send(string eventName, Action<LuaTable> fill)
    {
        if (LuaClient.Instance is not { } client || !client)
            return;
        using var table = LuaClient.GetMainState().NewTable<LuaTable>();
        fill(table);
        client.SendEventToLua(eventName, table);
    }
}
