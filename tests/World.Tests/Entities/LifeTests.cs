/*
 * Follows single entities from the snapshot of their attributes to their removal and reuse.
 * Entities come either from Scene.Add, which puts them into the scene, or from ZEntityCreator
 * alone, which leaves them outside the manager. Removal has two steps: RemoveEntity takes an
 * entity out of play, and ClearDestroying ends it and empties its data. Other tests look at
 * refused configurations, at the components of every entity class and at the attributes that a
 * summoned entity reads from its summoner.
 */
using Data.Tests;
using Orvex;
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

/// <summary>What one entity goes through.</summary>
public sealed class LifeTests : IDisposable
{
    readonly Scene scene = new();

    public void Dispose() => scene.Dispose();

    [Fact]
    public void A_snapshot_becomes_an_entity_that_leaves_nothing_behind()
    {
        var monster = Scene.Add<MonsterEnt>(EEntityType.EntMonster, 3, 6, (EAttrType.AttrLevel, 7));
        // Only the id 3, the base id 6 and the level are handed in. The model 101 and the rank of
        // boss have to be found by way of the base id.
        Assert.Equal((EEntityState.ERunning, 6, 101, true), (monster.EntityState, monster.BaseId, monster.ModelId, monster.IsBoss));
        Assert.Equal((7, true), (monster.GetAttr<int>(EAttrType.AttrLevel), monster.PureComponents.Value.IsAlive));
        Assert.Equal([monster], Scene.Entities.BossDict.Values);
        monster.PureComponents.Get<AttrPosComponent>().Value = new(1, 2, 3);
        var heard = 0;
        monster.RegEvent(EEventLocalType.MoveComplete, new ZEventHandler(() => heard++));

        // With true as the last argument the entity skips the time of disappearing and goes
        // straight to EDestroying. Its uuid stays known until ClearDestroying.
        Scene.Entities.RemoveEntity(monster.Uuid, default, true);
        monster.FireEvent(EEventLocalType.MoveComplete);
        Assert.Equal((EEntityState.EDestroying, true), (monster.EntityState, Scene.Entities.IsEntityExist(EntityUuid.OfEntity(EEntityType.EntMonster, 3))));
        Scene.Entities.ClearDestroying();

        monster.FireEvent(EEventLocalType.MoveComplete);
        // Zero heard covers both calls of FireEvent, so the handler is cut off from the removal
        // on, not just from the destruction.
        Assert.Equal((EEntityState.EDestroyed, 0, 0), (monster.EntityState, heard, monster.GetAttr<int>(EAttrType.AttrLevel)));
        Assert.Equal(default, monster.PureComponents.Get<AttrPosComponent>().Value);
        Assert.Empty(Scene.Entities.BossDict);
    }

    /// <summary>
    /// A base id of 0, one without configuration and a type that cannot be made each end in a
    /// message of their own.
    /// </summary>
    [Theory]
    [InlineData(EEntityType.EntMonster, 0, "属性：EAttrType.AttrId为0，请检查!EntType=EntMonster, SourceType=EntitySourceServer, uuid=327744")]
    [InlineData(EEntityType.EntMonster, 9, "没有找到类型为EntMonster的实体配置")]
    [InlineData(EEntityType.EntStaticObject, 5, "invalid entityType, value=EntStaticObject")]
    public void What_nobody_has_configured_does_not_come_to_be(EEntityType type, int baseId, string error)
    {
        ZEntity? made = null;
        var errors = LoggedErrors.During(() => made = ZEntityCreator.CreateEntity(EntityUuid.OfEntity(type, 5), type, pbAttr: Scene.Attrs((EAttrType.AttrId, baseId))));
        Assert.Null(made);
        // Other errors may come before, so the last one counts, and just its beginning is
        // compared.
        Assert.StartsWith(error, errors[^1]);
    }

    [Fact]
    public void An_entity_that_was_never_created_takes_nothing_into_its_next_life()
    {
        var npc = ZEntityCreator.CreateEntity(1, EEntityType.EntNpc, pbAttr: Scene.Attrs((EAttrType.AttrId, 5), (EAttrType.AttrLevel, 7)))!;
        npc.PureComponents.Get<CampComponent>().CampId = 3;
        // Recycled without ever having been added to the manager, so Recycle alone has to empty
        // components and attributes.
        npc.Recycle();
        Assert.Equal((0, 0, null), (npc.PureComponents.Get<CampComponent>().CampId, npc.GetAttr<int>(EAttrType.AttrLevel), npc.Model));
        // The loop body runs only if something is left in the collection, and then fails the test.
        foreach (var _ in npc.EntityArchetype.EntityCollection!)
            Assert.Fail("It still stands in its collection.");
    }

    [Fact]
    public void Every_kind_has_room_for_exactly_its_watchers_and_no_component_twice()
    {
        var errors = LoggedErrors.During(() =>
        {
            // Finds the classes by reflection, so a new kind of entity is tested without a change
            // here. It needs a public constructor without parameters.
            foreach (var kind in typeof(ZEntity).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(ZEntity)) && !t.IsAbstract))
            {
                var entity = (ZEntity)Activator.CreateInstance(kind)!;
                // The first place in the list of components belongs to MoveComp in every kind.
                Assert.IsType<MoveComp>(entity.CompList[0]);
                Assert.Equal(entity.CompList.Length, entity.CompList.DistinctBy(c => c.GetType()).Count());
            }
        });
        // Nothing above looks at the number of watchers. A wrong one can fail the test only
        // through an error logged while the entity is built.
        Assert.Empty(errors);
        var player = new PlayerEnt();
        Assert.Null(player.GetComponent<BuffComp>());
        // Components can be registered only while the entity is being built. Afterwards the
        // archetype is closed and throws.
        Assert.Equal("archetype is initialized", Assert.Throws<InvalidOperationException>(player.EntityArchetype.RegComponent<HurtComp>).Message);
    }

    [Fact]
    public void Summoned_entities_have_what_their_first_summoner_has()
    {
        var summoner = Scene.Add<NpcEnt>(EEntityType.EntNpc, 1);
        var pet = Scene.Add<PetEnt>(EEntityType.EntPet, 2, 5, (EAttrType.AttrSummonerId, summoner.Uuid), (EAttrType.AttrTopSummonerId, summoner.Uuid));
        foreach (var type in new[] { EAttrType.AttrLevel, EAttrType.AttrIntelligence })
        {
            summoner.SetAttr(type, 1);
            pet.SetAttr(type, 2);
        }
        // Both attributes are 1 on the summoner and 2 on the pet. Level is the pet's own,
        // intelligence comes from the top summoner, and false as the second argument asks for the
        // pet's own value again.
        Assert.Equal((2, 1, 2), (pet.GetAttr<int>(EAttrType.AttrLevel), pet.GetAttr<int>(EAttrType.AttrIntelligence), pet.GetAttr<int>(EAttrType.AttrIntelligence, false)));
        Assert.True(Scene.Entities.TryGetSummonerSet(summoner.Uuid, out var summoned) && summoned.Contains(pet.Uuid));
        // With this type of inheriting the pet's own intelligence counts even without the extra
        // argument.
        pet.SetAttr(EAttrType.AttrInheritingType, 1);
        Assert.Equal(2, pet.GetAttr<int>(EAttrType.AttrIntelligence));
    }
}
