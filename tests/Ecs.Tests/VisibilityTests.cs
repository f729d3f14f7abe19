/*
 * Checks when VisibleSystem hides and shows followers and vehicles. The constructor creates one
 * summoning character; Follow creates followers of it, SetCombat sets its combat state, and
 * world.Update runs the system for the given entities. Look then yields the calls recorded since
 * it was last read, so an empty result means that nothing was told. The clock stands still, which
 * makes ages and combat times exact to the millisecond.
 */
using Data.Tests;
using DAraz;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine.Container;
using Zproto;

namespace Ecs.Tests;

public sealed class VisibilityTests : IDisposable
{
    /// <summary>
    /// Goes into the global table as PetOutCombatHideTime, so the tests can stand right at the
    /// limit: 999 is too early, 1000 is enough.
    /// </summary>
    const int HideTime = 1000;

    static readonly StillClock clock = new();

    readonly World world = new(builder =>
    {
        builder.RegisterPureEntityType<Character>();
        builder.RegisterPureEntityType<Npc>();
        builder.RegisterPureEntityType<Pet>();
        builder.RegisterPureEntityType<Bullet>();
        builder.RegisterPureEntityType<Vehicle>();
        // Registered by hand, since World derives queries only for types passed to it as services.
        builder.Register(typeof(ZPureEntityQuery<PureFollowerComponent>), Lifetime.Singleton).AsInterfaces();
        builder.Register(typeof(ZPureEntityQuery<VehicleEntityTag>), Lifetime.Singleton).AsInterfaces();
        builder.RegisterEntryPoint<VisibleSystem>();
    });

    readonly Character summoner;

    /// <summary>
    /// Installed once for the class, as the server time is a singleton that its tests share.
    /// </summary>
    static VisibilityTests() => ZSingleton<ZServerTime>.Install(new ZServerTime { Clock = clock });

    sealed class StillClock : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => DateTimeOffset.UnixEpoch.AddDays(1);
    }

    public VisibilityTests()
    {
        new TableFiles().Add("GlobalTable", $$"""{ "PetOutCombatHideTime": {{HideTime}} }""");
        ZGlobalMgr<Global>.Instance.Initialize();
        summoner = world.Create(new Character());
        summoner.PureComponents.Get<LocalAttrVirtualPosComponent>().Value = new(10, 0, 0);
        summoner.PureComponents.Get<LocalAttrVirtualRotComponent>().Value = Quaternion.Identity;
    }

    public void Dispose() => world.Dispose();

    static long Now => ZServerTime.Instance.GetServerTime();

    /// <summary>
    /// ended is how many milliseconds ago combat was left; it hides no one while inCombat is true.
    /// </summary>
    void SetCombat(bool inCombat, long ended) => summoner.PureComponents.Get<CombatStateComponent>() = new() { InCombat = inCombat, ExitTime = Now - ended };

    T Follow<T>(T follower) where T : Actor<T>
    {
        follower.TopSummoner = summoner;
        follower[EAttrType.AttrOffset] = new Vector3(0, 1, 2);
        return world.Create(follower);
    }

    [Fact]
    public void Followers_hide_some_time_after_combat_and_return_to_their_place()
    {
        // idle follows like the others but is not passed to Update, and free does not follow. Both
        // must stay silent, so the lines expected below belong to pet and bullet.
        var (pet, bullet, free, idle) = (Follow(new Pet()), Follow(new Bullet()), Follow(new Bullet { IsFollow = false }), Follow(new Pet()));
        string[] Update()
        {
            world.Update(0, pet, bullet, free);
            return [.. pet.Look(), .. bullet.Look(), .. free.Look(), .. idle.Look()];
        }

        SetCombat(true, ended: 5000);
        Assert.Empty(Update());
        SetCombat(false, ended: HideTime - 1);
        Assert.Empty(Update());
        SetCombat(false, ended: HideTime);
        Assert.Equal(["visible False EOutCombat", "visible False EOutCombat"], Update());
        Assert.Empty(Update());
        // Back in combat both return at once and are placed at the summoner's (10, 0, 0) plus the
        // offset (0, 1, 2).
        SetCombat(true, ended: 5000);
        Assert.Equal(["visible True EOutCombat", "at 10 1 2", "visible True EOutCombat", "at 10 1 2"], Update());
    }

    [Fact]
    public void A_pet_that_goes_its_own_way_returns_where_it_is()
    {
        // One pet does not follow, the other is dead: both are hidden and shown again, but without
        // an "at" line.
        var pets = new[] { Follow(new Pet { IsFollow = false }), Follow(new Pet { State = EActorState.ActorStateDead }) };
        SetCombat(false, ended: HideTime);
        world.Update(0, pets);
        SetCombat(true, ended: 0);
        world.Update(0, pets);
        Assert.All(pets, pet => Assert.Equal(["visible False EOutCombat", "visible True EOutCombat"], pet.Look()));
    }

    /// <summary>
    /// A pet younger than the hide time stays visible although combat ended long enough ago, unless
    /// it is resident; at an age of 1000 it hides too.
    /// </summary>
    [Theory]
    [InlineData(HideTime - 1, false, true)]
    [InlineData(HideTime - 1, true, false)]
    [InlineData(HideTime, false, false)]
    public void A_new_pet_shows_itself_unless_it_is_always_there(long age, bool isResident, bool isVisible)
    {
        var pet = Follow(new Pet());
        pet.PureComponents.SetCreateInfo(Now - age, isResident);
        SetCombat(false, ended: HideTime);
        world.Update(0, pet);
        Assert.Equal(isVisible, pet.Look() is []);
    }

    [Fact]
    public void Followers_of_others_than_players_are_left_alone()
    {
        var pet = world.Create(new Pet { TopSummoner = world.Create(new Npc()) });
        var stray = world.Create(new Pet());
        world.Update(0, pet, stray);
        Assert.Empty(pet.Look().Concat(stray.Look()));
    }

    /// <summary>
    /// One visible passenger is enough for a visible vehicle. The second passenger is hidden from
    /// rendering but the first is not, so the vehicle is rendered in every row.
    /// </summary>
    [Theory]
    [InlineData(false, false, true, true)]
    [InlineData(true, false, true, true)]
    [InlineData(true, true, false, true)]
    public void A_vehicle_is_seen_with_its_passengers(bool firstHidden, bool secondHidden, bool isVisible, bool isRendered)
    {
        var (first, second) = (new Npc { [EAttrModelType.EModelInvisible] = firstHidden }, new Npc { [EAttrModelType.EModelInvisible] = secondHidden });
        second[EAttrModelType.EModelRenderInvisible] = true;
        var vehicle = world.Create(new Vehicle { Passengers = [first, second] });
        var empty = world.Create(new Vehicle());
        world.Update(0);
        Assert.Equal([$"visible {isVisible} ECommon", $"rendered {isRendered} ECommon"], vehicle.Look());
        Assert.Empty(empty.Look());
    }
}
