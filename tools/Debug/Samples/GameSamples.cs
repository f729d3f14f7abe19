using Orvex.ZGame.Pure;
using Tiderun;
using Tiderun.Container;
using VeltEngine.Container;

namespace Orvex.ZGame.DI.Samples;

/// <summary>How the samples join a container. Nothing does that unless somebody wants to see them work.</summary>
public static class GameSamples
{
    extension(GameScopeSetup)
    {
        public static void ConfigureSamples(IContainerBuilder builder, TiderunOptions options)
        {
            builder.RegisterEntryPoint<SampleGameEntryPoint>();
            builder.RegisterBroker<GameScopeEventMessage>(options);
            builder.Register(typeof(ZPureEntityQuery<SamplePureComponent, SampleNameComponent>), Lifetime.Singleton).AsInterfaces();
            builder.RegisterEntryPoint<SamplePureService>();
        }
    }
}
