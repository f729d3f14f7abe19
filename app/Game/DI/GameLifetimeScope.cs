using Tiderun;
using VeltEngine.Container;

namespace Orvex.ZGame.DI;

/// <summary>The container of everything that lives as long as the game.</summary>
public sealed class GameLifetimeScope : LifetimeScope
{
    readonly List<Action<IContainerBuilder>> extraConfigure_ = [];
    readonly List<Action<IContainerBuilder, TiderunOptions>> extraTiderunConfigure_ = [];
    TiderunOptions _tiderunOptions = null!;

    /// <summary>Registers what the game is made of; the extra callbacks run after it and can build on it.</summary>
    public Action<IContainerBuilder, TiderunOptions> DefaultSetup { get; set; } = GameScopeSetup.Configure;

    public void AddConfigure(Action<IContainerBuilder> configure) => extraConfigure_.Add(configure);

    public void AddTiderunConfigure(Action<IContainerBuilder, TiderunOptions> configure) => extraTiderunConfigure_.Add(configure);

    protected override void Configure(IContainerBuilder b)
    {
        _tiderunOptions = GameScopeSetup.ConfigureTiderun(b);
        DefaultSetup(b, _tiderunOptions);
        foreach (var configure in extraConfigure_)
            configure(b);
        foreach (var configure in extraTiderunConfigure_)
            configure(b, _tiderunOptions);
        extraConfigure_.Clear();
    }

    public LifetimeScope CreateChildScopeForCurrentScene(int sceneId)
    {
        using (OverrideParent(this))
            return Create(builder => SceneScopeSetup.Configure(builder, sceneId, _tiderunOptions), "SceneLifetimeScope");
    }
}
