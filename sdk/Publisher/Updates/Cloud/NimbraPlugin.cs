using COM.Corvane.SDK;
using Nimbra;
using Orvex.Core;
using VeltEngine;
using ZResource;

namespace Halvor.Plugins;

/// <summary>Starts the publisher's cloud, and knows where its services are.</summary>
public sealed class NimbraPlugin : IPlugin, IGameLifeCycle
{
    public static uint GameID => NimbraConfig.Current.GameId;
    public static string GameKey => NimbraConfig.Current.GameKey;

    /// <summary>Asked for new versions.</summary>
    public static string PorpexURL => Find("Porpex");

    /// <summary>Resources are downloaded from it.</summary>
    public static string GlobbinURL => Find("Globbin");

    public string[] Capabilities => ["Nimbra"];

    public void OnGameInit()
    {
        NimbraCore.Instance.Initialize();
        INimbra.Instance.Initialize(new(GameID, GameKey));
        EngineConsole.Log("[NimbraPlugin] Nimbra Inited");
    }

    public void OnGameUpdate(float deltaTime) { }
    public void OnGameFocus(bool isFocus) { }
    public void OnGameTerminal() { }

    static string Find(string service) => PublisherServer.Find(GameContext.IsNimbraPreRelease ? service + "PreRelease" : service);
}
