/*
 * Tests when entities are shown or hidden, and what follows for hate and for the ground. The
 * constructor builds a scene with VisibleSystem, names a player and places a summoner. The tests
 * add entities through the static Scene, change what visibility depends on, and read
 * EModelInvisible or a value that follows from it. Follow makes pets and bullets with a leader,
 * and SetCombat sets how long ago the summoner's combat ended.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using VeltEngine.Container;
using Zproto;

namespace World.Tests;

public sealed class VisibilityTests : IDisposable
{
    /// <summary>
    /// HideTime is a time after combat at which followers are expected to be gone; at half of it
    /// they are still there. Stray and Follower are base ids: pets hide with either, a bullet with
    /// Follower but not with Stray.
    /// </summary>
    const int HideTime = 1000, Stray = 5, Follower = 6;

    readonly Scene scene = new(builder =>
    {
        builder.Register(typeof(ZPureEntityQuery<PureFollowerComponent>), Lifetime.Singleton).AsInterfaces();
        builder.Register(typeof(ZPureEntityQuery<VehicleEntityTag>), Lifetime.Singleton).AsInterfaces();
        builder.RegisterEntryPoint<VisibleSystem>();
    });

    readonly CharEnt summoner;
    int lastId = 10;

    public VisibilityTests()
    {
        Scene.Entities.PlayerUuid = Scene.Add<PlayerEnt>(EEntityType.EntChar, 9).Uuid;
        summoner = Scene.Add<CharEnt>(EEntityType.EntChar, 1);
        summoner.SetLocalAttrVirtualPos(new(10, 0, 0));
        summoner.SetLocalAttrVirtualRot(Quaternion.Identity);
    }

    public void Dispose() => scene.Dispose();

    static long Now => ZServerTime.Instance.GetServerTime();

    /// <summary>
    /// Get returns a reference, so this replaces the whole component. With ended at 500, ExitTime
    /// lies 500 before the server's present time.
    /// </summary>
    void SetCombat(bool inCombat, long ended) => summoner.PureComponents.Get<CombatStateComponent>() = new() { InCombat = inCombat, ExitTime = Now - ended };

    /// <summary>A pet that is no longer new, or a bullet.</summary>
    T Follow<T>(EEntityType type, int baseId, ZEntity? leader = null) where T : ZEntity
    {
        var follower = Scene.Add<T>(type, ++lastId, baseId, (EAttrType.AttrTopSummonerId, (leader ?? summoner).Uuid));
        follower.SetAttr(EAttrType.AttrOffset, new Vector3(0, 1, 2));
        // Creation at time 0 is long past, so age does not keep the pet visible. The test of new
        // pets overwrites this after calling Follow.
        follower.PureComponents.SetCreateInfo(0, false);
        follower.StateMachine.SetCurrent(EActorState.ActorStateDefault);
        return follower;
    }

    static bool IsSeen(ZEntity entity) => !entity.GetAttr<bool>(EAttrModelType.EModelInvisible);

    [Fact]
    public void Followers_hide_some_time_after_combat_and_return_to_their_place()
    {
        var pet = Follow<PetEnt>(EEntityType.EntPet, Follower);
        var free = Follow<PetEnt>(EEntityType.EntPet, Stray);
        var bullet = Follow<BulletEnt>(EEntityType.EntBullet, Follower);
        var shot = Follow<BulletEnt>(EEntityType.EntBullet, Stray);
        var ofNpc = Follow<PetEnt>(EEntityType.EntPet, Follower, Scene.Add<NpcEnt>(EEntityType.EntNpc, 1));

        Assert.Equal("True True True True True", Update(true, 5000));
        Assert.Equal("True True True True True", Update(false, HideTime / 2));
        // Both pets of the summoner and the bullet with base id Follower go. The Stray bullet
        // stays, and so does the NPC's pet, which has another leader.
        Assert.Equal("False False False True True", Update(false, HideTime));
        // Talk is a source of its own: the combat that follows brings the others back, but not
        // this pet.
        ZEntityHelper.SetModelVisible(pet, false, EVisibleSource.ETalk);
        Assert.Equal("False True True True True", Update(true, 5000));
        // The summoner stands at (10, 0, 0) unturned and the offset is (0, 1, 2), which gives (10,
        // 1, 2). The pet with base id Stray is not moved and keeps the default place.
        Assert.Equal((new(10, 1, 2), default, new(10, 1, 2)), (pet.GetLocalAttrVirtualPos(), free.GetLocalAttrVirtualPos(), bullet.GetLocalAttrVirtualPos()));

        string Update(bool inCombat, long ended)
        {
            SetCombat(inCombat, ended);
            scene.Update(0, pet, free, bullet, shot, ofNpc);
            return string.Join(' ', new ZEntity[] { pet, free, bullet, shot, ofNpc }.Select(IsSeen));
        }
    }

    [Fact]
    public void A_monster_that_is_hidden_does_not_hate_the_player()
    {
        var monster = Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1, 5, (EAttrType.AttrCombatState, 1));
        var hated = RepeatedField<HateInfo>.Rent();
        hated.Add(new() { Uuid = Scene.Entities.PlayerUuid });
        monster.SetAttr(EAttrType.AttrHateList, hated);
        foreach (var isSeen in new[] { true, false, true })
        {
            ZEntityHelper.SetModelVisible(monster, isSeen, EVisibleSource.ETalk);
            // The hate list stays the same through the loop, so what changes EAttrHatePlayer is
            // the visibility. PostUpdate has to run before it is read, and the last round shows
            // that the hate comes back.
            monster.PostUpdate(0);
            Assert.Equal(isSeen, monster.GetAttr<bool>(EAttrLocalType.EAttrHatePlayer));
        }
    }

    [Theory]
    [InlineData(HideTime / 2, false, true)]
    [InlineData(HideTime / 2, true, false)]
    [InlineData(HideTime, false, false)]
    public void A_new_pet_shows_itself_unless_it_is_always_there(long age, bool isResident, bool isVisible)
    {
        var pet = Follow<PetEnt>(EEntityType.EntPet, Stray);
        pet.PureComponents.SetCreateInfo(Now - age, isResident);
        // Combat has been over for HideTime, which would hide an old pet, so a visible one owes it
        // to its age: 500 shows it, 1000 does not, and a resident one is hidden even at 500.
        SetCombat(false, ended: HideTime);
        scene.Update(0, pet);
        Assert.Equal(isVisible, IsSeen(pet));
    }

    /// <summary>What the player has put somewhere changes the ground that it covers.</summary>
    [Fact]
    public void A_toy_that_is_off_is_no_ground()
    {
        var toy = Scene.Add<ToyEnt>(EEntityType.EntToy, 3, 5, (EAttrType.AttrTopSummonerId, Scene.Entities.PlayerUuid));
        Assert.Equal((7, 0, false), (Ground(1.9f), Ground(2.1f), toy.GetAttr<bool>(EAttrModelType.EModelInvisible)));
        // EVisible takes the ground away although the model is still not marked invisible, so the
        // two are checked apart. EAll brings the ground back.
        ZEntityHelper.SetToyVisible(toy, EToySwitch.EVisible);
        Assert.Equal((0, false), (Ground(0), toy.GetAttr<bool>(EAttrModelType.EModelInvisible)));
        ZEntityHelper.SetToyVisible(toy, EToySwitch.EAll);
        Assert.Equal(7, Ground(0));
        Scene.Entities.RemoveEntity(toy.Uuid, default, true);
        Assert.Equal(0, Ground(0));

        static int Ground(float x) => PixelMapUtil.GetTerrainAttrMapBitIndex(new(x, 0, 0), out var kind, 0, 0) ? kind : 0;
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, true)]
    [InlineData(true, true, false)]
    public void A_vehicle_is_seen_with_its_passengers(bool firstHidden, bool secondHidden, bool isVisible)
    {
        var vehicle = Scene.Add<VehicleEnt>(EEntityType.EntVehicle, 1);
        // One visible passenger is enough to keep the vehicle visible; both must be hidden to hide
        // it.
        foreach (var (id, hidden) in new[] { (1, firstHidden), (2, secondHidden) })
        {
            var passenger = Scene.Add<NpcEnt>(EEntityType.EntNpc, id);
            passenger.SetAttr(EAttrModelType.EModelInvisible, hidden);
            vehicle.GetComponent<VehicleComp>()!.PassengerList.Add(new() { Uuid = passenger.Uuid });
        }
        scene.Update(0);
        Assert.Equal(isVisible, IsSeen(vehicle));
    }
}
