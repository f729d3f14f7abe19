/*
 * Checks what the handlers of world and community notifications do to entities, events and home
 * data when the server calls them. The constructor creates a player in a fresh world and gives the
 * handler the shared Surroundings as entity source and interactions. A test prepares components,
 * calls a handler method directly and then reads components, the lines in Look or Done, or events
 * caught through GlobalBroker. Subscriptions have to come before the call, since an event reaches
 * those who listen at that moment.
 */
using Data.Tests;
using Halvor;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Home;
using Orvex.ZGame.Pure;
using Tiderun;
using Tiderun.Container;
using VeltEngine.Container;
using Zproto;
using Zservice;

namespace Ecs.Tests;

public sealed class WorldNotificationTests : IDisposable
{
    readonly World world = new(builder =>
    {
        builder.RegisterPureEntityType<LocalPlayer>();
        builder.RegisterPureEntityType<SteeredVehicle>();
        builder.RegisterBroker<ForceChangeSkillEvent>(new());
        builder.RegisterBroker<ConditionEvent>(new());
        // GlobalBroker is static, so it is pointed at this world's container as soon as that is
        // built; the subscriptions below depend on it.
        builder.OnBuilt(GlobalBroker.SetProvider);
    });
    readonly Surroundings game = new() { Message = Zproto.WorldNtf.Types.SyncNearDeltaInfo.Rent() };
    readonly LocalPlayer player;
    readonly WorldNtfImpl handler;

    public WorldNotificationTests()
    {
        game.PlayerEnt = player = world.Create(new LocalPlayer { Uuid = 100 });
        handler = new(new ZWorld(), new(new(), new(), new(), new(), new()), entities: game, interactions: game);
    }

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(5, false)]
    [InlineData(1, true)]
    public void The_server_pulls_back_who_strayed_too_far(float distance, bool force)
    {
        // The table has to be loaded before the handler runs. Both rows expect the move: 5 units
        // without force at a run speed of 5, and 1 unit with force.
        new TableFiles().Add("GlobalTable", """{ "RunVelocity": 5 }""");
        TableInitUtility.InitGlobal<Global>();
        handler.ForcedPullBack(game, new() { X = distance }, force);
        Assert.Equal(distance, player.PureComponents.Get<AttrPosComponent>().Value.X);
    }

    /// <summary>
    /// The axis is the Uuid of the entity whose rotation turns the velocity (1, 0, 0); 0 leaves it
    /// as it is. Vehicle 7 is turned by 90 degrees about y, which gives (0, 0, -1), so X and Z read
    /// "0 -1". A dead player does not jump, but the vehicle it steers does.
    /// </summary>
    [Theory]
    [InlineData(EActorState.ActorStateDefault, false, 0, "1 0")]
    [InlineData(EActorState.ActorStateDead, false, 0, null)]
    [InlineData(EActorState.ActorStateDead, true, 0, "1 0")]     // then the vehicle jumps
    [InlineData(EActorState.ActorStateDefault, false, 7, "0 -1")]    // as seen from an entity that is turned
    public void Something_throws_the_player_up(EActorState state, bool steers, long axis, string? velocity)
    {
        var vehicle = world.Create(new SteeredVehicle { Uuid = 7 });
        vehicle.PureComponents.Get<LocalAttrVirtualRotComponent>().Value = Quaternion.Euler(0, 90, 0);
        game.Add(vehicle);
        game.MainEnt = vehicle;
        player.IsVehicleController = steers;
        player.PureComponents.Get<LocalAttrStateComponent>().State = (int)state;
        handler.BounceJump(game, 3, axis, 1, 0, 0);
        Assert.Equal(velocity == null || steers ? [] : ["ActorStateJump"], player.Look());
        Assert.Equal(steers ? ["ActorStateJump"] : [], vehicle.Look());
        var jump = (steers ? vehicle.PureComponents : player.PureComponents).Get<BounceJumpDataComponent>();
        // Turning by 90 degrees leaves tiny remainders, so the parts are rounded, and a rounded
        // "-0" is read as "0". Without a jump the component keeps its default, "0 0".
        Assert.Equal(velocity ?? "0 0", $"{MathF.Round(jump.BounceVelocity.X)} {MathF.Round(jump.BounceVelocity.Z)}".Replace("-0", "0"));
        Assert.Equal(velocity == null ? 0 : 3, jump.JumpId);
    }

    [Fact]
    public void The_server_has_a_say_in_skills()
    {
        var changes = new List<ForceChangeSkillEvent>();
        GlobalBroker.GetSubscriber<ForceChangeSkillEvent>().Subscribe(changes.Add);
        // 905 stands for skill 9; 100 stands for skill 1, which LocalPlayer refuses, so one line
        // is left.
        handler.SyncClientUseSkill(game, 0, 905);
        handler.SyncClientUseSkill(game, 0, 100);
        Assert.Equal(["uses 9 False"], player.Look());

        var stage = ServerSkillStageEnd.Rent();
        (stage.SkillUuid, stage.StageId, stage.NewStageId) = (5, 1, 2);
        handler.SyncServerSkillStageEnd(game, stage);
        // A null stage publishes nothing: two events are expected for the three calls.
        handler.SyncServerSkillStageEnd(game, null);
        handler.SyncServerSkillEnd(game, 6);
        Assert.Equal([new(false, player, 5, 1, 2), new(true, player, 6)], changes);

        // Skill 5 is the running one: its 250 becomes 0.25, and the call for skill 6 changes
        // nothing.
        player.PureComponents.Get<LocalSkillComponent>().SkillUuid = 5;
        handler.SyncServerSkillSingingTimeSub(game, 5, 250);
        handler.SyncServerSkillSingingTimeSub(game, 6, 900);
        Assert.Equal(0.25f, player.PureComponents.Get<SingGuideComponent>().InitValue);
    }

    /// <summary>
    /// The first row matches in state, template 4 and target 9; each later row breaks one of the
    /// three.
    /// </summary>
    [Theory]
    [InlineData(ECharInteractionState.ERequesting, 4, 9u, true)]
    [InlineData(ECharInteractionState.EIng, 4, 9u, false)]
    [InlineData(ECharInteractionState.ERequesting, 5, 9u, false)]
    [InlineData(ECharInteractionState.ERequesting, 4, 8u, false)]
    public void An_interaction_begins_if_it_is_still_wanted(ECharInteractionState state, int template, ulong target, bool begins)
    {
        player.PureComponents.Get<InteractionPlayerInfoComponent>() = new() { CharInteractionState = state, InteractingTemplate = TimerInfo.Rent() };
        player.PureComponents.Get<LocalAttrInteractionComponent>().Uuid = 9;
        var begin = NotifyPlayerBeginInteractionParam.Rent();
        (begin.TemplateId, begin.ObjectId) = (template, target);
        handler.NotifyPlayerBeginInteraction(game, begin);
        Assert.Equal(begins ? ["interact"] : [], game.Done);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_home_takes_over_what_is_new(bool isOuter)
    {
        var community = new GrpcCommunityNtfImpl(game, game);
        var home = player.PureComponents.Get<PlayerHomeComponent>().HomelandBaseInfo = HomelandBaseInfo.Rent();
        foreach (ref var held in (Span<HomelandDecorationInfo?>)[home.OuterDecorationInfo = HomelandDecorationInfo.Rent(), home.InnerDecorationInfo = HomelandDecorationInfo.Rent()])
            held!.MaterialInfos[1] = HomelandMaterialInfo.Rent();
        var request = NotifyCommunityHomeLandDecorationInfoRequest.Rent();
        (request.IsOuter, request.DecorationInfo) = (isOuter, HomelandDecorationInfo.Rent());
        request.DecorationInfo.LamplightInfo = HomelandLamplightInfo.Rent();
        request.DecorationInfo.LamplightInfo.Mode = 3;
        request.DecorationInfo.MaterialInfos[1] = HomelandMaterialInfo.Rent();
        request.DecorationInfo.MaterialInfos[2] = HomelandMaterialInfo.Rent();
        community.NotifyCommunityHomeLandDecorationInfo(game, request);
        // Given back before the checks, so the home must hold its data independently of the pooled
        // request.
        request.Recycle();
        var (changed, same) = isOuter ? (home.OuterDecorationInfo, home.InnerDecorationInfo) : (home.InnerDecorationInfo, home.OuterDecorationInfo);
        // The count of 1 shows that the materials are neither the union of old and new nor a copy
        // of the request, both of which would have 2.
        Assert.Equal((3, 1), (changed!.LamplightInfo?.Mode, changed.MaterialInfos.Count));
        Assert.Null(same!.LamplightInfo);

        var conditions = new List<ConditionEvent>();
        GlobalBroker.GetSubscriber<ConditionEvent>().Subscribe(conditions.Add);
        foreach (var present in new[] { true, false })
        {
            // The second round has no player: the event is still published, and the home keeps the
            // areas of the first round.
            game.PlayerEnt = present ? player : null;
            var areas = NotifyCommunityHomeLandUnlockedAreasUpdateRequest.Rent();
            areas.UnlockOuterAreas.Add(8);
            community.NotifyCommunityHomeLandUnlockedAreasUpdate(game, areas);
            areas.Recycle();
            Assert.Equal([8], home.UnlockedAreas);
        }
        Assert.Equal([new(EGlobalConditionType.GlobalConditionTypeHomeAreaUnlock, 0), new(EGlobalConditionType.GlobalConditionTypeHomeAreaUnlock, 0)], conditions);
    }
}
