/*
 * Runs a small state machine for each entity with a BubbleFlowComponent. Coming into range sets
 * EnterCd; when that has run out, Start loads the flow, and the player's callbacks lead on through
 * Started to LoopCd, after which the round begins again. Leaving the range ends a running flow.
 * CurFlowId is the flow wanted and RunningFlowId the one begun, and a difference between them is
 * what makes Check call Start.
 */
using DAraz;
using Halvor;
using Orvex.ZGame.DI;
using VeltEngine.Container;
using State = Orvex.ZGame.BubbleFlowComponent.State;

namespace Orvex.ZGame.Pure;

/// <summary>
/// Lets characters talk in bubbles while the player is near enough: after a moment, and again each time that the flow's interval has passed.
/// </summary>
[RegisterService]
public sealed class BubbleFlowSystem : ZSystemBase, ITickable
{
    readonly IPureEntityQuery<BubbleFlowComponent> query_;

    public BubbleFlowSystem(IPureEntityQuery<BubbleFlowComponent> query)
    {
        query_ = query;
        // The configured flow is filled in once, when the component is created, and only if the
        // scene row names one.
        query.Subscribe<AfterCreateLegacyComponentEvent>(created =>
        {
            if (created.Entity is ZEntity actor
                && SceneConfigMgr.Instance.TryGetEntityRow(actor.ConfigUuid, out var row, actor.EntId, actor.SourceType, false)
                && row.BubbleFlow != 0)
                actor.PureComponents.Get<BubbleFlowComponent>().DefaultFlowId = row.BubbleFlow;
        }).DisposeWith(this);
    }

    public void Tick()
    {
        foreach (var aspect in query_)
            if (aspect.Entity is ZEntity actor && actor.PureComponents.Read<ZPureUpdateTag>().Value is { NeedUpdate: true } update)
                Check(actor, ref actor.PureComponents.Get<BubbleFlowComponent>(), update.DeltaTime);
    }

    // Nobody is told of what the system writes: it takes the component itself, without a writer.
    static void Check(ZEntity actor, ref BubbleFlowComponent bubble, float deltaTime)
    {
        // A running flow keeps the check going even when CurFlowId is zero, so that Start can
        // still end it.
        if (actor.Model is not { Loaded: true } || actor.EntityState != EEntityState.ERunning || (bubble.CurFlowId == 0 && bubble.RunningFlowId == 0))
            return;
        // An empty mask means that nothing hides the talk, which counts as in range (1); any bit
        // set counts as out of range (-1).
        var range = actor.GetAttr<int>(EAttrModelType.EHudTalkSwitchMask) == 0 ? 1 : -1;
        if (range != bubble.RangeState)
        {
            bubble.RangeState = range;
            // The wait is at least 1 and below 3, so a random 0.25 gives 1.5. It differs between
            // characters, who thus do not all begin together.
            if (range > 0)
                (bubble.DataState, bubble.EnterCd) = (State.EnterCd, 1 + 2 * Random.Shared.NextSingle());
            else if (bubble.RunningFlowId != 0)
                End(ref bubble);
        }
        else if (range > 0)
        {
            if (bubble.DataState == State.EnterCd)
            {
                if ((bubble.EnterCd -= deltaTime) <= 0)
                    bubble.DataState = State.None;
            }
            else if (bubble.CurFlowId != bubble.RunningFlowId)
                Start(actor, ref bubble);
            else if (bubble.DataState == State.LoopCd && (bubble.LoopCd -= deltaTime) <= 0)
            {
                // The flow has stopped by itself; it starts anew with the next update.
                bubble.DataState = State.None;
                // Zeroing the running id makes it differ from CurFlowId again, which leads to
                // Start, and there End is skipped because this flow is already over.
                bubble.RunningFlowId = bubble.Start = 0;
            }
        }
    }

    /// <summary>
    /// Ends the flow that ran before, then begins the wanted one. With a wanted id of zero only the
    /// first half happens.
    /// </summary>
    static void Start(ZEntity actor, ref BubbleFlowComponent bubble)
    {
        if (bubble.RunningFlowId != 0)
            End(ref bubble);
        var flowId = bubble.CurFlowId;
        if (flowId == 0 || BubbleFlowComponent.Player is not { } player)
            return;
        BubbleEPFlowTableBase? row = null;
        if (BubbleEPFlowTableBase.GetTable(false)?.TryGetValue(flowId, out row, false) != true)
        {
            // The missing id is struck from whichever field holds it; a different id in the other
            // field is kept.
            if (bubble.FlowId == flowId)
                bubble.FlowId = 0;
            if (bubble.DefaultFlowId == flowId)
                bubble.DefaultFlowId = 0;
            ZDebug.LogError("Npc找不到气泡流图，请策划检查配置 uuid:{0}, configUuid:{1}, flowId:{2}", actor.Uuid, actor.ConfigUuid, flowId);
            return;
        }
        // Loading must be set before StartFlow, as OnStarted does nothing in any other state.
        bubble.DataState = State.Loading;
        // The interval is stored now but counted down only in LoopCd, so an interval of 10 runs
        // from the end of one play to the next start.
        bubble.LoopCd = row!.IntervalTime;
        bubble.RunningFlowId = flowId;
        // A flow without interval plays once for each time that the player comes near.
        var repeats = row.IntervalTime > 0;
        // Without an interval no callbacks are given: the state stays Loading and Check has
        // nothing to do while the ids agree and the range stays the same.
        bubble.Start = player.StartFlow(flowId, repeats ? () => OnStarted(actor) : null, repeats ? () => OnStopped(actor) : null);
    }

    static void OnStarted(ZEntity actor)
    {
        ref var bubble = ref actor.PureComponents.Get<BubbleFlowComponent>();
        // A start reported after End has set None is ignored, so it cannot revive a flow that was
        // called off.
        if (bubble.DataState == State.Loading)
            bubble.DataState = State.Started;
    }

    static void OnStopped(ZEntity actor)
    {
        ref var bubble = ref actor.PureComponents.Get<BubbleFlowComponent>();
        // The flow repeats only if it had really started, has an interval and the player is still
        // in range; otherwise it rests in None.
        bubble.DataState = bubble is { DataState: State.Started, LoopCd: > 0, RangeState: 1 } ? State.LoopCd : State.None;
    }

    static void End(ref BubbleFlowComponent bubble)
    {
        // The state is reset before EndFlow, so that an OnStopped raised by it finds no Started
        // and cannot begin another interval.
        bubble.DataState = State.None;
        bubble.EnterCd = bubble.LoopCd = 0;
        bubble.EndFlow();
    }
}
