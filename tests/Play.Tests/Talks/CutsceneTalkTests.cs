/*
 * Plays flows that lead from a talk into a cutscene and watches what the player sees on the way.
 * Begin signs in, starts the flow and returns a walker once the talk window is ready; the tests
 * then press keys through that walker until the flow or the cutscene is over. What happened is
 * gathered by a frame callback in one test and by a Lua event handler in the other.
 */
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
    const int Thanks = 102, Evening = 201, Village = 1, Dusk = 2;

    readonly LocalWorld world = new();

    public void Dispose()
    {
        EPFlowManager.Instance.StopAllFlows();
        // Takes off the handler that the escape test adds under this tag.
        Run("Z.Events.RemoveAll('test')");
        world.Dispose();
    }

    static bool IsTalkSeen => Eval<bool>("local talk = Z.UIMgr.open.talk return talk ~= nil and talk.isReady == true");

    static bool IsHudSeen => ZUiRoot.Instance.GetLayerVisible((int)EUiLayer.UILayerMain);

    [Theory]
    [InlineData(Thanks)]
    [InlineData(Evening)]
    public void Screens_come_back_when_all_is_over(int flow)
    {
        var (walker, flashes) = (Begin(flow), 0);
        // Counts the frames on which the HUD layer shows while the flow still runs. It is set only
        // after Begin, when the talk already covers the screen, so a single flash between talk and
        // cutscene is enough to fail.
        world.OnFrame = () => flashes += EPFlowManager.Instance.IsRunning(flow) && IsHudSeen ? 1 : 0;
        world.Until(() =>
        {
            // F goes through the talk and Escape leaves the Dusk cutscene. The key is pressed
            // within the condition, so it is tapped again at each check.
            walker.Tap(CutsceneManager.Instance.IsRunning(Dusk) ? KeyCode.Escape : KeyCode.F);
            return !EPFlowManager.Instance.IsLoadingOrRunning(flow);
        }, 60);
        Assert.Equal(0, flashes);
        world.Until(() => IsHudSeen);
    }

    /// <param name="isLate">He hears the elder out, and then has seen enough of the village.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Escape_leaves_out_the_rest_of_the_thanks(bool isLate)
    {
        var walker = Begin(Thanks);
        // The handler appends instead of overwriting. One good end reads "102 true"; a second stop
        // event would make it "102 true102 true" and fail the comparison.
        Run("ended = '' Z.Events.Add('ON_EPFLOW_STOP', function(_, flow, _, isSuccess) ended = ended .. flow .. ' ' .. tostring(isSuccess) end, 'test')");
        if (isLate)
            world.Until(() =>
            {
                walker.Tap(KeyCode.F);
                return CutsceneManager.Instance.IsRunning(Village);
            }, 60);
        walker.Tap(KeyCode.Escape);
        walker.Pass(0.5f);
        Assert.Equal(($"{Thanks} true", false, false), (Eval<string>("return ended"), CutsceneManager.Instance.HasCutscene, IsTalkSeen));
    }

    /// <summary>The talk is open.</summary>
    Walker Begin(int flow)
    {
        var player = world.SignIn("maya");
        // The HUD has to be up before the flow starts, or its later return would prove nothing.
        world.StepUntil(() => player.IsInScene && !SceneSwitchController.Instance.IsRunning && IsHudSeen);
        // Keys count only with a HUD.
        Run("Z.UIMgr:Open('character')");
        EPFlowFromLuaBridge.StartFlow(flow);
        world.Until(() => IsTalkSeen);
        return new(world);
    }
}
