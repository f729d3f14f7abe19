/*
 * Checks the rules by which the entity manager admits, finds, updates, hides and removes entities.
 * Most tests fill a fresh scene through Scene.Add, act on the manager and then compare its lookups
 * with the states of the entities. Broken and Clumsy fail on purpose, to show that the manager's
 * other entities and its record of the player survive an exception. LuaDataMgr's set of friends
 * outlives the scene, so the test that fills it has to empty it.
 */
using Data.Tests;
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Zproto;
using EDisappearType = Zproto.EDisappearType;

namespace World.Tests;

public sealed class ManagerTests : IDisposable
{
    readonly Scene scene = new();

    static ZEntityMgr Manager => Scene.Entities;

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Who_dies_is_seen_for_some_time_unless_the_same_one_returns()
    {
        var monster = Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1);
        Manager.RemoveEntity(monster.Uuid, EDisappearType.EDisappearDead);
        // A dying entity is no longer found by GetEntity or listed among the monsters, but its
        // uuid still counts as taken.
        Assert.Equal((null, true, EEntityState.EDisappearing), (Manager.GetEntity(monster.Uuid), Manager.IsEntityExist(monster.Uuid), monster.EntityState));
        Assert.Empty(Manager.MonsterDict);
        // The same uuid comes again while the first is still fading. The old one is hurried on to
        // EDestroying so that the new one can run.
        var second = Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1);
        Assert.Equal((EEntityState.EDestroying, EEntityState.ERunning), (monster.EntityState, second.EntityState));
    }

    [Fact]
    public void A_uuid_belongs_to_one_entity()
    {
        var first = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        var second = ZEntityCreator.CreateEntity(first.Uuid, EEntityType.EntNpc, pbAttr: Scene.Attrs((EAttrType.AttrId, 5)))!;
        // AddEntity refuses the second with false and one error, and destroys it itself, so the
        // caller has nothing left to clean up. The first keeps the uuid.
        var error = Assert.Single(LoggedErrors.During(() => Assert.False(Manager.AddEntity(second))));
        Assert.StartsWith("duplicate add entity", error);
        Assert.Equal((EEntityState.EDestroyed, first), (second.EntityState, Manager.GetEntity(first.Uuid)));
    }

    [Fact]
    public void Two_at_the_same_place_of_the_scene_do_not_take_each_other_along()
    {
        var place = (EAttrType.AttrTableUid, 200L);
        NpcEnt first = null!, second = null!;
        // The ids 200 and 201 give two uuids, yet both entities carry the table uid 200. The clash
        // is logged, but both stay in the scene.
        Assert.Single(LoggedErrors.During(() =>
            (first, second) = (Scene.Add<NpcEnt>(EEntityType.EntNpc, 200, 5, place), Scene.Add<NpcEnt>(ZEntity.EntIdToUuid(EEntityType.EntNpc, 201, isSummon: true), 5, place))),
            error => error.StartsWith("duplicate add level entity"));
        // The later one holds the place. When it goes, the first is found there again, so a
        // removal must not simply empty the place.
        Assert.Same(second, Manager.GetLevelEntity(EEntityType.EntNpc, 200));
        Manager.RemoveEntity(second.Uuid, default, true);
        Assert.Same(first, Manager.GetLevelEntity(EEntityType.EntNpc, 200));
        Manager.RemoveEntity(first.Uuid, default, true);
        Assert.Null(Manager.GetLevelEntity(EEntityType.EntNpc, 200));
    }

    [Fact]
    public void Only_the_player_goes_from_scene_to_scene()
    {
        var player = Scene.Add<PlayerEnt>(EEntityType.EntChar, 1);
        Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        // Player and NPC both have the id 1, but the list holds it once, for the character.
        Assert.Equal([1], Manager.CharIdList);
        Manager.OnLeaveScene();
        Assert.Equal([player], Manager.EntityDict.Values);
        Assert.Equal((player, player.Uuid), (Manager.PlayerEnt, Manager.PlayerUuid));
        // The player cannot be taken away like the others: the attempt is logged as an error, and
        // ClearPlayer is the way to give it up.
        Assert.Single(LoggedErrors.During(() => Manager.RemoveEntity(player.Uuid, default, true)));
        Manager.ClearPlayer();
        Assert.Equal((null, 0), (Manager.PlayerEnt, Manager.PlayerUuid));
        Assert.Equal(EEntityState.EDestroying, player.EntityState);
    }

    [Fact]
    public void One_that_fails_does_not_hold_up_the_others()
    {
        var first = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        // Put into the dictionary by hand, past all the checks of AddEntity, and between two
        // healthy entities.
        var broken = Manager.EntityDict[2] = new Broken { Uuid = 2 };
        var last = Scene.Add<NpcEnt>(EEntityType.EntNpc, 3);
        Assert.Contains("EntErrType", Assert.Single(LoggedErrors.During(() => Manager.Update(0.1f))));
        // The failure does not switch off anybody's updates, not even those of the broken one.
        Assert.All([first, broken, last], entity => Assert.True(ZEntityHelper.GetEntityNeedUpdate(entity)));
        // It went in by hand and has to go out by hand, before the scene is disposed of.
        Manager.EntityDict.Remove(2);
    }

    /// <summary>
    /// Borrows the storage of NpcEnt instead of having one of its own.
    /// </summary>
    [ZPureComponentStorageType(typeof(NpcEnt__Storage))]
    sealed class Broken : ZEntity<Broken>
    {
        /// <summary>
        /// The name of this type is what the test looks for in the logged error.
        /// </summary>
        public override EEntityType EntType => EEntityType.EntErrType;
        /// <summary>
        /// Has to agree with OnRegAttrWatchers, which registers none.
        /// </summary>
        public override int WatchCount => 0;

        public override void Recycle() { }

        protected override void OnRegComponents() => RegComponent<Failure>();

        protected override void OnRegAttrWatchers() { }

        sealed class Failure : ZComponent, DAraz.Interface.IUpdate
        {
            /// <summary>
            /// Throws in every step, so the manager has to catch it for each entity by itself.
            /// </summary>
            public void Update(float deltaTime) => throw new TimeoutException();
        }
    }

    [Fact]
    public void Who_is_called_or_sent_away_in_a_step_holds_up_nobody()
    {
        var (caller, leaving, last) = (Scene.Add<NpcEnt>(EEntityType.EntNpc, 1), Scene.Add<NpcEnt>(EEntityType.EntNpc, 2), Scene.Add<NpcEnt>(EEntityType.EntNpc, 3));
        NpcEnt? called = null;
        // Watchers run within the second step.
        Manager.BindEntityLuaAttrWatcher(caller.Uuid, [ZAttrCreator.ToIndex(EAttrLocalType.EComboCount)], entity =>
        {
            // The watcher can also be called while the count is still 0. Without this return it
            // would act before the change that the test makes.
            if (entity.GetAttr<int>(EAttrLocalType.EComboCount) == 0)
                return;
            // Adds one entity and removes another while the manager is still in its step, which
            // must not disturb the round over the others.
            called = Scene.Add<NpcEnt>(EEntityType.EntNpc, 4);
            Manager.RemoveEntity(leaving.Uuid, default, true);
        });
        var heard = 0;
        Manager.BindEntityLuaAttrWatcher(last.Uuid, [ZAttrCreator.ToIndex(EAttrLocalType.EComboCount)], _ => heard++);
        caller.SetAttr(EAttrLocalType.EComboCount, 1);
        last.SetAttr(EAttrLocalType.EComboCount, 1);
        Assert.Empty(LoggedErrors.During(() =>
        {
            Manager.Update(0.1f);
            Manager.PostUpdate(0.1f);
            Manager.LateUpdate(0.1f);
        }));
        // One change of the attribute gives two calls of the watcher, hence 2. It shows that the
        // last entity was reached although the list changed before its turn.
        Assert.Equal((2, called, null), (heard, Manager.GetEntity(called!.Uuid), Manager.GetEntity(leaving.Uuid)));
    }

    [Fact]
    public void A_player_that_cannot_come_into_the_scene_leaves_nothing_behind()
    {
        // Made with new instead of by the creator, so the test itself takes it through OnNew,
        // OnRent, PreInit and Init, the steps that come before AddEntity.
        var player = new Clumsy();
        player.OnNew(null!);
        player.OnRent();
        // Has to be set before AddEntity, so that the manager takes the newcomer for the player.
        Manager.PlayerUuid = EntityUuid.OfEntity(EEntityType.EntChar, 1);
        Assert.True(player.PreInit(Manager.PlayerUuid, Scene.Attrs()) && player.Init());
        player.PureComponents.Get<CampComponent>().CampId = 3;
        // OnCreate and OnDestroy both throw. One exception is logged and the other reaches the
        // caller, and still the clearing up has to run to its end.
        Assert.Single(LoggedErrors.During(() => Assert.Throws<TimeoutException>(() => Manager.AddEntity(player))));
        Assert.Equal((null, 0, 0), (Manager.PlayerEnt, Manager.PlayerUuid, player.PureComponents.Get<CampComponent>().CampId));
    }

    sealed class Clumsy : PlayerEnt
    {
        public override void Recycle() => OnRecycle();

        /// <summary>
        /// Assert.Throws accepts only the exact type, so the test fails if the manager does not yet
        /// know its player when OnCreate runs.
        /// </summary>
        protected override void OnCreate() => throw (Manager.PlayerEnt == this ? new TimeoutException() : new InvalidOperationException());

        protected override void OnDestroy(EEntityDestroyType destroyType) => throw new TimeoutException();
    }

    [Fact]
    public void Requests_to_hide_a_group_are_counted()
    {
        var npc = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        Hide(EntityRenderLayerHideType.Npc, EVisibleSource.ECommon);
        Hide(EntityRenderLayerHideType.Npc, EVisibleSource.ETakePhotos);
        // Comes after both requests and is hidden all the same, so they hold for the group and not
        // just for those present.
        var newcomer = Scene.Add<NpcEnt>(EEntityType.EntNpc, 2);
        Assert.Equal((false, false), (IsDrawn(npc), IsDrawn(newcomer)));
        // Without a source this withdraws the request of ECommon. The one of ETakePhotos still
        // stands, so nobody is drawn yet.
        Manager.SetRenderVisibleByType(EntityRenderLayerHideType.Npc, true);
        Assert.False(IsDrawn(npc));
        Manager.SetRenderVisibleByType(EntityRenderLayerHideType.Npc, true, source: EVisibleSource.ETakePhotos);
        Assert.Equal((true, true), (IsDrawn(npc), IsDrawn(newcomer)));
    }

    [Fact]
    public void Friends_stay_when_strangers_are_hidden()
    {
        var player = Scene.Add<PlayerEnt>(EEntityType.EntChar, 1);
        var (friend, stranger) = (Scene.Add<CharEnt>(EEntityType.EntChar, 2), Scene.Add<CharEnt>(EEntityType.EntChar, 3));
        // Belongs to a singleton, so the friend would stay in it for later tests if it were not
        // emptied at the end.
        var friends = Orvex.ZUi.LuaDataMgr.Instance.FriendUuidSet;
        friends.Add(friend.Uuid);
        Hide(EntityRenderLayerHideType.Nearby, EVisibleSource.ETakePhotos);
        Assert.Equal((true, true, false), (IsDrawn(player), IsDrawn(friend), IsDrawn(stranger)));
        Manager.EnterTalk();
        // Talking hides friends as well, but not the player.
        Assert.Equal((true, false, false), (IsDrawn(player), IsDrawn(friend), IsDrawn(stranger)));
        Manager.ExitTalk();
        // The end of the talk takes back only its own hiding. The stranger stays hidden by the
        // request of ETakePhotos.
        Assert.Equal((true, false), (IsDrawn(friend), IsDrawn(stranger)));
        Manager.SetRenderVisibleByType(EntityRenderLayerHideType.Nearby, true, source: EVisibleSource.ETakePhotos);
        Assert.True(IsDrawn(stranger));
        friends.Clear();
    }

    static void Hide(EntityRenderLayerHideType group, EVisibleSource source) => Manager.SetRenderVisibleByType(group, false, source: source);

    /// <summary>
    /// The attribute says that the model is invisible, hence the negation.
    /// </summary>
    static bool IsDrawn(ZEntity entity) => !entity.GetAttr<bool>(EAttrModelType.EModelRenderInvisible);
}
