/*
 * Tells the container which class answers which notification stub, each as a singleton, so that
 * what a handler keeps, such as the session in WorldLoginNtfImpl, is still there for the next
 * notification.
 */
using Orvex.ZGame;
using VeltEngine.Container;
using ZRpc;

namespace Zservice;

/// <summary>Who handles what the servers send unasked.</summary>
public static class NotificationHandlers
{
    public static void Register(IContainerBuilder builder)
    {
        // Registered as itself, because WorldLoginNtfImpl asks for the class.
        builder.Register(typeof(WorldNetworkController), Lifetime.Singleton);
        builder.Register(typeof(ZRpcBasedPathFindingService), Lifetime.Singleton).AsInterfaces();
        builder.Register(typeof(WorldLoginNtfImpl), Lifetime.Singleton).As(typeof(IWorldLoginNtfStub));
        builder.Register(typeof(WorldNtfImpl), Lifetime.Singleton).As(typeof(IWorldNtfStub));
        builder.Register(typeof(GrpcCommunityNtfImpl), Lifetime.Singleton).As(typeof(IGrpcCommunityNtfStub));
    }
}
