using Halvor.Plugins;
using Orvex.SDK;
using VeltEngine;

namespace Client.Tests.Accounts;

/// <summary>Scripts and pages of the publisher's events, which no plugin of this build brings.</summary>
public sealed class ActivityPageTests(RunningGame game) : ViewStage(game)
{
    sealed class Pages : IPlugin, ILanthe
    {
        public List<string> Heard { get; } = [];
        public Func<Dictionary<string, string>?> GetUserData { get; private set; } = null!;
        public string[] Capabilities => [ZLanthe.CAPABILITY];

        public void Open(Dictionary<string, string> userData) => Heard.Add("open " + string.Join(' ', userData));
        public void Close() => Heard.Add("close");
        public void OpenApp(string appID, string args) => Heard.Add($"app {appID} {args}");
        public void CloseApp(string appID) { }
        public void RegistOnImageLoading(Func<string, bool> check, Action<string, Action<Texture>> load, Action<Texture> release) { }
        /// <summary>
        /// Keeps the callback, so the test can ask for the data at a moment of its choice.
        /// </summary>
        public void RegistOnGetUserData(Func<Dictionary<string, string>?> getUserData) => GetUserData = getUserData;
        /// <summary>
        /// Answers during the registration itself, so a handler has to be ready by then.
        /// </summary>
        public void RegistOnMessage(Action<string> onMsg) => onMsg("hello");
        public void RegistOnCreateView(Action<Scenode, string> onCreateView) { }
        public void RegistOnCloseView(Action<Scenode, string> onCloseView) { }
        public void SendMessageToApp(string appID, string json) { }
        public void SetFont(Font font) => Heard.Add("font");
    }

    [Fact]
    public void Pages_ask_scripts_who_plays()
    {
        const string script = """
            local Pages = Orvex.SDK.ZLanthe
            Pages.OpenByLua({ role = "Mira" })
            Pages.RegistOnGetUserData(function() Pages.SetUserData({ level = "7" }) end)
            Pages.OpenApp("news", "{}")
            Orvex.LuaAsyncBridge.SetLantheFont()
            """;
        // Without a plugin the calls must pass without an error and leave no trace: only the
        // second run is heard.
        Run(script);
        var pages = new Pages();
        Plugins.Add(pages);
        Run(script);
        Assert.Equal(["open [role, Mira]", "app news {}", "font"], pages.Heard);
        // Asking runs the script's function, which sets the level that is then returned.
        Assert.Equal("7", pages.GetUserData()!["level"]);
        // The plugin list is static and would carry this one into later tests.
        Plugins._allPlugins.Remove(ZLanthe.CAPABILITY);
    }
}
