using System.Collections.Concurrent;

namespace COM.Corvane.SDK;

/// <summary>Keeps who waits for answers. The publisher's library for this system is not linked.</summary>
sealed class CorvaneBridgeIOS : CorvaneIBridge
{
    public static readonly CorvaneBridgeIOS SInstance = new();

    internal readonly ConcurrentDictionary<string, Action<CorvaneResult>> dic = new();

    public void Register(string serviceClzName, string serviceImplName) { }

    public void Call(CorvaneCommand command) { }

    public void Call(CorvaneCommand command, Action<CorvaneResult> action)
    {
        if (command is { callback: true, callbackId.Length: > 0 })
            dic.TryAdd(command.callbackId, action);
    }
}
