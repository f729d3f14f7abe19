using Halvor.Plugins;
using Halvor.Plugins.CloudGame;

namespace Orvex.SDK;

/// <summary>The device that the program runs on.</summary>
public static partial class ZDevices
{
    const string CloudGameCapability = "CloudGame";

    static ICloudGame? CloudGame => (ICloudGame?)Plugins.GetPlugin(CloudGameCapability);

    /// <summary>The servers' number for the kind of system. They know this client by that of its mobile builds.</summary>
    public static int RuntimeOS => 1;

    public static bool IsCloudGame => CloudGame is { IsCloudGame: true };
}
