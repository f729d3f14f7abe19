using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Timeline;
using Orvex.ZUi;
using VeltEngine;
using Weftwright.Logic;
using static Play.Tests.Scripts;

namespace Play.Tests.Talks;

/// <summary>Talks that lead to a cutscene.</summary>
[Collection(nameof(RunningGame))]
public sealed class CutsceneTalkTests : IDisposable
{
    const int Thanks = 102, Evening = 201, Dusk = 2;

    readonly LocalWorld world = new();

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        world.Dispose();
    }

    static bool IsHudSeen => ZUiRoot.Instance.GetLayerVisible((int)EUiLayer.UILayerMain);

    [Theory]
    [InlineData(Thanks)]
    [InlineData(Evening)]
    public void Screens_come_back_when_all_is_over(int flow)
    {
        var (player, walker, flashes) = (world.SignIn("maya"), new Walker(world), 0);
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && IsHudSeen);
        // Keys count only with a HUD.
        Run("Z.UIMgr:Open('character')");
        EPFlowFromLuaBridge.StartFlow(flow);
        world.Until(() => Eval<bool>("local talk = Z.UIMgr.open.talk return talk ~= nil and talk.isReady == true"));
        world.OnFrame = () => flashes += EPFlowManager.Instance.IsRunning(flow) && IsHudSeen ? 1 : 0;
        world.Until(() =>
        {
            walker.Tap(CutsceneManager.Instance.IsRunning(Dusk) ? KeyCode.Escape : KeyCode.F);
            return !EPFlowManager.Instance.IsLoadingOrRunning(flow);
        }, 60);
        Assert.Equal(0, flashes);
        world.Until(() => IsHudSeen);
    }
}
