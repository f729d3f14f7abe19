namespace Halvor.Plugins.Updates;

/// <summary>Why a core gave up, with the code by which its callers tell it to the player.</summary>
sealed class UpdateFault(uint code, string message, Exception? inner = null) : Exception(message, inner)
{
    const uint Download = 1 << 20, System = 2 << 20, Other = 5 << 20, Timeout = 1 << 16, Network = 2 << 16;

    public uint Code => code;

    public static UpdateFault Late(string what) => new(Download | Timeout, $"{what} does not come.");

    public static UpdateFault Refused(string what, int status) => new(Download | Network | (uint)status, $"{what}: HTTP {status}");

    public static UpdateFault Broken(string what, Exception cause) => new(Download | Network, $"{what}: {cause.Message}", cause);

    /// <summary>Something arrived, but not what the publisher signed.</summary>
    public static UpdateFault Unsigned(string what) => new(Other | 1, $"{what} is not what the publisher signed.");

    public static uint CodeOf(Exception e) => e switch
    {
        UpdateFault fault => fault.Code,
        IOException or UnauthorizedAccessException => System | (uint)(e.HResult & 0xFFFF),
        _ => Other,
    };
}
