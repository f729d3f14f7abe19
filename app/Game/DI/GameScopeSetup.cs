/*
 * Fills the builder of the game's container. ConfigureTiderun has to come first, because Configure
 * hands the options it returns to the generated registrations. GameLifetimeScope calls them in
 * this order, before its extra callbacks.
 */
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
        GameScopeSetup__Generated__MessageBrokers.RegisterMessageBrokers(builder, options);
        GameScopeSetup__Generated__Services.RegisterServices(builder);
        GameScopeSetup__Generated__Services.RegisterEntityQueries(builder);
        GameScopeSetup__Generated__PureEntities.RegisterPureEntities(builder, options);
        // Scoped, so each scene's container makes its own, which DIScopeManager fetches on
        // entering.
        builder.Register(typeof(LuaBridgeService), Lifetime.Scoped).As(typeof(ILuaBridgeService));
    }
}
