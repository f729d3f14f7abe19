/*
 * Turns the JSON of skills, buffs and bullets into a ZLogicDataSourceTotal. Read goes through the
 * three groups and has SourceOf build each source, stage by stage, with EventOf for its events and
 * TriggerOf for its triggers. An event holds no values itself: its parameters are pooled in one
 * dictionary that is passed down through all sources, and the event keeps their indexes. Read
 * writes that pool into EventParamDict last, when no more indexes can be added. Names that match
 * no enum value end the reading with a JsonException.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Zproto;

namespace Orvex.ZGame;

/// <summary>
/// Reads what skills, buffs and bullets do as people write it, stage by stage: { "skills": { "110101": [{ "events": [{ "Hit": { "p1": 2 } }],
/// "triggers": [{ "on": ["Timer", 0.5], "if": ["IsBtnPress", ["PressTime", ">", 1]], "do": [["SetNextStageId", 1], "StopStage"], "else": { "do": ["StopStage"] } }] }] } }.
/// </summary>
public sealed class BattleLogicConverter : JsonConverter<ZLogicDataSourceTotal>
{
    const string EventPrefix = "SkillEvent";

    /// <summary>What events have as long as nobody says otherwise.</summary>
    static readonly Dictionary<ESkillEventType, (string Name, object Value)[]> defaults_ = new()
    {
        [ESkillEventType.SkillEventHit] =
        [
            ("beginTime", 0), ("interval", 0), ("count", 1), ("damageInterval", 0), ("EScene_Rect_Type", "DamageCube"),
            ("offsetX", 0), ("offsetY", 0), ("offsetZ", 0), ("p1", 0), ("p2", 0), ("p3", 0),
        ],
        [ESkillEventType.SkillEventMotion] =
        [
            ("damageAttrId", 0), ("EMotionTargetType", nameof(EMotionTargetType.MotionTargetDefault)), ("isCollideWithTarget", false), ("posOffsetZ", 0), ("dirOffset", 0),
            ("isLoop", false), ("beginTime", 0), ("duration", 0), ("speedY", 0), ("speedZ", 0),
        ],
        [ESkillEventType.SkillEventRotation] =
        [
            ("ERotTargetType", nameof(ERotTargetType.RotTargetDefault)), ("isLoop", false), ("beginTime", 0), ("duration", 0), ("angularVelocity", 0), ("maxAngularVelocity", 0),
        ],
    };

    /// <summary>
    /// The position in this array is the number stored as CompareType, so the order is part of the
    /// data: "&gt;" gives 3. The empty entry keeps 0 for conditions that compare nothing.
    /// </summary>
    static readonly string[] comparisons_ = ["", "==", "!=", ">", ">=", "<", "<="];

    public override ZLogicDataSourceTotal Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
    {
        var json = JsonElement.ParseValue(ref reader);
        var total = new ZLogicDataSourceTotal();
        // Runs from parameter to index, so that a parameter already met is found again. The key's
        // equality decides which ones share an index.
        var values = new Dictionary<StageEventParamData, int>();
        // The digit goes in front of the source's id to form the start of its damage ids: skill
        // 110101 gives "1110101". Groups that are left out are skipped, and an id written twice in
        // a group makes Add throw.
        foreach (var (name, kind, sources) in new[] { ("skills", 1, total.SkillDict), ("buffs", 2, total.BuffDict), ("bullets", 3, total.BulletDict) })
            if (json.TryGetProperty(name, out var group))
                foreach (var source in group.EnumerateObject())
                    sources!.Add(long.Parse(source.Name, CultureInfo.InvariantCulture), SourceOf(source, $"{kind}{source.Name}", values));
        foreach (var (value, index) in values)
            total.EventParamDict!.Add(index, value);
        return total;
    }

    public override void Write(Utf8JsonWriter writer, ZLogicDataSourceTotal value, JsonSerializerOptions options) => throw new NotSupportedException();

    /// <param name="damage">under which the tables have what its blows do, without their own numbers</param>
    static ZLogicDataSource SourceOf(JsonProperty source, string damage, Dictionary<StageEventParamData, int> values)
    {
        // Buffs and bullets put their id into SkillId too. It has to fit an int, although the
        // dictionary's key is a long.
        var data = new ZLogicDataSource { SkillId = int.Parse(source.Name, CultureInfo.InvariantCulture), StageEventList = [], StageLogicList = [] };
        foreach (var stage in source.Value.EnumerateArray())
        {
            // Taken before the stage is added, so the first stage is 0 and its events carry the
            // same number as its StageId.
            var index = data.StageLogicList!.Count;
            // Event ids start at 1 and run on through the stages of a source: after two events in
            // stage 0, the first event of stage 1 is 3. Only the first property of each object is
            // read as an event.
            foreach (var happening in Items(stage, "events"))
                data.StageEventList!.Add(EventOf(happening.EnumerateObject().First(), index, data.StageEventList.Count + 1, damage, values));
            data.StageLogicList.Add(new()
            {
                StageId = index,
                StageType = stage.TryGetProperty("type", out var type) ? (int)Parse<Zproto.EStageType>(type.GetString()!, "") : 0,
                StageTriggerList = [.. Items(stage, "triggers").Select(TriggerOf)],
            });
        }
        return data;
    }

    static StageEventInfo EventOf(JsonProperty happening, int stage, int id, string damage, Dictionary<StageEventParamData, int> values)
    {
        // The longest enum name that the written name begins with wins, so a suffix is allowed:
        // "Hit2" is still a SkillEventHit. Without the ordering, a shorter name could take the
        // events of a longer one that starts alike.
        var type = Enum.GetValues<ESkillEventType>().Where(type => (EventPrefix + happening.Name).StartsWith(type.ToString(), StringComparison.Ordinal))
            .OrderByDescending(type => type.ToString().Length).FirstOrDefault();
        if (type == default)
            throw new JsonException($"there is no event {happening.Name}");
        // Filled from weakest to strongest: ids, defaults, the damage id, then what the JSON says.
        // A later entry of the same name replaces the earlier one, so written values override even
        // the ids.
        var own = new Dictionary<string, string> { ["ESkillEventType"] = Text((int)type), ["stageIndex"] = Text(stage), ["eventId"] = Text(id) };
        foreach (var (name, value) in defaults_.GetValueOrDefault(type) ?? [])
            own[name] = Text(value);
        // Two digits at least for the event id: event 3 of skill 110101 gets "111010103".
        if (type == ESkillEventType.SkillEventHit)
            own["damageAttrId"] = $"{damage}{id:00}";
        // Numbers keep the digits they are written with, and booleans become "True" or "False",
        // just as Text writes the defaults.
        foreach (var value in happening.Value.EnumerateObject())
            own[value.Name] = value.Value.ToString();
        var info = new StageEventInfo { Name = happening.Name, ParamIndexList = [] };
        foreach (var (name, value) in own)
        {
            var data = new StageEventParamData { ParamName = name, ParamValue = value };
            // The count is read before the entry is added, so indexes start at 1 and have no gaps.
            // Parameters that many events share, such as a beginTime of 0, are stored once.
            if (!values.TryGetValue(data, out var index))
                values.Add(data, index = values.Count + 1);
            info.ParamIndexList.Add(index);
        }
        return info;
    }

    /// <summary>
    /// The index comes from Select and is the trigger's place within its stage, from 0.
    /// </summary>
    static StageTrigger TriggerOf(JsonElement json, int index)
    {
        var (name, parameters) = Call(json.GetProperty("on"));
        var trigger = new StageTrigger { TriggerIdx = index, TriggerType = (int)Parse<EStageTrigger>(name, "EStageTrigger_"), TriggerParameter = [.. parameters.Select(NumberOf)], ConditionGroupList = [] };
        // Nested "else" objects become a flat list: the trigger itself is group 0, its "else" is
        // group 1, the "else" of that is group 2. Any of them may have its own "if".
        for (var group = json; ; group = group.GetProperty("else"))
        {
            trigger.ConditionGroupList!.Add(new()
            {
                GroupIdx = trigger.ConditionGroupList.Count,
                ServerGroupIdx = trigger.ConditionGroupList.Count,
                Conditions = [.. Items(group, "if").Select(ConditionOf)],
                BehaveGroups = [.. Items(group, "do").Select(BehaveOf)],
            });
            if (!group.TryGetProperty("else", out _))
                return trigger;
        }
    }

    static Condition ConditionOf(JsonElement json)
    {
        var (name, parameters) = Call(json);
        // The first string among the parameters is taken as the comparison, with the compared
        // value right after it. ["PressTime", ">", 1] has no parameters of its own, CompareType 3
        // and Value 1. For this reason states cannot be given by name in conditions, as they can
        // in triggers and behaves.
        var at = Array.FindIndex(parameters, parameter => parameter.ValueKind == JsonValueKind.String);
        var own = at < 0 ? parameters : parameters[..at];
        return new()
        {
            ConditionType = (int)Parse<EConditionType>(name, "Condition_"),
            ConditionParams = [.. own.Select(NumberOf)],
            CompareType = at < 0 ? 0 : Array.IndexOf(comparisons_, parameters[at].GetString()),
            Value = at < 0 ? 0 : parameters[at + 1].GetSingle(),
        };
    }

    static Behave BehaveOf(JsonElement json)
    {
        var (name, parameters) = Call(json);
        return new() { BehaveType = (int)Parse<EStageBehaveType>(name, "EStageBehaveType_"), BehaveParams = [.. parameters.Select(NumberOf)] };
    }

    /// <summary>A name, or an array of a name and its parameters.</summary>
    static (string Name, JsonElement[] Parameters) Call(JsonElement json) =>
        json.ValueKind == JsonValueKind.String ? (json.GetString()!, []) : (json[0].GetString()!, [.. json.EnumerateArray().Skip(1)]);

    /// <summary>States that skills set have names.</summary>
    static double NumberOf(JsonElement json) => json.ValueKind != JsonValueKind.String ? json.GetDouble()
        : Enum.TryParse<ESkillShowState>(json.GetString(), out var show) ? (int)show : (int)Parse<ESkillLogicState>(json.GetString()!, "");

    /// <summary>
    /// A missing list counts as empty, so "events", "triggers", "if" and "do" can each be left out.
    /// </summary>
    static IEnumerable<JsonElement> Items(JsonElement json, string name) => json.TryGetProperty(name, out var items) ? items.EnumerateArray() : [];

    /// <summary>
    /// The prefix lets the JSON use short names: "Timer" is looked up as "EStageTrigger_Timer".
    /// Case matters.
    /// </summary>
    static T Parse<T>(string name, string prefix) where T : struct, Enum =>
        Enum.TryParse<T>(prefix + name, out var value) ? value : throw new JsonException($"{typeof(T).Name} has no {name}");

    /// <summary>
    /// The invariant culture keeps the decimal point the same on every machine.
    /// </summary>
    static string Text(object value) => Convert.ToString(value, CultureInfo.InvariantCulture)!;
}
