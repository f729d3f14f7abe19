using VeltEngine.Platform;

namespace Client.Tests;

/// <summary>Takes the place of a class of the platform until the end of a test.</summary>
sealed class PlatformStandIn : IDisposable
{
    public const string Device = "com.halvor.orvex.plugins.Device";

    readonly string className;
    readonly object original;

    public PlatformStandIn(string className, Type standIn)
    {
        (this.className, original) = (className, PlatformBridge.Find(className));
        PlatformBridge.Provide(className, standIn);
    }

    /// <summary>The client refuses this device, so its start goes no further.</summary>
    public static PlatformStandIn RefusedDevice() => new(Device, typeof(UnknownEmulator));

    public void Dispose() => PlatformBridge.Provide(className, original);

    static class UnknownEmulator
    {
        public const int SDK_LEVEL = 32;
        public static bool isEmulator() => false;
        public static bool isNotSupportEmulator() => true;
    }
}
