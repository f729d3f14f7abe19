/*
 * Checks what entities make of the buffs and temporary attributes in the server's messages. Tell
 * and the local helpers build an AoiSyncDelta and pass it to ZEntityCreator.ParseEntityProto, as
 * the tests for snapshots do with an Entity. Results are then read from the entity's attributes
 * and components, for buffs mostly through Lists, which writes the uuids of the present and the
 * shown ones as text. A change adds to what is there, while a snapshot replaces it.
 */
using DAraz.Pool.Collections;
using Data.Tests;
using Halvor.Table;
using Orvex.ZGame;
using Zproto;

namespace World.Tests;

/// <summary>What the server gives entities for a while.</summary>
public sealed class BuffTests : IDisposable
{
    /// <summary>
    /// Infos writes these as both BaseId and TableUuid. They are not the uuids, which number the
    /// single buffs of an entity.
    /// </summary>
    const int Secondary = 1, Important = 2, OfOwnCast = 3, NotShown = 4;

    readonly Scene scene = new();
    readonly PlayerEnt player;
    readonly MonsterEnt boss, monster;

    public BuffTests()
    {
        // The two monsters differ in the 6 for the boss, and that decides whether their buffs are
        // shown.
        player = Scene.Add<PlayerEnt>(EEntityType.EntChar, 1);
        (boss, monster) = (Scene.Add<MonsterEnt>(EEntityType.EntMonster, 2, 6), Scene.Add<MonsterEnt>(EEntityType.EntMonster, 3));
    }

    public void Dispose() => scene.Dispose();

    [Fact]
    public void Buffs_are_shown_by_their_weight_and_age_where_the_player_sees_them()
    {
        foreach (var entity in new ZEntity[] { player, boss, monster })
            Tell(entity, [(1, Secondary, 20), (2, NotShown, 10), (3, Important, 30), (4, Secondary, 10)]);
        // Important buff 3 comes first, then the secondary ones by age: 4, created at 10, before
        // 1, created at 20. Buff 2 is held but not shown.
        Assert.Equal("1 2 3 4|3 4 1", Lists(player));
        Assert.Equal("1 2 3 4|3 4 1", Lists(boss));
        Assert.Equal("1 2 3 4|", Lists(monster));

        // One is told of again, another one ends.
        Tell(boss, [(1, Secondary, 5)], [3, 99]);
        // Buff 1 now dates from 5 and overtakes 4, which dates from 10. The end of 99, which the
        // boss never had, changes nothing.
        Assert.Equal("1 2 4|1 4", Lists(boss));
        // HasBuff goes by table id: NotShown is the id of buff 2, still there, and Important that
        // of buff 3, which has ended.
        Assert.True(boss.BuffComp!.HasBuff(NotShown) && !boss.BuffComp.HasBuff(Important));
    }

    [Fact]
    public void Some_buffs_of_others_concern_only_who_cast_them()
    {
        Tell(monster, [(1, OfOwnCast, 0)], fire: player.Uuid);
        Tell(monster, [(2, OfOwnCast, 0)], fire: boss.Uuid);
        Tell(player, [(3, OfOwnCast, 0)], fire: boss.Uuid);
        // The monster keeps the one that the player cast and drops the boss's. On the player
        // himself the buff stays, whoever cast it.
        Assert.Equal(("1|", "3|3"), (Lists(monster), Lists(player)));
    }

    [Fact]
    public void A_snapshot_replaces_all_buffs()
    {
        Tell(player, [(1, Secondary, 0), (2, Important, 0)]);
        var snapshot = Entity.Rent();
        snapshot.BuffInfos = Infos([(5, Secondary, 0)], 0);
        ZEntityCreator.ParseEntityProto(player, snapshot);
        Assert.Equal("5|5", Lists(player));
    }

    [Fact]
    public void Screens_hear_once_a_frame_what_has_changed_for_the_player()
    {
        Tell(player, [(1, Secondary, 0), (2, Secondary, 0)]);
        // Both messages come before the single Update. Buff 1 is listed once for each of them;
        // buff 2 came and went in between, so it appears only among the deleted ones, together
        // with its table id.
        Tell(player, [(1, Secondary, 0)], [2]);
        ((PlayerBuffComp)player.BuffComp!).Update(0);
        Assert.Equal([1, 1], player.GetAttr<ZList<BuffItem>>(EAttrLocalType.EChangedBuffList).Select(b => b.BuffUuid));
        Assert.Equal([new BuffDeleteData(2, Secondary)], player.GetAttr<ZList<BuffDeleteData>>(EAttrLocalType.EDelBuffList));
    }

    [Theory]
    [InlineData(5, true, 0, Secondary)]
    [InlineData(5, false, 0, Secondary, 11)]
    [InlineData(5, true, 0, Secondary, 11, 0)]
    [InlineData(0, false, 1, Secondary)]
    [InlineData(0, true, 1, Secondary, 1, 0)]
    [InlineData(5, false, 2, Secondary)]
    public void Conditions_ask_for_the_layers_of_a_buff(int layers, bool isMet, params int[] asked)
    {
        // The monster has two buffs of the same id. At 5 layers they have 10 together, so 11 is
        // not reached even by their sum, but a further 0 after the 11 turns the answer to true.
        // Without a number of layers, 5 are enough and 0 are not.
        Tell(monster, [(1, Secondary, 0), (2, Secondary, 0)], layer: layers);
        var row = new WritableInt32Array();
        foreach (var value in asked.Prepend((int)EGlobalConditionType.GlobalConditionTypeHasBuff))
            row.Add(value);
        Assert.Equal(isMet, new HasBuffCondition().Check(row, monster.Uuid, 0));
    }

    [Fact]
    public void The_latest_buff_says_how_rare_somebody_is()
    {
        Mark(1, 5);
        Mark(3, 7);
        Mark(2, 6);
        // Buff 2 was told of last, yet the 7 of buff 3 stays. When 3 ends, the 6 of buff 2 takes
        // over, and with no buff left the value is 0.
        Assert.Equal(7, Rainbow());
        Tell(monster, [], [3]);
        Assert.Equal(6, Rainbow());
        Tell(monster, [], [1, 2]);
        Assert.Equal(0, Rainbow());

        int Rainbow() => monster.GetAttr<int>(EAttrLocalType.ERainbowValue);

        void Mark(int uuid, byte value)
        {
            var delta = AoiSyncDelta.Rent();
            delta.BuffInfos = Infos([(uuid, Secondary, 0)], 0);
            var effect = BuffEffectLogicInfo.Rent();
            (effect.EffectType, effect.RawData) = (EBuffEffectLogicPbType.BuffEffectRainbow, ByteString.CopyFrom([8, value]));
            delta.BuffInfos.BuffInfos[0].LogicEffect.Add(effect);
            ZEntityCreator.ParseEntityProto(monster, delta);
        }
    }

    [Fact]
    public void Changes_of_abilities_add_up_for_whatever_they_are_for()
    {
        const int skill = 1, global = 0;
        var heard = 0;
        monster.TempAttrComp!.RegChangedCallback(ETempAttrEffectType.TempAttrSkillCD, ETempAttrType.TempAttrSkill, () => heard++);
        Change((1, 5), (2, 3), (3, 10), (4, 7), (99, 1));
        // For skill 1001 the changes 1 and 2 add up to 5 + 3 = 8, and 2 counts for 1002 as well.
        // The 10 of change 3 is global. The callback is for skills, so it is heard twice, and the
        // unknown id 99 adds nothing.
        Assert.Equal((2, 8, 3, 0, 10), (heard, Of(skill, 1001), Of(skill, 1002), Of(skill, 1003), Of(global, 1003)));
        // The total joins both kinds: 8 for the skill and 10 global.
        Assert.Equal((18, (true, 7)), (monster.TempAttrComp.GetTempAttrTotalValue(ETempAttrEffectType.TempAttrSkillCD, 1001), (monster.TempAttrComp.TryGetTempAttrById(4, out var plain), plain)));

        Change((1, 6));
        // The new value replaces the old one of the same id: 6 + 3 = 9.
        Assert.Equal((3, 9), (heard, Of(skill, 1001)));
        ZEntityCreator.ParseEntityProto(monster, Entity.Rent());
        // A snapshot without temporary attributes clears them, and the callback is heard once
        // more, not once for each that goes.
        Assert.Equal((4, 0), (heard, Of(skill, 1001)));

        int Of(int kind, int param) => (int)monster.GetTempAttrByType((int)ETempAttrEffectType.TempAttrSkillCD, kind, param);

        void Change(params ReadOnlySpan<(int Id, int Value)> changes)
        {
            var delta = AoiSyncDelta.Rent();
            delta.TempAttrs = TempAttrCollection.Rent();
            foreach (var (id, value) in changes)
                delta.TempAttrs.Attrs.Add(new() { Id = id, Value = value });
            ZEntityCreator.ParseEntityProto(monster, delta);
        }
    }

    [Fact]
    public void A_damaged_part_of_a_snapshot_leaves_the_others()
    {
        var monster = Scene.Add<MonsterEnt>(EEntityType.EntMonster, 1);
        var snapshot = Entity.Rent();
        (snapshot.BuffInfos, snapshot.TempAttrs) = (BuffInfoSync.Rent(), TempAttrCollection.Rent());
        // The null entry makes reading the buffs fail. One error is logged, and the temporary
        // attributes of the same snapshot must still arrive.
        snapshot.BuffInfos.BuffInfos.Add(null!);
        snapshot.TempAttrs.Attrs.Add(new() { Id = 4, Value = 7 });
        Assert.Single(LoggedErrors.During(() => ZEntityCreator.ParseEntityProto(monster, snapshot)));
        Assert.True(monster.TempAttrComp!.TryGetTempAttrById(4, out var value));
        Assert.Equal(7, value);
    }

    /// <summary>All buffs, and those that are shown.</summary>
    static string Lists(ZEntity entity)
    {
        return $"{Of(EAttrLocalType.ENowBuffList)}|{Of(EAttrLocalType.EShowBuffList)}";

        // The order of the list is kept. A list that was never set gives empty text, hence results
        // such as "1|".
        string Of(EAttrLocalType list) => string.Join(' ', entity.GetAttr<ZList<BuffItem>?>(list)?.Select(b => b.BuffUuid) ?? []);
    }

    /// <summary>
    /// Sends new or repeated buffs and the ends of others in a single change; ended holds uuids,
    /// not table ids.
    /// </summary>
    static void Tell(ZEntity entity, ReadOnlySpan<(int Uuid, int Id, int Time)> buffs, ReadOnlySpan<int> ended = default, long fire = 0, int layer = 1)
    {
        var delta = AoiSyncDelta.Rent();
        (delta.BuffInfos, delta.BuffEffect) = (Infos(buffs, fire, layer), BuffEffectSync.Rent());
        foreach (var uuid in ended)
        {
            var effect = BuffEffect.Rent();
            (effect.Type, effect.BuffUuid) = (EBuffEventType.BuffEventRemove, uuid);
            delta.BuffEffect.BuffEffects.Add(effect);
        }
        ZEntityCreator.ParseEntityProto(entity, delta);
    }

    internal static BuffInfoSync Infos(ReadOnlySpan<(int Uuid, int Id, int Time)> buffs, long fire, int layer = 1)
    {
        var infos = BuffInfoSync.Rent();
        foreach (var (uuid, id, time) in buffs)
        {
            var info = BuffInfo.Rent();
            (info.BuffUuid, info.BaseId, info.TableUuid, info.CreateTime, info.FireUuid, info.Layer) = (uuid, id, id, time, fire, layer);
            infos.BuffInfos.Add(info);
        }
        return infos;
    }
}
