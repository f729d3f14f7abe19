using System.Collections.Concurrent;
using VeltEngine.Platform.Desktop;

namespace VeltEngine.Platform;

/// <summary>
/// Answers calls to the classes of a phone's platform. The stand-in for a class is an object, or a type when there shall be
/// a new one for each use.
/// </summary>
public static class PlatformBridge
{
    static readonly ConcurrentDictionary<string, object> StandIns = new();

    static PlatformBridge() => DesktopClasses.Provide();

    public static void Provide(string className, object standIn) => StandIns[className] = standIn;

    /// <summary>The program's window, as it were. Calls that it does not know give empty objects, which know none either.</summary>
    public static PlatformObject Activity => new(new Activity());

    internal static object Find(string className) =>
        StandIns.TryGetValue(className, out var standIn) ? standIn : throw new PlatformException($"This platform has no class {className}.");

    /// <summary>Calls back in a later frame, on the main thread.</summary>
    internal static void Answer(PlatformProxy? proxy, string method, params object?[] args)
    {
        if (proxy != null)
            MainThread.Context.Post(_ => PlatformCall.Invoke(proxy, method, args), null);
    }
}
