/*
 * Checks the lifetime of the services that are resolved for a scene. Entering a scene through Game
 * makes a new scope and announces the scene to subscribers, and leaving it keeps the scope until
 * the next is entered. The tests use the managers of the shared running game, except the last,
 * which makes a manager of its own.
 */
using Orvex.Core;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;

namespace Client.Tests;

[Collection(nameof(RunningGame))]
public sealed class ScopeTests(RunningGame game)
{
    static DIScopeManager Scopes => DIScopeManager.Instance;

    [Fact]
    public void Every_scene_has_a_scope_of_its_own_until_the_next_is_entered()
    {
        Assert.NotNull(game);
        Game.Instance.OnEnterScene(7);
        var first = Scopes.LuaBridgeService!;
        var scene = Scopes.Resolve<ISceneInfo>();
        Game.Instance.OnLeaveScene();
        Assert.Same(scene, Scopes.Resolve<ISceneInfo>());

        Game.Instance.OnEnterScene(8);
        // The object from the first scope keeps its own scene number and is not reused for the
        // second.
        Assert.Equal((7, 8), (scene!.SceneId, Scopes.Resolve<ISceneInfo>()!.SceneId));
        Assert.NotSame(first, Scopes.LuaBridgeService);
        // The bridge is new in each scope, but this service is one and the same in both.
        Assert.Same(first.TestLuaService, Scopes.LuaBridgeService!.TestLuaService);
        Assert.Same(Scopes.LuaBridgeService, Scopes.Resolve<ILuaBridgeService>());
        Assert.Equal(999, first.TestLuaService.Value);
        Assert.Equal((ZCfgTimerService.Instance, ZTimeEventSchedulerService.Instance), (first.ZCfgTimerService, first.ZTimeEventSchedulerService));
    }

    [Fact]
    public void Whoever_watches_scenes_hears_of_them()
    {
        Assert.NotNull(game);
        var entered = 0;
        // The subscription ends with the statement, so the event must arrive during OnEnterScene
        // itself.
        using (GlobalBroker.GetSubscriber<OnEnterSceneEvent>().Subscribe(e => entered = e.SceneId))
            Game.Instance.OnEnterScene(9);
        Assert.Equal(9, entered);
    }

    [Fact]
    public void Without_a_game_nothing_is_resolved()
    {
        var scopes = new DIScopeManager();
        Assert.False(scopes.IsInitialized());
        Assert.Null(scopes.Resolve<ISceneInfo>());
        // Must not throw, though the manager was never initialized.
        scopes.UnInit();
    }
}
