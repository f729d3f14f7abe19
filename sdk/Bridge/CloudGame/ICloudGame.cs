namespace Halvor.Plugins.CloudGame;

/// <summary>The service that runs the program elsewhere and streams it to the player's device. Capability "CloudGame".</summary>
public interface ICloudGame
{
    bool IsCloudGame { get; }
    bool IsUnderReview { get; }
    string? GetCloudInfo(string key);

    /// <summary>About the device that the player holds.</summary>
    string? GetDeviceInfo(string key);

    (float Width, float Height) Resolution { get; }
    void SendMessageToCloudGameClient(string data);
    event EventHandler<CloudGameMessageArgs>? OnClientGameMessageReceived;
    string? GetCloudProperty(string key);
    void SetCloudProperty(string key, string value);
}
