/*
 * Calls the handlers of server messages directly and checks what they change on a placed player.
 * The constructor builds the yard, hands the test itself to the handler as its source of
 * interactions, and lets the player settle. Messages are rented from pools, and some are given
 * back before the result is read, so what a handler keeps has to outlive its message. Each case
 * gets its own instance and with it a new yard, which Dispose takes down.
 */
using DAraz.Pool;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Home;
using World.Tests.Physics;
using Zproto;
using Zservice;

namespace World.Tests.Movement;

/// <summary>What the server does with the player.</summary>
[Collection(nameof(Yard))]
public sealed class ServerOrderTests : IDisposable, IInteractions
{
    const float Ground = Yard.Ground;

    readonly PlayerYard yard = new();
    readonly WorldNtfImpl handler;
    readonly HeldCall call = new(Zproto.WorldNtf.Types.SyncNearDeltaInfo.Rent());
    /// <summary>
    /// Counts the interactions that the handler has begun through this test.
    /// </summary>
    int begun;

    public ServerOrderTests()
    {
        handler = new(ZWorld.Instance, SceneSwitchController.Instance, interactions: this);
        yard.Place(new(0, Ground, 0));
        yard.Go(default, 0.2f, 60);
    }

    public void Dispose() => yard.Dispose();

    /// <summary>
    /// Whatever the template, its id is 4, so the cases below differ from it only in what the
    /// server names.
    /// </summary>
    int IInteractions.GetInteractionCfgId(IObjPooled template) => 4;

    void IInteractions.OnBeginInteraction(PlayerEnt player, IObjPooled template) => begun++;

    /// <summary>
    /// A distance of 1 is left alone unless the server forces it, and 20 is corrected without
    /// force. The server's position is taken over in each case; only the player's own stays behind
    /// in the first.
    /// </summary>
    [Theory]
    [InlineData(1, false, 0)]
    [InlineData(1, true, 1)]
    [InlineData(20, false, 20)]
    public void Who_strayed_too_far_is_pulled_back(float distance, bool force, float at)
    {
        handler.ForcedPullBack(call, new() { X = distance, Y = Ground }, force);
        Assert.Equal((distance, at), (yard.Player.GetAttrPos().X, MathF.Round(yard.Position.X, 2)));
    }

    [Theory]
    [InlineData(EActorState.ActorStateDefault, true)]
    [InlineData(EActorState.ActorStateDead, false)]
    public void Something_throws_the_player_up(EActorState state, bool jumps)
    {
        // Written straight into the component, so the state machine does not change and a dead
        // player has no jump to show in either value.
        yard.Player.PureComponents.Get<LocalAttrStateComponent>().State = (int)state;
        handler.BounceJump(call, 3, 0, 1, 0, 0);
        Assert.Equal((jumps ? 3 : 0, jumps), (yard.Player.PureComponents.Get<BounceJumpDataComponent>().JumpId, yard.State == EActorState.ActorStateJump));
    }

    /// <summary>
    /// Only the first case fits on all three points: the player is still requesting, the template
    /// is 4 and the target is 9. The others break one point each.
    /// </summary>
    [Theory]
    [InlineData(ECharInteractionState.ERequesting, 4, 9u, 1)]
    [InlineData(ECharInteractionState.EIng, 4, 9u, 0)]
    [InlineData(ECharInteractionState.ERequesting, 5, 9u, 0)]
    [InlineData(ECharInteractionState.ERequesting, 4, 8u, 0)]
    public void An_interaction_begins_if_it_is_still_wanted(ECharInteractionState state, int template, ulong target, int expected)
    {
        // Get returns a reference, so the assignment replaces the component in place. A timer
        // serves as the template, since its id comes from this test anyway.
        yard.Player.PureComponents.Get<InteractionPlayerInfoComponent>() = new() { CharInteractionState = state, InteractingTemplate = TimerInfo.Rent() };
        yard.Player.PureComponents.Get<LocalAttrInteractionComponent>().Uuid = 9;
        var begin = NotifyPlayerBeginInteractionParam.Rent();
        (begin.TemplateId, begin.ObjectId) = (template, target);
        handler.NotifyPlayerBeginInteraction(call, begin);
        Assert.Equal(expected, begun);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_home_takes_over_what_is_new(bool isOuter)
    {
        var community = new GrpcCommunityNtfImpl();
        var home = yard.Player.PureComponents.Get<PlayerHomeComponent>().HomelandBaseInfo = HomelandBaseInfo.Rent();
        // Both sides start with the material 1, so that a change on the wrong side can be told
        // from one on the right side.
        foreach (ref var held in (Span<HomelandDecorationInfo?>)[home.OuterDecorationInfo = HomelandDecorationInfo.Rent(), home.InnerDecorationInfo = HomelandDecorationInfo.Rent()])
            held!.MaterialInfos[1] = HomelandMaterialInfo.Rent();
        var request = NotifyCommunityHomeLandDecorationInfoRequest.Rent();
        (request.IsOuter, request.DecorationInfo) = (isOuter, HomelandDecorationInfo.Rent());
        request.DecorationInfo.LamplightInfo = HomelandLamplightInfo.Rent();
        request.DecorationInfo.LamplightInfo.Mode = 3;
        request.DecorationInfo.MaterialInfos[1] = HomelandMaterialInfo.Rent();
        request.DecorationInfo.MaterialInfos[2] = HomelandMaterialInfo.Rent();
        community.NotifyCommunityHomeLandDecorationInfo(call, request);
        // The request goes back to its pool before the checks: the lamplight's mode has to be
        // readable after that.
        request.Recycle();
        var (changed, same) = isOuter ? (home.OuterDecorationInfo, home.InnerDecorationInfo) : (home.InnerDecorationInfo, home.OuterDecorationInfo);
        // The request brings materials 1 and 2, yet one entry is left. Which one it is, the count
        // does not tell.
        Assert.Equal((3, 1), (changed!.LamplightInfo?.Mode, changed.MaterialInfos.Count));
        // The side that the request does not name keeps its empty lamplight.
        Assert.Null(same!.LamplightInfo);

        var areas = NotifyCommunityHomeLandUnlockedAreasUpdateRequest.Rent();
        areas.UnlockOuterAreas.Add(8);
        community.NotifyCommunityHomeLandUnlockedAreasUpdate(call, areas);
        // Given back first here too, so the area 8 has to be held by the home itself.
        areas.Recycle();
        Assert.Equal([8], home.UnlockedAreas);
    }
}
