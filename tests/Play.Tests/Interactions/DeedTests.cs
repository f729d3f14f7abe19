/*
 * Sends DO_INTERACTION events from Lua and checks that each kind reaches its own system: 11 opens
 * the tips, 17 starts a flow and 18 a cutscene. Flows are stopped before the stage is disposed, so
 * a test that fails halfway leaves none running.
 */
using Orvex.ZGame.EPFlowGraph;
using Orvex.ZGame.Timeline;
using static Play.Tests.Scripts;

namespace Play.Tests.Interactions;

[Collection(nameof(RunningGame))]
public sealed class DeedTests : IDisposable
{
    const int Greeting = 104, Tip = 10, Village = 1;

    readonly Stage stage = new Stage(withServer: true).Player();

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        stage.Dispose();
    }

    [Fact]
    public void Things_may_tell_something_or_begin_a_story()
    {
        Do(11, Tip);
        Assert.Equal(Tip, Eval<int>("return Z.UIMgr.open.tips.argument.id"));
        Do(17, Greeting);
        stage.Until(() => EPFlowManager.Instance.IsRunning(Greeting));
        EPFlowManager.Instance.StopAllFlows();
        Do(18, Village);
        stage.Until(() => CutsceneManager.Instance.IsRunning(Village));
        CutsceneManager.Instance.StopCutscene(Village, false);

        // The parameter travels as text in a Lua table: Do(11, 10) sends Param = { '10' }.
        static void Do(int kind, int parameter) => Run($"Z.Events.Send('DO_INTERACTION', 0, 0, 0, {{ Action = {kind}, Param = {{ '{parameter}' }} }})");
    }
}
