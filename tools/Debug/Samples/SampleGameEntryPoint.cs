using DAraz;
using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.DI.Samples;

/// <summary>Lives as long as the game, and hears messages of all scenes.</summary>
public sealed class SampleGameEntryPoint(IPublisher<GameScopeEventMessage> publisher, ISubscriber<GameScopeEventMessage> subscriber) : IInitializable, IDisposable
{
    IDisposable? subscription;

    public void Initialize()
    {
        subscription = subscriber.Subscribe(static message => ZDebug.LogWarning(message.Message));
        publisher.Publish(new("Hello from SampleGameEntryPoint"));
        ZDebug.LogWarning("Game Init");
    }

    public void Dispose()
    {
        // The container may end it twice.
        if (subscription == null)
            return;
        subscription.Dispose();
        subscription = null;
        ZDebug.LogWarning("Game Exit");
    }
}
