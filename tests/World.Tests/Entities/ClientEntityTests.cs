/*
 * Checks entities that the client makes by itself: placed in the scene, kept by the server's
 * state, created in groups or summoned, and also what hides them, lets them talk or removes them.
 * Tests ask for an entity through EnterView or a manager, and the request is carried out in the
 * LateUpdate that EndFrame calls, so nothing is there before that. Uuid gives the uuid of a
 * client-made NPC by its id. Managers are reached through static instances, so their state is
 * cleared at the end of a test or in Dispose.
 */
using Data.Tests;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.AttrComponent;
using Orvex.ZGame.Pure;
using Orvex.ZGame.Timeline;
using VeltEngine;
using VeltEngine.Container;
using VeltEngine.Timeline;
using Zproto;

namespace World.Tests;

/// <summary>Entities that no server knows of.</summary>
public sealed class ClientEntityTests : IDisposable
{
    /// <summary>
    /// These are ids of placed NPCs, from which their uuids are made.
    /// </summary>
    const int Placed = 300, Triggered = 301, Conditional = 302, Kept = 303, Missing = 399;

    readonly Scene scene = new(builder =>
    {
        // The queries and entry points let stored object states reach the entities; the test with
        // Kept relies on them.
        builder.Register(typeof(ZPureEntityQuery<AttrServerStateObjectComponent>), Lifetime.Singleton).AsInterfaces();
        builder.Register(typeof(ZPureEntityQuery<AttrStateComponent>), Lifetime.Singleton).AsInterfaces();
        builder.RegisterEntryPoint<AttrServerStateObjectComponentFilter>();
        builder.RegisterEntryPoint<StateAttrWatcherSystem>();
    });

    static ZClientEntityMgr Clients => ZClientEntityMgr.Instance;

    public void Dispose()
    {
        // The managers are cleared while the scene still exists, so nothing is carried over into
        // the next test.
        Clients.OnLeaveScene();
        ServerStateEntityMgr.Instance.OnLogout();
        scene.Dispose();
    }

    static long Uuid(int id) => EntityUuid.OfEntity(EEntityType.EntNpc, id, isClient: true);

    static void EndFrame() => Scene.Entities.LateUpdate(0.1f);

    [Fact]
    public void What_is_placed_in_the_scene_is_there_while_its_cell_is_in_view()
    {
        Scene.Entities.EnterView(Uuid(Placed));
        Scene.Entities.EnterView(Uuid(Triggered));
        // Entering view only puts in a request. After the frame the placed one is there, but the
        // triggered one is not: being in view is not enough for it.
        Assert.Empty(Scene.Entities.EntityDict);
        EndFrame();
        var npc = Assert.Single(Scene.Entities.EntityDict.Values);
        Assert.Equal((Uuid(Placed), new Vector3(1, 2, 3), 90, 4), (npc.Uuid, npc.GetAttrPos(), MathF.Round(npc.GetAttrDirY()), npc.GetCampId()));

        Scene.Entities.ExitView(npc.Uuid);
        // Out of view it can no longer be found at once, but it is not destroyed before the frame
        // ends. Coming back in time therefore gives the same object.
        Assert.False(Scene.Entities.TryGetEntity(npc.Uuid, out _));
        Scene.Entities.EnterView(npc.Uuid);
        EndFrame();
        Assert.Same(npc, Assert.Single(Scene.Entities.EntityDict.Values));

        Scene.Entities.ExitView(npc.Uuid);
        EndFrame();
        Assert.Null(Scene.Entities.GetEntity(npc.Uuid));
    }

    [Fact]
    public void What_has_conditions_is_there_while_they_are_met()
    {
        // Earlier condition checks are cleared, so the one for the level added next is the one
        // that counts.
        ZConditionMgr.Instance.UnInit();
        ZConditionMgr.Instance.AddConditionCheck(EGlobalConditionType.GlobalConditionTypeUserLevel, new LevelCondition());
        var player = Scene.Add<PlayerEnt>(EEntityType.EntChar, 1);
        Scene.Entities.PlayerUuid = player.Uuid;
        Scene.Entities.EnterView(Uuid(Conditional));
        EndFrame();
        Assert.Null(Scene.Entities.GetEntity(Uuid(Conditional)));
        player.SetAttr(EAttrType.AttrRoleLevel, 10);
        // The view is entered again, since the first request came to nothing while the player had
        // no level.
        Scene.Entities.EnterView(Uuid(Conditional));
        EndFrame();
        Assert.NotNull(Scene.Entities.GetEntity(Uuid(Conditional)));
    }

    /// <summary>The server keeps the state of an object that each client makes itself.</summary>
    [Fact]
    public void An_object_comes_and_goes_with_the_state_that_the_server_keeps()
    {
        // Unlike Uuid, this has no client mark, because the server speaks of the object under this
        // uuid.
        var uuid = EntityUuid.OfEntity(EEntityType.EntNpc, Kept);
        Tell(1);
        Scene.Entities.EnterView(uuid);
        EndFrame();
        Assert.Null(Scene.Entities.GetEntity(uuid));
        // State 0 lets the object appear without entering view again; with state 1 it was held
        // back.
        Tell(0);
        EndFrame();
        var kept = Scene.Entities.GetEntity(uuid)!;
        Assert.Equal((EEntitySourceType.EntitySourceScene, 0), (kept.SourceType, kept.PureComponents.Get<AttrObjStateComponent>().State));
        Tell(2);
        // An object that is there takes a new state at once, without waiting for the end of the
        // frame.
        Assert.Equal(2, kept.PureComponents.Get<AttrObjStateComponent>().State);
        // A map that begins anew may not know it.
        var map = MapAttr.Rent();
        map.IsClear = true;
        scene.Get<AttrServerStateObjectComponentFilter>().ParseProto(new VisualLayerEnt(), map);
        // The stored state 2 has to survive the cleared map.
        Assert.True(ServerStateEntityMgr.Instance.TryGetServerStateData(uuid, out var state) && state.ObjState == 2);

        void Tell(int state)
        {
            var told = ServerStateObjectInteractionParam.Rent();
            (told.ObjUuid, told.StateValue) = (uuid, state);
            ServerStateEntityMgr.Instance.UpdateServerStateEntityData(told);
        }
    }

    /// <summary>One after the other, each for a moment, until all have been there.</summary>
    [Fact]
    public void Things_of_a_group_appear_and_go()
    {
        var seen = new List<long>();
        var manager = RandomCreateSceneObjectMgr.Instance;
        manager.RandomCreateSceneObject(7, 0, 1, 2, 0.9f, 0, 0.1f, 0.2f, 0.2f, false);
        // The same group is asked for again while the first request is under way; it must not
        // bring its things a second time.
        manager.RandomCreateSceneObject(7, 0, 1, 2, 0.9f, 0.1f, 0.1f, 0.2f, 0.2f, false);
        scene.Until(() =>
        {
            manager.Update(0.02f);
            EndFrame();
            // Uuids already seen are skipped, so a thing that lasts several frames is noted once.
            seen.AddRange(Scene.Entities.EntityDict.Keys.Except(seen));
            return seen.Count > 1 && Scene.Entities.EntityDict.Count == 0;
        });
        // The id sits above the lowest 16 bits of a uuid. Sorting makes the order of appearance
        // irrelevant.
        Assert.Equal([320, 321], seen.Select(uuid => (int)(uuid >> 16)).Order());
    }

    [Fact]
    public void Who_is_hidden_by_a_timeline_comes_back_after_it()
    {
        const int place = 200;
        // The entity's id and its table uid are both the number that the clip names.
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, place, 5, (EAttrType.AttrTableUid, place));
        var clip = new HideLevelEntityClip { behaviour = new() { entityType = EEntityType.EntNpc, entityId = place } };
        var director = new Scenode("show").AddComponent<TimelineDirector>();
        director.Asset = new TimelineAsset { Tracks = { new HideLevelEntityTrack { Clips = { new() { Asset = clip, Duration = 1 } } } } };
        director.Play();
        // The time is set by hand to the middle of the clip, which lasts 1, so the test need not
        // wait.
        director.Time = 0.5;
        director.Evaluate();
        Assert.True(npc.GetAttr<bool>(EAttrModelType.EModelRenderInvisible));
        // Stopped halfway, the timeline never reaches the clip's end, and the NPC must be shown
        // again all the same.
        director.Stop();
        Assert.False(npc.GetAttr<bool>(EAttrModelType.EModelRenderInvisible));
        VeltObject.DestroyImmediate(director.Scenode);
    }

    [Theory]
    [InlineData(5, 0, ENpcQuestTalkState.None, false)]
    [InlineData(5, 0, ENpcQuestTalkState.Have, true)]
    [InlineData(8, 0, ENpcQuestTalkState.None, true)]
    [InlineData(8, 0, ENpcQuestTalkState.ChangedNone, false)]
    [InlineData(9, 1, ENpcQuestTalkState.None, true)]
    [InlineData(9, 2, ENpcQuestTalkState.None, false)]
    public void People_have_something_to_say_for_a_quest_or_in_their_state(int kind, int state, ENpcQuestTalkState quest, bool isMet)
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1, kind);
        npc.PureComponents.Get<AttrObjStateComponent>().State = state;
        // The quest state belongs to the kind of NPC, not to the single entity. Kind 5 speaks only
        // with Have, kind 8 speaks by itself until ChangedNone takes that away, and kind 9 speaks
        // in state 1 but not in 2.
        QuestMgr.Instance.SetNpcQuestTalkState(kind, quest);
        var row = new WritableInt32Array();
        row.Add((int)EGlobalConditionType.GlobalConditionTypeHasDialog);
        Assert.Equal(isMet, new HasDialogCondition().Check(row, npc.Uuid, 0));
        // The quest manager outlives the scene, so its state is cleared here.
        QuestMgr.Instance.ClearNpcQuestTalkState();
    }

    [Fact]
    public void What_quests_have_left_goes_with_the_layer()
    {
        Scene.Add<PlayerEnt>(EEntityType.EntChar, 1);
        QuestMgr.Instance.AddVisibleQuestEnt(1, (int)EEntityType.EntNpc, Missing);
        QuestMgr.Instance.SetQuestZoneData(1, 310, 200);
        SceneMgr.Instance.OnVisualLayerChanged();
        // The zone's data is still there after the change of layer, but no NPC follows in it any
        // more. The visible entity added before has no counterpart in the scene and must not
        // disturb this.
        Assert.Empty(QuestMgr.Instance.GetQuestZoneDataByZoneUid(310)!.QuestFollowNpcDict);
        QuestMgr.Instance.ClearAllQuestData();
    }

    [Fact]
    public void Who_has_lain_dead_for_its_time_goes_and_can_be_made_anew()
    {
        Clients.CreateClientEntity(Placed, EEntityType.EntNpc);
        EndFrame();
        // Death is forced on the entity itself; the loop then lets time pass until it has been
        // removed.
        Scene.Entities.GetEntity(Uuid(Placed))!.CtrlCompBase!.ForceSwitchState(EActorState.ActorStateDead);
        scene.Until(() =>
        {
            Scene.Entities.Update(0.1f);
            EndFrame();
            return Scene.Entities.GetEntity(Uuid(Placed)) == null;
        });
        // A uuid, and not 0, shows that the id is free again.
        Assert.Equal(Uuid(Placed), Clients.CreateClientEntity(Placed, EEntityType.EntNpc));
    }

    [Fact]
    public void What_cannot_be_made_holds_up_nothing()
    {
        Clients.CreateClientEntity(Placed, EEntityType.EntNpc);
        Clients.CreateClientEntity(Placed, EEntityType.EntZone);
        Clients.CreateClientEntity(999, EEntityType.EntNpc);
        // This one is taken back before the frame ends, so it must not appear.
        Clients.RemoveClientEntity(Clients.CreateClientEntity(Triggered, EEntityType.EntNpc), default);
        // In this stage a single EndFrame goes through all the requests, so their errors are
        // caught together.
        StageMgr.Instance.SwitchStage = ESwitchState.ESwitchingEnd;
        var errors = LoggedErrors.During(EndFrame);
        StageMgr.Instance.SwitchStage = ESwitchState.ENone;
        // The error for the zone and the one for id 999, which has no table row, must not keep the
        // good request from being carried out.
        Assert.Contains(errors, error => error.StartsWith($"用于框navmesh范围的实体被造出来了，请策划检查！建议从工具层面解决:entId={Placed}"));
        Assert.Contains(errors, error => error.StartsWith("entity not in EntityTable, entId=999"));
        Assert.Equal([Uuid(Placed)], Scene.Entities.EntityDict.Keys);
        // Asking for one that is already there gives 0 and one error.
        Assert.Single(LoggedErrors.During(() => Assert.Equal(0, Clients.CreateClientEntity(Placed, EEntityType.EntNpc))));
    }

    [Fact]
    public void A_summoned_one_takes_after_its_summoner_and_may_go_with_it()
    {
        var summoner = Scene.Add<CharEnt>(EEntityType.EntChar, 1);
        summoner.SetCampId(3, WriteNotify.No);
        var (bound, free) = (Summon(true), Summon(false));
        // The two summoned ones may take more than one frame to appear. With the summoner that
        // makes three.
        while (Scene.Entities.EntityDict.Count < 3)
            EndFrame();
        // The camp 3 comes from the summoner, and the bond to it is kept in TopSummoner.
        Assert.Equal((3, summoner), (Scene.Entities.GetEntity(bound)!.GetCampId(), Scene.Entities.GetEntity(free)!.TopSummoner));
        Assert.Equal(EActorState.ActorStateBorn, Scene.Entities.GetEntity(bound)!.StateMachine.CurrentState);
        Scene.Entities.RemoveEntity(summoner.Uuid, default, true);
        // The summoner is already gone, so a new one bound to it must not stay either. The free
        // one outlives them.
        Summon(true);
        EndFrame();
        EndFrame();
        Assert.Equal([free], Scene.Entities.EntityDict.Keys);

        long Summon(bool removeWithSummoner) =>
            Clients.SummonClientEntity(EEntityType.EntNpc, 5, Vector3.One, Quaternion.Identity, summoner.Uuid, false, removeWithSummoner);
    }
}
