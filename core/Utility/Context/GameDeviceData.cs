namespace Orvex.Core;

/// <summary>Which devices may play and how well they do it. The names are those of the JSON text.</summary>
public sealed class GameDeviceData
{
    public string[]? deviceModelWhitelist;
    public bool mobileProcessorCheck;
    public bool mobileGraphicsCheck;
    public bool mobileMemoryCheck;
    public bool standaloneProcessorCheck;
    public bool standaloneGraphicsCheck;
    public bool standaloneMemoryCheck;
    public bool AppReviewStatus;
    public bool InnerTest;
    public string[]? mobileGraphicsDeviceWhitelist;
    public string[]? standaloneProcessorWhitelist;
    public string[]? standaloneGraphicsDeviceWhitelist;
    public float standaloneGraphicsMinSize;
    public float standaloneMemoryMinSize;
    public float androidMemoryMinSize;
    public float iOSMemoryMinSize;
    public string? AurixWebURL;

    /// <summary>Entries "device model=grade".</summary>
    public string[]? AndroidCondition;

    public string[]? IOSDeviceCondition;
    public string? HalcyraFriendsURL;
}
