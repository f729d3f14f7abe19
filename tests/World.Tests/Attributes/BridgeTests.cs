/*
 * Sends records through ParseAttrProto and checks what arrives in the components of an entity. The
 * constructor makes the character the host of its attributes; a test then creates it in the world,
 * applies records with one of the Apply helpers, and reads the result through Skill, Held or the
 * getters. Without a second argument a collection changes what is there; with true it is a full
 * set that replaces it. Changes reach listeners at EndFrame, not while records are parsed.
 */
using Data.Tests;
using Orvex.ZGame;
using Orvex.ZGame.Pure;
using Zproto;
using Entities = Ecs.Tests.World;

namespace World.Tests.Attributes;

/// <summary>The server's records on their way into components.</summary>
public class BridgeTests : IDisposable
{
    readonly Entities world = new(null,
        typeof(AttrPosConverter), typeof(AttrDirConverter), typeof(AttrSkillLevelFilter), typeof(AttrSkillIdFilter), typeof(AttSkillResetService),
        typeof(AttrOriginEnergyConverter), typeof(AttrDynamicInteractionIdFilter), typeof(AttrCanHitObjConverter),
        typeof(AttrComponentConverterManager), typeof(IntAttrParser), typeof(FloatAttrParser), typeof(Vector3AttrParser), typeof(ZAttrCollectionFilter));

    readonly CharEnt character = new();

    public BridgeTests() => character.Attrs.SetHost(character);

    public void Dispose() => world.Dispose();

    [Fact]
    public void What_an_entity_is_made_with_is_no_change_and_later_records_are_told_once_a_frame()
    {
        var levels = new List<int>();
        world.Hear<ServerSkillComponent>(change => levels.Add(change.Aspect.Entity.PureComponents.Get<ServerSkillComponent>().SkillLevel));

        // Applied before the entity joins the world, so these values belong to its making. They
        // must be in the components after the first frame, yet no listener hears of them.
        Apply((EAttrType.AttrSkillLevel, [3]), (EAttrType.AttrPos, Records.Place(1, 2, 3)));
        Entities.Of(character).Add(character);
        Entities.Of(character).Publish(new AfterCreateLegacyComponentEvent { Entity = character });
        world.EndFrame();
        Assert.Equal((3, new Vector3(1, 2, 3)), (Skill.SkillLevel, character.GetAttrPos()));
        Assert.Empty(levels);

        world.Update(0.1f, character);
        // Level 4 is overwritten by 5 in the same frame. The listener reads the component when it
        // is told, so it notes a single 5 and no 4.
        Apply((EAttrType.AttrSkillLevel, [4]), (EAttrType.AttrSkillId, [7]), (EAttrType.AttrSkillLevel, [5]));
        Assert.Empty(levels);
        world.EndFrame();
        Assert.Equal([5], levels);
        Assert.Equal(7, Skill.SkillId);
    }

    [Fact]
    public void A_record_that_cannot_be_read_costs_only_itself_and_one_without_a_component_is_dropped()
    {
        world.Create(character);
        // Place puts four bytes after 0x0D and here there is one, so the position fails with an
        // error. The energy has no component to go to and is dropped without one. The skill level
        // behind both still arrives.
        var error = Assert.Single(LoggedErrors.During(() => Apply((EAttrType.AttrPos, [0x0D, 1]), (EAttrType.AttrOriginEnergy, [9]), (EAttrType.AttrSkillLevel, [2]))));
        Assert.Contains(nameof(EAttrType.AttrPos), error);
        Assert.Equal(2, Skill.SkillLevel);
        Assert.False(character.TryGetAttr<int>(EAttrType.AttrOriginEnergy, out _));
    }

    [Fact]
    public void Three_attributes_make_one_direction()
    {
        world.Create(character);
        // In hundredths of a degree.
        Apply((EAttrType.AttrDirZ, [100]), (EAttrType.AttrDir, [50]), (EAttrType.AttrDirX, [25]));
        // Each value is divided by 100, and the order of arrival does not matter: AttrDirX gives x
        // = 0.25, AttrDir y = 0.5 and AttrDirZ z = 1.
        Assert.Equal(new(0.25f, 0.5f, 1), character.GetAttrDirVector());
    }

    [Fact]
    public void A_full_set_replaces_all_that_was_there()
    {
        world.Create(character);
        Apply((EAttrType.AttrSkillLevel, [2]), (EAttrType.AttrPos, Records.Place(1, 2, 3)), (EAttrType.AttrLevel, [8]));
        // The set names the skill id alone, so level, position and AttrLevel fall back to their
        // defaults.
        character.ParseAttrProto(Records.Of((EAttrType.AttrSkillId, [1])), true);
        Assert.Equal((1, 0, default, 0), (Skill.SkillId, Skill.SkillLevel, character.GetAttrPos(), character.GetAttr<int>(EAttrType.AttrLevel)));
    }

    [Fact]
    public void Maps_come_as_changes()
    {
        world.Create(character);
        // Entries are applied in order, so the second one for key 1 wins and it ends as false.
        Apply(false, (1, true), (2, true), (1, false));
        Assert.Equal([(1, false), (2, true)], Held());
        Apply(false, (1, null));
        // Key 5 is not held, so taking it away logs an error, but the entry for key 3 behind it is
        // still applied.
        Assert.Single(LoggedErrors.During(() => Apply(false, (5, null), (3, true))));
        Assert.Equal([(2, true), (3, true)], Held());
        // The clear comes before the entries: 2 and 3 go and 4 stays.
        Apply(true, (4, true));
        Assert.Equal([(4, true)], Held());
        // A full set of nothing empties the map as well.
        character.ParseAttrProto(null, true);
        Assert.Empty(Held());
    }

    [Fact]
    public void Things_are_targets_as_long_as_they_can_be_hit()
    {
        var thing = new SceneObjectEnt();
        thing.Attrs.SetHost(thing);
        world.Create(thing);
        List<int> targets = [];
        // The second 1 must not add the thing twice, and 0 takes it out. The counts are those of a
        // shared instance, so they expect no other target in it.
        foreach (var value in (ReadOnlySpan<byte>)[1, 1, 0])
        {
            thing.ParseAttrProto(Records.Of((EAttrType.AttrCanHitObj, [value])));
            targets.Add(ZEntityMgr.Instance.CanHitSceneObjDict.Count);
        }
        Assert.Equal([1, 1, 0], targets);
    }

    ServerSkillComponent Skill => character.PureComponents.Get<ServerSkillComponent>();

    (int, bool)[] Held() => [.. character.PureComponents.Get<AttrDynamicInteractionIdComponent>().GetOrCreateDict().Select(entry => (entry.Key, entry.Value)).Order()];

    void Apply(params ReadOnlySpan<(EAttrType Type, byte[] Data)> records) => character.ParseAttrProto(Records.Of(records));

    /// <summary>Without a value an entry goes.</summary>
    void Apply(bool isClear, params ReadOnlySpan<(int Key, bool? Value)> entries)
    {
        var map = MapAttr.Rent();
        (map.Id, map.IsClear) = ((int)EAttrType.AttrDynamicInteractionId, isClear);
        foreach (var (key, value) in entries)
        {
            // Key and value are one byte each, so keys have to stay below 128 to be read as whole
            // numbers. A null value sets IsRemove, and the byte sent with it is 0.
            var entry = MapAttrValue.Rent();
            (entry.Key, entry.Value, entry.IsRemove) = (ByteString.CopyFrom([(byte)key]), ByteString.CopyFrom([(byte)(value == true ? 1 : 0)]), value == null);
            map.Attrs.Add(entry);
        }
        var records = AttrCollection.Rent();
        records.MapAttrs.Add(map);
        character.ParseAttrProto(records);
    }
}
