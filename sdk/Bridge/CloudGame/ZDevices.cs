using Halvor.Plugins;
using Halvor.Plugins.CloudGame;

namespace Orvex.SDK;

/// <summary>The device that the program runs on.</summary>
public static partial class ZDevices
{
    const string CloudGameCapability = "CloudGame";

    static ICloudGame? CloudGame => (ICloudGame?)Plugins.GetPlugin(CloudGameCapability);

    public static bool IsCloudGame => CloudGame is { IsCloudGame: true };
}
