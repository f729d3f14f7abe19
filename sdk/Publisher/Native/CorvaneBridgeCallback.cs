using VeltEngine;
using VeltEngine.Platform;

namespace COM.Corvane.SDK;

/// <summary>Java calls it on a thread of its own; the game hears of it on the main one.</summary>
sealed class CorvaneBridgeCallback(Action<CorvaneResult> callback) : PlatformProxy(CorvaneBridgeAndroid.CallbackInterface)
{
    void onResult(object? result)
    {
        if (result is string json)
            MainThread.Context.Post(_ =>
            {
                if (CorvaneResult.GetModelFromJson(json) is { } read)
                    callback(read);
            }, null);
    }
}
