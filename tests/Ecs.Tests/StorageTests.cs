/*
 * Checks how an entity's component storage keeps, announces, synchronizes and cleans up its
 * components. Several tests take the storage of an entity created without a world and use Get for
 * a reference into it, Read for a view and Write for a change that may notify. Those about notices
 * and archetypes need the world's container.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame;
using Orvex.ZGame.Pure;

namespace Ecs.Tests;

public sealed class StorageTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Every_component_has_a_place_of_its_own()
    {
        var storage = new PlayerEnt().PureComponents;
        storage.Get<AttrPosComponent>().Value = new(1, 2, 3);
        storage.Get<AttrTargetPosComponent>().Value = new(4, 5, 6);
        // Get returns a reference, so the assignment replaces the whole component inside the
        // storage.
        storage.Get<ThrowMoveComponent>() = new() { TargetUuid = 7, SkillId = 8 };
        Assert.Equal(new Vector3(1, 2, 3), storage.Read<AttrPosComponent>().Value.Value);
        Assert.Equal(new Vector3(4, 5, 6), storage.Read<AttrTargetPosComponent>().Value.Value);
        Assert.Equal(7, storage.Read<ThrowMoveComponent>().Value.TargetUuid);
        Assert.Equal(7, ((IPureComponentAccessor<ThrowMoveComponent>)storage).CopyValue().TargetUuid);
        Assert.Equal(default, storage.Get<LocalAttrVirtualPosComponent>().Value);
    }

    [Fact]
    public void A_component_that_the_storage_lacks_is_named()
    {
        var storage = new CharEnt().PureComponents;
        Assert.True(storage.Has<CharEntityTag>());
        Assert.False(storage.Has<PlayerEntityTag>());
        var error = Assert.Throws<InvalidOperationException>(() => storage.Write<PlayerEntityTag>().Dispose());
        Assert.Equal("Invalid type Orvex.ZGame.PlayerEntityTag: is not a component of Orvex.ZGame.CharEnt__Storage.", error.Message);
    }

    [Fact]
    public void A_component_declared_again_serves_in_place_of_the_base()
    {
        var toy = world.Create<ToyEnt>();
        var heard = 0f;
        world.Hear<AttrScaleComponent>(change => heard = change.Read().Value.Scale);
        // The notice comes when the writer is disposed, since the value is set after Write has
        // returned; hence the block ends before the checks.
        using (var writer = toy.PureComponents.Write<AttrScaleComponent>(WriteNotify.Now))
            writer.Value.Scale = 2;
        Assert.Equal(2, heard);
        Assert.Equal(2, toy.PureComponents.Get<AttrScaleComponent>().Scale);
    }

    [Fact]
    public void A_destroyed_storage_gives_back_what_its_components_own()
    {
        var storage = new PlayerEnt().PureComponents;
        // A reference into the storage, so the check after OnDestroy sees the slot itself and not
        // an earlier copy.
        ref var summons = ref storage.Get<SummonComponent>();
        summons.SummonedUuids = ZDictionary<long, bool>.Rent();
        var pulls = storage.Get<TensionDataComponent>().AddTensionData(1, 2);
        Assert.Equal(2, pulls!.BuffUuid);
        // A second entry under the same first argument is refused with null.
        Assert.Null(storage.Get<TensionDataComponent>().AddTensionData(1, 3));
        storage.OnDestroy();
        // The second call finds the rented parts already gone from the storage and must not fail
        // on that.
        storage.OnDestroy();
        Assert.Null(summons.SummonedUuids);
        Assert.Equal(0, pulls.BuffUuid);
        Assert.Equal(2, storage.Value.Version);
    }

    /// <summary>
    /// Ride, resonance and shape-shift each pass the value from host to mount when asked for alone;
    /// two flags together match none of them.
    /// </summary>
    [Theory]
    [InlineData(EAttrSyncType.ERideModel, true)]
    [InlineData(EAttrSyncType.EResonanceModel, true)]
    [InlineData(EAttrSyncType.EShapeShiftModel, true)]
    [InlineData(EAttrSyncType.ERideModel | EAttrSyncType.EResonanceModel, false)]   // one relation at a time
    [InlineData(EAttrSyncType.EPlantModel, false)]
    [InlineData(EAttrSyncType.ESelf, false)]
    public void Models_pass_on_what_their_relation_asks_for(EAttrSyncType relation, bool passed)
    {
        var (host, mount) = (new ZModelHuman(), new ZModelGeneric());
        host.PureComponents.Get<ModelAttrModelInBattleShowComponent>().Value = true;
        host.PureComponents.SyncAttr(mount, (int)relation, WriteNotify.No);
        Assert.Equal(passed, mount.PureComponents.Get<ModelAttrModelInBattleShowComponent>().Value);
        // Things have no place for it.
        host.PureComponents.SyncAttr(new ZModelSimple(), (int)relation, WriteNotify.No);
    }

    [Fact]
    public void Archetypes_are_one_object_for_kind_framework_and_container()
    {
        // The static registries and the container have to share these objects: World.Of, for one,
        // reads the entity collection from the archetype, so two copies would not know the same
        // entities.
        var archetype = ZEntityArchetypeRegistry<PlayerEnt>.Archetype;
        Assert.Same(archetype, ZPureArchetypeRegistry<PlayerEnt>.Archetype);
        Assert.Same(archetype, world.Get<IPureArchetype<PlayerEnt>>());
        Assert.Same(archetype, world.Get<ZEntityArchetype<PlayerEnt>>());
        Assert.Same(world.Get<PlayerEnt__Storage__Notifier>(), ZPureComponentStorageNotifierRegistry<PlayerEnt__Storage>.Notifier);
    }
}
