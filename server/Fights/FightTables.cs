/*
 * Reads the content's tables into four frozen dictionaries when the class is first used, and
 * answers from memory after that. A lookup gives null for an id it does not know, so callers pass
 * over what has no rule. A blow is found by a key put together from its source, its owner and its
 * event. Monsters hold their skills as finished rules, so the skills have to be read before them.
 */
using System.Collections.Frozen;
using System.Globalization;
using Zproto;

namespace VexorServer.Fights;

/// <summary>What the content's tables say about fights, as far as a server has to know it.</summary>
static class FightTables
{
    static readonly FrozenDictionary<int, SkillRule> skills = Skills().ToFrozenDictionary();
    static readonly FrozenDictionary<long, BlowRule> blows = Blows().ToFrozenDictionary();
    static readonly FrozenDictionary<int, BuffRule> buffs = Buffs().ToFrozenDictionary();
    /// <summary>
    /// Has to stay below the skills: static fields are filled from top to bottom, and Monsters()
    /// calls Skill, which would meet a null dictionary.
    /// </summary>
    static readonly FrozenDictionary<int, MonsterRule> monsters = Monsters().ToFrozenDictionary();

    /// <summary>Null for a skill that nobody has written.</summary>
    public static SkillRule? Skill(int id) => skills.GetValueOrDefault(id);

    public static BuffRule? Buff(int id) => buffs.GetValueOrDefault(id);

    public static MonsterRule? Monster(int id) => monsters.GetValueOrDefault(id);

    /// <summary>What one hit of a skill, a bullet or a buff does; null if it does nothing.</summary>
    public static BlowRule? Blow(EDamageSource source, int ownerId, int eventId)
    {
        var kind = source switch
        {
            EDamageSource.Skill => 1,
            EDamageSource.Buff => 2,
            EDamageSource.Bullet or EDamageSource.FakeBullet => 3,
            _ => 0,
        };
        // Owner 1101 of a skill with event 3 joins "1", "1101" and "03" to the key 1110103. Two
        // digits keep owner and event apart as long as events stay below 100. A negative owner or
        // a key too long for a long does not parse, and gives null instead of throwing.
        return kind > 0 && long.TryParse($"{kind}{ownerId}{eventId:00}", NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? blows.GetValueOrDefault(id) : null;
    }

    static Dictionary<int, SkillRule> Skills()
    {
        // Each has one level.
        var levels = ContentTables.Read("SkillFightLevelTable", row => (Skill: row["SkillId"].Int, Effect: row["SkillEffectId"].Int, Pause: row["PVECoolTime"].Float, Cost: CostOf(row["SkillCost"])))
            .ToLookup(level => level.Skill);
        var effects = ContentTables.Read("SkillEffectTable", row => row["Id"].Int, row => (Range: row["SkillDamageDistance"].Float, Reach: row["AiReleaseSkillRange"].Floats.LastOrDefault()));
        return ContentTables.Read("SkillTable", row => row["Id"].Int, row =>
        {
            var id = row["Id"].Int;
            if (!levels.Contains(id))
                return null;
            var level = levels[id].First();
            // Without an effect row, range and reach are both 0.
            var effect = effects.GetValueOrDefault(level.Effect);
            // A store of 0 is raised to 1, because Spend refuses once the running recoveries reach
            // the store, and with 0 it would refuse every use. The charge time goes from
            // milliseconds to seconds.
            return new SkillRule(id, level.Effect, level.Pause, Math.Max(row["MaxEnergyChargeNum"].Int, 1), row["EnergyChargeTime"].Float / 1000,
                effect.Range, effect.Reach, level.Cost, SkillLogic.Of(level.Effect));
        });
    }

    /// <summary>
    /// Adds up the third number of those costs whose first is SkillCostRes; other kinds are left
    /// out, and no costs give 0.
    /// </summary>
    static int CostOf(TableRow costs) => costs.Items.Where(cost => cost[0].Int == (int)ESkillCostType.SkillCostRes).Sum(cost => cost[2].Int);

    static Dictionary<long, BlowRule> Blows()
    {
        var reactions = ContentTables.Read("StiffTemplateTable", row => row["Id"].Long, row => new Reaction(
            (EBehitType)row["BehitType"].Int, row["HorImpactForce"].Float, row["VerImpactForce"].Float,
            row["StiffingTime"].Float, row["StiffEndTime"].Float, row["MinimumHorSpeed"].Float));
        // The casts cut off fractions, so 12.9 becomes 12. A blow and its reaction belong together
        // by having the same id.
        return ContentTables.Read("DamageAttrTable", row => row["Id"].Long, row => new BlowRule(
            row["Id"].Long, (int)row["PVEFixedParameter"][0].Float, (int)row["PVEStunnedDamage"][0].Float, (EDamageProperty)row["DamageProperty"].Int,
            row["AbnormalDamage"].Pairs, reactions.GetValueOrDefault(row["Id"].Long)));
    }

    static Dictionary<int, BuffRule> Buffs()
    {
        const int byTime = 0;
        // A client buff gets no rule, so AddBuff ignores it. The attributes stand in one flat
        // list, id before value: 5, 10, 7 gives the single pair (5, 10), and the odd 7 is dropped.
        return ContentTables.Read("BuffTable", row => row["Id"].Int, row => row["IsClientBuff"].Bool ? null : new BuffRule(
            row["Id"].Int,
            row["DestroyParam"].Items.LastOrDefault(end => end[0].Float == byTime)[1].Float,
            Math.Max(row["RepeatAddRule"][1].Int, 1),
            [.. row["SpecialAttr"].Ints.Chunk(2).Where(pair => pair.Length == 2).Select(pair => ((EAttrType)pair[0], pair[1]))]));
    }

    static Dictionary<int, MonsterRule> Monsters()
    {
        var health = ContentTables.Read("BasicAttrTable", row => row["Id"].Int, row => row["Basic0"].Int);
        // Skills without a rule drop out of the list. Health is 100 only where the attribute row
        // is missing; a row that says 0 stays 0.
        return ContentTables.Read("MonsterTable", row => row["Id"].Int, row => new MonsterRule(
            row["Id"].Int, health.GetValueOrDefault(row["AttributeId"].Int, 100), row["MonsterType"].Int,
            [.. row["SkillIds"].Ints.Select(Skill).OfType<SkillRule>()], Or(row["WalkSpeed"].Float, 1.5f), Or(row["RunSpeed"].Float, 3),
            row["MaxAlertDis"].Float, row["DropPackageID"].Int, row["BreakingContinueTime"].Float, row["DefaultCamp"].Int));

        // Zero or less counts as not given, as nobody could walk at that speed.
        static float Or(float value, float usual) => value > 0 ? value : usual;
    }
}
