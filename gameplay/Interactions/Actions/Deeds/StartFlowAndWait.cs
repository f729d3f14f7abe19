/*
 * Runs a flow beside the interaction and holds the action until that flow stops or fails to start.
 * OnBegin takes the flow number that OnInitConfig stored and lets Play run unawaited. Both
 * callbacks write to the data of this use, which CanEnd reads.
 */
using DAraz.Pool;
using Orvex.ZGame.DI;
using Orvex.ZGame.EPFlowGraph;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <summary>Plays a flow and waits for its end.</summary>
[RegisterService]
public sealed class StartFlowAndWait : InteractionActionLogicBase
{
    public override EInteractionAction ActionType => EInteractionAction.EInteractionActionStartFlowAndWait;

    public override InteractionActionConfigDataBase NewConfigData() => new StartFlowAndWaitConfigData();

    public override InteractionActionDataBase NewData() => new StartFlowAndWaitData();

    protected override bool OnInitConfig(InteractionActionConfigDataBase configData)
    {
        // A parameter that is no whole number leaves 0 in flow; 0 is stored all the same, and the
        // false result tells the caller.
        var isKnown = configData.TryGet(1, out var flow);
        ((StartFlowAndWaitConfigData)configData).FlowId = flow;
        return isKnown;
    }

    public override bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => ((StartFlowAndWaitData)data).IsEnd;

    protected override void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) =>
        Play(((StartFlowAndWaitConfigData)data.ActionConfigData).FlowId, (StartFlowAndWaitData)data).Forget();

    static async VeltTask Play(int id, StartFlowAndWaitData data)
    {
        // The callbacks must be in place before StartFlow, for nothing here looks at its result.
        var flow = ZObjectPool<EPFlowData>.Shared.Rent();
        (flow.Id, flow.OnStop, flow.OnStartFail) = (id, (_, _) => data.IsEnd = true, () => data.IsEnd = true);
        // It may be loaded already, by somebody who wants to hear of the end, too.
        flow.ResetCallback = true;
        await EPFlowManager.Instance.StartFlow(flow);
        flow.Recycle();
    }
}
