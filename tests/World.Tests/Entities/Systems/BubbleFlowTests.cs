/*
 * Tests speech bubbles that villagers play while the player is near. The class is itself the
 * player of flows that BubbleFlowSystem talks to: it keeps what is running in a dictionary, and
 * Stop plays the natural end of a flow. Approach and Leave change the talk mask and step the
 * system through its waiting times, so the order and length of updates decide each result.
 */
using Data.Tests;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using VeltEngine.Container;
using Zproto;

namespace World.Tests;

public sealed class BubbleFlowTests : IBubbleFlowPlayer, IDisposable
{
    /// <summary>
    /// Flow 1 has an IntervalTime of 5 in the table of Scene, flow 2 has none, and 9 has no row.
    /// </summary>
    const int Repeating = 1, Once = 2, Missing = 9;

    readonly Scene world = new(builder =>
    {
        builder.Register(typeof(ZPureEntityQuery<BubbleFlowComponent>), Lifetime.Singleton).AsInterfaces();
        builder.RegisterEntryPoint<BubbleFlowSystem>();
    });

    /// <summary>
    /// Flows in progress by their id, each with the number handed out at its start and the callback
    /// for its end.
    /// </summary>
    readonly Dictionary<int, (int Start, Action? OnStop)> running = [];
    /// <summary>
    /// The count of starts doubles as the handle of the newest one; npcs supplies fresh entity ids.
    /// </summary>
    int starts, npcs;

    public BubbleFlowTests()
    {
        BubbleFlowComponent.Player = this;
        // The system is created when it is first resolved, so the result itself is not needed.
        world.Get<IEnumerable<ITickable>>();
    }

    public void Dispose()
    {
        // Taking down the world may still end flows, so the static player is cleared after it.
        world.Dispose();
        BubbleFlowComponent.Player = null;
    }

    int IBubbleFlowPlayer.StartFlow(int flowId, Action? onStart, Action? onStop)
    {
        // One flow runs once at a time. 0 says that nothing was started and is no valid handle, as
        // counting begins at 1.
        if (running.ContainsKey(flowId))
            return 0;
        running.Add(flowId, (++starts, onStop));
        onStart?.Invoke();
        return starts;
    }

    void IBubbleFlowPlayer.EndFlow(int start)
    {
        foreach (var (flowId, flow) in running)
            if (flow.Start == start)
                Stop(flowId);
    }

    void Stop(int flowId)
    {
        // Removed before the callback, which may then start the same flow again. For a flow that
        // is not running there is no callback to call.
        running.Remove(flowId, out var flow);
        flow.OnStop?.Invoke();
    }

    NpcEnt Create(int flowId)
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, ++npcs);
        // Declares the body loaded without loading one, since characters without a body do not
        // speak.
        npc.Model!.LoadStatus = EModelLoadStatus.ELoaded;
        npc.PureComponents.Get<BubbleFlowComponent>().FlowId = flowId;
        return npc;
    }

    /// <summary>Lets a character come near and wait until it may speak.</summary>
    void Approach(NpcEnt npc)
    {
        npc.SetAttr(EAttrModelType.EHudTalkSwitchMask, 0);
        world.Update(0, npc);
        // 0.99 seconds are not enough to leave the waiting state; with 2.01 more it is 3 seconds.
        // The last update, without time, gives the new state a frame to act in.
        world.Update(0.99f, npc);
        Assert.Equal(BubbleFlowComponent.State.EnterCd, npc.PureComponents.Get<BubbleFlowComponent>().DataState);
        world.Update(2.01f, npc);
        world.Update(0, npc);
    }

    void Leave(NpcEnt npc)
    {
        npc.SetAttr(EAttrModelType.EHudTalkSwitchMask, 4);
        world.Update(0, npc);
    }

    [Fact]
    public void A_flow_repeats_after_its_interval_while_the_player_is_near()
    {
        var npc = Create(Repeating);
        Approach(npc);
        Assert.Equal([Repeating], running.Keys);
        // A minute during the flow does not count towards the interval, which begins when the flow
        // stops.
        world.Update(60, npc);
        Stop(Repeating);
        // 4.9 seconds are short of the 5 in the table; the 0.2 below make it 5.1.
        world.Update(4.9f, npc);
        world.Update(0, npc);
        Assert.Empty(running);
        world.Update(0.2f, npc);
        world.Update(0, npc);
        Assert.Equal([Repeating], running.Keys);

        Leave(npc);
        Assert.Empty(running);
        Approach(npc);
        // The first start, the repetition and the second approach.
        Assert.Equal(3, starts);
    }

    [Fact]
    public void A_flow_without_interval_plays_once_for_each_approach()
    {
        var npc = Create(Once);
        Approach(npc);
        Stop(Once);
        world.Update(60, npc);
        world.Update(60, npc);
        Assert.Equal(1, starts);
        Leave(npc);
        Approach(npc);
        Assert.Equal(2, starts);
    }

    [Fact]
    public void Characters_end_only_what_they_began()
    {
        var (speaker, other) = (Create(Repeating), Create(Repeating));
        Approach(speaker);
        // The flow is already running, so this character gets 0 and owns nothing. Neither its
        // leaving nor its removal may silence the speaker.
        Approach(other);
        Leave(other);
        Scene.Entities.RemoveEntity(other.Uuid, default, true);
        Assert.Equal([Repeating], running.Keys);

        // A changed flow replaces the running one at the next update, without a new approach.
        speaker.PureComponents.Get<BubbleFlowComponent>().FlowId = Once;
        world.Update(0, speaker);
        Assert.Equal([Once], running.Keys);
        Scene.Entities.RemoveEntity(speaker.Uuid, default, true);
        Assert.Empty(running);
    }

    [Fact]
    public void Who_vanishes_is_silent_until_he_comes_back()
    {
        // Row 200 of NpcEntityTable names flow 2, so none is set by hand.
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 200, 5, (EAttrType.AttrTableUid, 200));
        npc.Model!.LoadStatus = EModelLoadStatus.ELoaded;
        Approach(npc);
        npc.Disappear(Zproto.EDisappearType.EDisappearDead);
        world.Update(3, npc);
        world.Update(3, npc);
        world.Update(0, npc);
        Assert.Empty(running);
        npc.Appear(EAppearType.EAppearNull);
        // The wait begins anew after the return, as the check inside Approach shows.
        Approach(npc);
        Assert.Equal([Once], running.Keys);
    }

    [Fact]
    public void A_character_that_rests_far_away_or_has_no_body_is_left_alone()
    {
        var (resting, bodiless, silent) = (Create(Once), Create(Once), Create(0));
        bodiless.Model!.LoadStatus = EModelLoadStatus.ELoading;
        // The resting one is not passed along, as if outside the updated entities; the others lack
        // a body or a flow.
        for (var i = 0; i < 5; i++)
            world.Update(3, bodiless, silent);
        Assert.All([resting, bodiless, silent], npc => Assert.Equal(0, npc.PureComponents.Get<BubbleFlowComponent>().RangeState));
    }

    [Fact]
    public void A_flow_that_is_not_configured_gives_way_to_the_characters_own()
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 200, 5, (EAttrType.AttrTableUid, 200));
        npc.Model!.LoadStatus = EModelLoadStatus.ELoaded;
        npc.PureComponents.Get<BubbleFlowComponent>().FlowId = Missing;
        // The missing row is logged once. Afterwards flow 2 from row 200 takes its place.
        Assert.Contains("flowId:9", Assert.Single(LoggedErrors.During(() => Approach(npc))));
        world.Update(0, npc);
        Assert.Equal([Once], running.Keys);
    }
}
