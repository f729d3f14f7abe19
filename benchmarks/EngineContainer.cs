/*
 * Measures the start of the engine's container against Microsoft's: both register All.Types as
 * singletons, build, and resolve each type, by way of FreshProcess.
 */
using Benchmarks.Services;
using Microsoft.Extensions.DependencyInjection;
using VeltEngine.Container;

namespace Benchmarks;

static class EngineContainer
{
    [Measure("engine/container-start")]
    public static Result Start() => FreshProcess.Compare(Ours, Peer, All.Types.Length);

    static void Ours()
    {
        var builder = new ContainerBuilder();
        foreach (var type in All.Types)
            builder.Register(type, Lifetime.Singleton);
        var container = builder.Build();
        foreach (var type in All.Types)
            container.Resolve(type);
    }

    static void Peer()
    {
        var services = new ServiceCollection();
        foreach (var type in All.Types)
            services.AddSingleton(type);
        var container = services.BuildServiceProvider();
        // Singletons added by type are made on first request, so without this loop the peer would
        // construct none of them.
        foreach (var type in All.Types)
            container.GetRequiredService(type);
    }
}
