using Halvor.Plugins;
using VeltEngine;
using VeltEngine.Lua;

namespace Orvex.SDK;

/// <summary>Pages of the publisher's events inside the game, for scripts. Without a plugin nothing happens.</summary>
public class ZLanthe
{
    public const string CAPABILITY = "Lanthe";

    static Dictionary<string, string>? userData_;
    static Action? setUserDataAction_;

    static ILanthe? Plugin => (ILanthe?)Plugins.GetPlugin(CAPABILITY);

    public static void Open(Dictionary<string, string> userData) => Plugin?.Open(userData);
    public static void OpenByLua(LuaTable userData) => Open(Read(userData));
    public static void Close() => Plugin?.Close();
    public static void OpenApp(string appID, string args) => Plugin?.OpenApp(appID, args);
    public static void CloseApp(string appID) => Plugin?.CloseApp(appID);
    public static void SendMessageToApp(string appID, string json) => Plugin?.SendMessageToApp(appID, json);

    public static void RegistOnImageLoading(Func<string, bool> check, Action<string, Action<Texture>> load, Action<Texture> release) =>
        Plugin?.RegistOnImageLoading(check, load, release);

    /// <param name="setUserData">Calls <see cref="SetUserData"/> whenever the pages want to know who plays.</param>
    public static void RegistOnGetUserData(Action setUserData)
    {
        setUserDataAction_ = setUserData;
        Plugin?.RegistOnGetUserData(GetUserData);
    }

    public static void SetUserData(LuaTable userData) => userData_ = Read(userData);
    public static void RegistOnMessage(Action<string> onMsg) => Plugin?.RegistOnMessage(onMsg);
    public static void RegistOnCreateView(Action<Scenode, string> onCreateView) => Plugin?.RegistOnCreateView(onCreateView);
    public static void RegistOnCloseView(Action<Scenode, string> onCloseView) => Plugin?.RegistOnCloseView(onCloseView);
    public static void SetFont(Font font) => Plugin?.SetFont(font);

    static Dictionary<string, string>? GetUserData()
    {
        setUserDataAction_!();
        return userData_;
    }

    static Dictionary<string, string> Read(LuaTable table)
    {
        var texts = new Dictionary<string, string>();
        using (table)
            foreach (var key in table.Keys<string>())
                texts[key] = table.Get<string>(key) ?? "";
        return texts;
    }
}
