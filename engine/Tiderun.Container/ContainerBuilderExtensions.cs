using VeltEngine;
using VeltEngine.Container;

namespace Tiderun.Container;

public static class ContainerBuilderExtensions
{
    /// <summary>Registers <see cref="EventFactory"/> and the options that every broker of the scope takes.</summary>
    public static TiderunOptions InstallTiderun(this IContainerBuilder b)
    {
        var options = new TiderunOptions { OnError = e => EngineConsole.LogException(e) };
        b.RegisterInstance(options);
        b.RegisterInstance(new EventFactory(options));
        return options;
    }

    /// <summary>Makes the publisher and the subscriber of a message type resolvable; both are ends of one channel.</summary>
    public static void RegisterBroker<T>(this IContainerBuilder b, TiderunOptions o) =>
        b.RegisterFactory(_ => new MessageChannel<T>(o), Lifetime.Singleton).As(typeof(IPublisher<T>), typeof(ISubscriber<T>));
}
