/*
 * Registers the scene's sample entry point, its message broker and two services that refer to each
 * other.
 */
using Tiderun;
using Tiderun.Container;
using VeltEngine.Container;

namespace Orvex.ZGame.DI.Samples;

/// <inheritdoc cref="GameSamples"/>
public static class SceneSamples
{
    extension(SceneScopeSetup)
    {
        public static void ConfigureSamples(IContainerBuilder builder, TiderunOptions options)
        {
            builder.RegisterEntryPoint<SampleSceneEntryPoint>();
            builder.RegisterBroker<SceneScopeEventMessage>(options);
            builder.RegisterEntryPoint<ServiceA>();
            builder.RegisterEntryPoint<ServiceB>();
            // ServiceA and ServiceB take each other as Lazy in their constructors; these two
            // registrations are for that.
            builder.RegisterLazy<IServiceA>(Lifetime.Singleton);
            builder.RegisterLazy<IServiceB>(Lifetime.Singleton);
        }
    }
}
