using System.Collections.Frozen;
using System.Globalization;
using System.Text.Json;
using VexorServer.World;
using Zproto;

namespace VexorServer.Fights;

/// <summary>What the content's tables say about fights, as far as a server has to know it.</summary>
static class FightTables
{
    static readonly FrozenDictionary<int, SkillRule> skills = Skills().ToFrozenDictionary(skill => skill.Id);
    static readonly FrozenDictionary<long, BlowRule> blows = Blows().ToFrozenDictionary(blow => blow.Id);
    static readonly FrozenDictionary<int, BuffRule> buffs = Buffs().ToFrozenDictionary(buff => buff.Id);
    static readonly FrozenDictionary<int, MonsterRule> monsters = Monsters().ToFrozenDictionary(monster => monster.Id);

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
        return kind > 0 && long.TryParse($"{kind}{ownerId}{eventId:00}", NumberStyles.None, CultureInfo.InvariantCulture, out var id) ? blows.GetValueOrDefault(id) : null;
    }

    static IEnumerable<SkillRule> Skills()
    {
        var levels = SceneTables.Rows("SkillFightLevelTable").ToLookup(row => SceneTables.Number(row, "SkillId"));
        var effects = SceneTables.Rows("SkillEffectTable").ToDictionary(row => SceneTables.Number(row, "Id"));
        foreach (var row in SceneTables.Rows("SkillTable"))
        {
            var id = SceneTables.Number(row, "Id");
            // There is one level of each so far.
            if (levels[id].FirstOrDefault() is not { ValueKind: JsonValueKind.Object } level)
                continue;
            var effectId = SceneTables.Number(level, "SkillEffectId");
            var effect = effects.GetValueOrDefault(effectId);
            yield return new(id, effectId, Float(level, "PVECoolTime"), Math.Max(SceneTables.Number(row, "MaxEnergyChargeNum"), 1), Float(row, "EnergyChargeTime") / 1000,
                Float(effect, "SkillDamageDistance"), Floats(effect, "AiReleaseSkillRange") is [.., var reach] ? reach : 0, CostOf(level), SkillLogic.Of(effectId));
        }
    }

    static int CostOf(JsonElement level) =>
        level.TryGetProperty("SkillCost", out var costs) ? costs.EnumerateArray().Where(cost => cost[0].GetInt32() == (int)ESkillCostType.SkillCostRes).Sum(cost => cost[2].GetInt32()) : 0;

    static IEnumerable<BlowRule> Blows()
    {
        var reactions = SceneTables.Rows("StiffTemplateTable").ToDictionary(row => row.GetProperty("Id").GetInt64(), row => new Reaction(
            (EBehitType)SceneTables.Number(row, "BehitType"), Float(row, "HorImpactForce"), Float(row, "VerImpactForce"),
            Float(row, "StiffingTime"), Float(row, "StiffEndTime"), Float(row, "MinimumHorSpeed")));
        foreach (var row in SceneTables.Rows("DamageAttrTable"))
        {
            var id = row.GetProperty("Id").GetInt64();
            yield return new(id, First(row, "PVEFixedParameter"), First(row, "PVEStunnedDamage"), (EDamageProperty)SceneTables.Number(row, "DamageProperty"),
                Pairs(row, "AbnormalDamage"), reactions.GetValueOrDefault(id));
        }
    }

    static IEnumerable<BuffRule> Buffs()
    {
        const int byTime = 0;
        foreach (var row in SceneTables.Rows("BuffTable"))
        {
            if (row.TryGetProperty("IsClientBuff", out var isClients) && isClients.GetBoolean())
                continue;
            var id = SceneTables.Number(row, "Id");
            var seconds = 0f;
            if (row.TryGetProperty("DestroyParam", out var ends))
                foreach (var end in ends.EnumerateArray())
                    if (end[0].GetSingle() == byTime)
                        seconds = end[1].GetSingle();
            var layers = row.TryGetProperty("RepeatAddRule", out var rule) && rule.GetArrayLength() > 1 ? Math.Max(rule[1].GetInt32(), 1) : 1;
            var attributes = new List<(EAttrType, int)>();
            if (row.TryGetProperty("SpecialAttr", out var special))
                for (var i = 0; i + 1 < special.GetArrayLength(); i += 2)
                    attributes.Add(((EAttrType)special[i].GetInt32(), special[i + 1].GetInt32()));
            yield return new(id, seconds, layers, [.. attributes]);
        }
    }

    static IEnumerable<MonsterRule> Monsters()
    {
        var health = SceneTables.Rows("BasicAttrTable").ToDictionary(row => SceneTables.Number(row, "Id"), row => SceneTables.Number(row, "Basic0"));
        foreach (var row in SceneTables.Rows("MonsterTable"))
            yield return new(SceneTables.Number(row, "Id"), health.GetValueOrDefault(SceneTables.Number(row, "AttributeId"), 100), SceneTables.Number(row, "MonsterType"),
                [.. Floats(row, "SkillIds").Select(id => Skill((int)id)).OfType<SkillRule>()], Or(Float(row, "WalkSpeed"), 1.5f), Or(Float(row, "RunSpeed"), 3),
                Float(row, "MaxAlertDis"), SceneTables.Number(row, "DropPackageID"), Float(row, "BreakingContinueTime"), SceneTables.Number(row, "DefaultCamp"));

        static float Or(float value, float usual) => value > 0 ? value : usual;
    }

    static float Float(JsonElement row, string column) =>
        row.ValueKind == JsonValueKind.Object && row.TryGetProperty(column, out var value) ? value.GetSingle() : 0;

    static float[] Floats(JsonElement row, string column) =>
        row.ValueKind == JsonValueKind.Object && row.TryGetProperty(column, out var value) ? [.. value.EnumerateArray().Select(one => one.GetSingle())] : [];

    static int First(JsonElement row, string column) => Floats(row, column) is [var first, ..] ? (int)first : 0;

    static (int, int)[] Pairs(JsonElement row, string column) =>
        row.TryGetProperty(column, out var value) ? [.. value.EnumerateArray().Select(pair => (pair[0].GetInt32(), pair[1].GetInt32()))] : [];
}
