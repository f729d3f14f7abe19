using Orvex.Core;
using Orvex.ZGame.Pure;
using Tiderun;
using Tiderun.Container;
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

/// <summary>What the container of the game holds besides its managers.</summary>
public static class GameScopeSetup
{
    public static TiderunOptions ConfigureTiderun(IContainerBuilder builder)
    {
        var options = builder.InstallTiderun();
        builder.OnBuilt(GlobalBroker.SetProvider);
        return options;
    }

    public static void Configure(IContainerBuilder builder, TiderunOptions options)
    {
        builder.RegisterBroker<AfterGameInitEvent>(options);
        builder.RegisterBroker<AfterGameAsyncInitEvent>(options);
        builder.RegisterBroker<LoginEvent>(options);
        builder.RegisterBroker<LogoutEvent>(options);
        builder.RegisterBroker<CharEnterEvent>(options);
        builder.RegisterBroker<CharExitEvent>(options);
        builder.RegisterBroker<OnEnterSceneEvent>(options);
        builder.RegisterBroker<OnClientEnterSceneEvent>(options);
        builder.RegisterBroker<OnAfterEnterSceneEvent>(options);
        builder.RegisterBroker<OnLeaveSceneEvent>(options);
        builder.RegisterBroker<OnEndSwitchSceneEvent>(options);
        builder.RegisterEntryPoint<TestLuaService>();
        builder.Register(typeof(LuaBridgeService), Lifetime.Scoped).As(typeof(ILuaBridgeService));
    }
}
