/*
 * Plays the server's part towards CharDataWatcherService and checks what watchers and services
 * make of the data. The field served is the server's copy: Sync publishes it whole, Change
 * publishes the difference that an action makes to it, and EnterScene announces the scene switch
 * at which a whole set is taken over. Tests therefore fill served, call Sync, then EnterScene, and
 * send later changes through Change. The class itself is the IPlayerEntityService that the watcher
 * asks for.
 */
extern alias server;

using DAraz.ZWatcher;
using Data.Tests;
using Google.Protobuf;
using Halvor;
using Halvor.Table;
using Orvex;
using Orvex.ZGame;
using Tiderun;
using Tiderun.Container;
using Zproto;
using Zservice.WorldNtfEvents;
using Entities = Ecs.Tests.World;
using Peer = server::Zproto;

namespace World.Tests.CharacterData;

[Collection(nameof(TableFiles))]
public sealed class CharacterDataTests : IPlayerEntityService, IDisposable
{
    /// <summary>
    /// The brokers are registered before the world is built, because the constructor and the
    /// helpers below fetch subscribers and publishers from it.
    /// </summary>
    readonly Entities world = new(builder =>
    {
        builder.RegisterBroker<SyncContainerDataMessageEvent>(new());
        builder.RegisterBroker<SyncContainerDirtyDataMessageEvent>(new());
        builder.RegisterBroker<PrepareSceneSwitchEvent>(new());
        builder.RegisterBroker<ConditionEvent>(new());
        builder.OnBuilt(GlobalBroker.SetProvider);
    });

    readonly CharDataWatcherService character;
    /// <summary>
    /// This is the server's own message type, reached through the alias, since both sides have a
    /// Zproto namespace.
    /// </summary>
    readonly Peer.CharSerialize served = new() { CharId = 7, RoleLevel = new() { Level = 1 }, QuestList = new(), FunctionData = new() };

    public CharacterDataTests()
    {
        // The player entity is in place before the watcher receives this object as its player
        // service.
        PlayerEntity = world.Create(new PlayerEnt());
        character = new(this, world.Get<ISubscriber<SyncContainerDataMessageEvent>>(), world.Get<ISubscriber<PrepareSceneSwitchEvent>>(),
            world.Get<ISubscriber<SyncContainerDirtyDataMessageEvent>>());
    }

    public PlayerEnt? PlayerEntity { get; }

    public void Dispose()
    {
        // The watcher goes first, while the world that its subscriptions came from is still there.
        character.Dispose();
        world.Dispose();
    }

    [Fact]
    public void A_new_set_waits_for_the_next_scene_and_takes_the_changes_until_then()
    {
        var levels = new List<string>();
        Watcher.Watch<CharSerialize>().For(data => data.RoleLevel!.Level).OnInit(level => levels.Add($"begins at {level}")).OnChange(level => levels.Add($"now {level}"))
            .AddTo(character.WatcherTree);

        Sync();
        // No scene has been entered yet, so this change goes into the waiting set; that is why the
        // watcher begins at 2 and not at 1.
        Change(() => served.RoleLevel.Level = 2);
        Assert.Null(character.Data);
        EnterScene();
        Change(() => served.RoleLevel.Level = 3);
        Assert.Equal(["begins at 2", "now 3"], levels);

        Sync();
        // A second set is waiting now and takes this change, so the data in use stays at 3 until
        // the next scene.
        Change(() => served.RoleLevel.Level = 4);
        Assert.Equal(3, character.Data!.RoleLevel!.Level);
        EnterScene();
        // Nothing is waiting the second time, so the watcher must not begin again.
        EnterScene();
        Assert.Equal(["begins at 2", "now 3", "begins at 4"], levels);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, true)]           // unlocked, below an open one
    [InlineData(3, false)]          // not unlocked yet
    [InlineData(4, false)]          // below one that the server closed
    [InlineData(5, false)]          // switched off
    [InlineData(6, false)]          // below itself
    [InlineData(99, true)]
    public void Features_are_open_as_far_as_all_above_them_are(int function, bool isOpen)
    {
        // The role has level 1. Function 2 asks for level 5 but is in the unlocked map; 3 asks for
        // 9 and is not. 4 falls with its parent 10, which is closed below. 6 and 7 are each
        // other's parents, so the walk upwards has to end and say no. 99 has no row and counts as
        // open.
        new TableFiles().Add("FunctionTable", """
            [{ "Id": 1 }, { "Id": 2, "ParentId": 1, "RoleLevel": 5 }, { "Id": 3, "RoleLevel": 9 }, { "Id": 4, "ParentId": 10 }, { "Id": 5, "OnOff": 1 },
             { "Id": 6, "ParentId": 7 }, { "Id": 7, "ParentId": 6 }, { "Id": 10 }]
            """);
        ZAllTable.InitTable<int, FunctionTableBase>();
        var functions = new FunctionOpenService(character);
        served.FunctionData.UnlockedMap.Add(2, true);
        Sync();
        EnterScene();
        var closed = NotifyFunctionParams.Rent();
        closed.CloseFunction.Add(10);
        functions.NotifyServerCloseFunction(closed);
        Assert.Equal(isOpen, functions.CheckFunctionOpen(function));
    }

    [Theory]
    [InlineData(EQuestStatusType.QuestCanAccept, "NotAccept NotAcceptOrFinish NotAcceptOrAccept")]
    [InlineData(EQuestStatusType.QuestAccept, "Accept NotAcceptOrAccept")]
    [InlineData(EQuestStatusType.QuestFinish, "Finish NotAcceptOrFinish")]
    [InlineData(null, "NotAccept NotAcceptOrFinish NotAcceptOrAccept")]
    public void Quests_are_in_the_states_that_conditions_ask_for(EQuestStatusType? status, string states)
    {
        var quests = new QuestDataService(character);
        // With null the quest is left out of the map, and the same states are expected as for one
        // that can be accepted.
        if (status != null)
            served.QuestList.QuestMap.Add(5, new() { Id = 5, State = (uint)status });
        Sync();
        EnterScene();
        // GetValues goes by the numbers of the enum, so the expected names have to stand in that
        // order.
        Assert.Equal(states.Split(' '), Enum.GetValues<EConditionQuestState>().Where(state => quests.CheckQuestIsState(5, state)).Select(state => state.ToString()));
    }

    [Fact]
    public void Conditions_are_asked_again_when_there_is_a_first_coin_or_another_package()
    {
        // The service is built before the data comes; the test looks at the events that follow,
        // not at the service.
        _ = new ItemDataService(character);
        (served.ItemPackage, served.ItemCurrency) = (new(), new());
        Sync();
        EnterScene();
        var asked = 0;
        using var conditions = world.Get<ISubscriber<ConditionEvent>>().Subscribe(change => asked += change.ConditionType == EGlobalConditionType.GlobalConditionTypeItem ? 1 : 0);
        Change(() => served.ItemCurrency.CurrencyDatas.Add(1, new() { ConfigId = 1, Count = 5 }));
        // One change must ask at least once, and at most twice.
        Assert.InRange(asked, 1, 2);
        asked = 0;
        Change(() => served.ItemPackage.Packages.Add(3, new() { Type = 3 }));
        Assert.InRange(asked, 1, 2);
    }

    [Fact]
    public void Talents_follow_what_the_player_learns()
    {
        using var talents = new CharInteractiveUuidListService.TalentWatcherSystem(character);
        served.ProfessionList = new();
        served.ProfessionList.TalentList.Add(0, new() { TalentStageCfgId = 101 });
        Sync();
        EnterScene();
        Assert.Equal(101, PlayerEntity!.GetTalentID());
        // The entry under key 0 is replaced as a whole, and the player's talent has to follow from
        // 101 to 102.
        Change(() => served.ProfessionList.TalentList[0] = new() { TalentStageCfgId = 102 });
        Assert.Equal(102, PlayerEntity!.GetTalentID());
    }

    /// <summary>
    /// Going through bytes turns the server's type into the client's and makes a separate copy, so
    /// later edits of served reach the client through Change or another Sync alone.
    /// </summary>
    void Sync() => world.Get<IPublisher<SyncContainerDataMessageEvent>>().Publish(new() { VData = CharSerialize.Parser.ParseFrom(served.ToByteArray()) });

    void Change(Action change)
    {
        // The copy must be taken before the action runs, since the patch is the difference between
        // the two. An action has to alter served itself to have an effect.
        var before = served.Clone();
        change();
        var patch = BufferStream.Rent();
        patch.Buffer = Zproto.ByteString.CopyFrom(server::VexorServer.Sync.ContainerDelta.Between(before, served));
        world.Get<IPublisher<SyncContainerDirtyDataMessageEvent>>().Publish(new() { VData = patch });
    }

    void EnterScene() => world.Get<IPublisher<PrepareSceneSwitchEvent>>().Publish(new());
}
