using Halvor.Plugins;
using Halvor.Plugins.CloudGame;

namespace Orvex.SDK;

/// <summary>The device that the program runs on.</summary>
public static partial class ZDevices
{
    const string CloudGameCapability = "CloudGame";

    static bool _isSubscribeCloudGameMessageEvent;
    static Action<string>? _cloudGameMessageHandler;

    static ICloudGame? CloudGame => (ICloudGame?)Plugins.GetPlugin(CloudGameCapability);

    /// <summary>The servers' number for the kind of system. They know this client by that of its mobile builds.</summary>
    public static int RuntimeOS => 1;

    public static bool IsCloudGame => CloudGame is { IsCloudGame: true };

    public static string? GetCloudInfo(string key) => CloudGame?.GetCloudInfo(key);

    /// <summary>About the device that the player holds.</summary>
    public static string? GetCloudGameDeviceInfo(string key) => CloudGame?.GetDeviceInfo(key);

    public static void SendMessageToCloudGameDevice(string msg) => CloudGame?.SendMessageToCloudGameClient(msg);
    public static string? GetCloudProperty(string key) => CloudGame?.GetCloudProperty(key);
    public static void SetCloudProperty(string key, string value) => CloudGame?.SetCloudProperty(key, value);

    /// <summary>Only the latest callback hears messages of the player's device.</summary>
    public static void RegistCloudGameMessageHandler(Action<string>? handler)
    {
        if (CloudGame is not { } cloud)
            return;
        if (!_isSubscribeCloudGameMessageEvent)
        {
            cloud.OnClientGameMessageReceived += Plugin_OnClientGameMessageReceived;
            _isSubscribeCloudGameMessageEvent = true;
        }
        _cloudGameMessageHandler = handler;
    }

    static void Plugin_OnClientGameMessageReceived(object? sender, CloudGameMessageArgs e) => _cloudGameMessageHandler?.Invoke(e.Message);
}
