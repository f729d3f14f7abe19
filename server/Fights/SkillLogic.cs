using System.Globalization;
using System.Text.Json;

namespace VexorServer.Fights;

/// <summary>How long the stages of a skill last, and how often each of their hits strikes.</summary>
sealed class SkillLogic
{
    const float FrameRate = 30;

    static readonly JsonElement data = Load();

    readonly Dictionary<(int Stage, int Event), HitRhythm> hits = [];
    readonly Dictionary<int, float> stages = [];

    /// <summary>Seconds until a stage ends by itself; 0 for an unknown one.</summary>
    public float TimeOf(int stage) => stages.GetValueOrDefault(stage);

    public bool Has(int stage) => stages.ContainsKey(stage);

    public HitRhythm RhythmOf(int stage, int eventId) => hits.GetValueOrDefault((stage, eventId), HitRhythm.Once);

    public static SkillLogic Of(int effectId)
    {
        var logic = new SkillLogic();
        if (data.ValueKind != JsonValueKind.Object || !data.TryGetProperty("SkillDict", out var skills) || !skills.TryGetProperty(effectId.ToString(CultureInfo.InvariantCulture), out var skill))
            return logic;
        foreach (var info in skill.GetProperty("StageEventList").EnumerateArray())
        {
            var values = ValuesOf(info);
            if (!values.TryGetValue("stageIndex", out var index) || !int.TryParse(index, CultureInfo.InvariantCulture, out var stage))
                continue;
            logic.stages[stage] = MathF.Max(logic.stages.GetValueOrDefault(stage), info.TryGetProperty("StageMaxTime", out var time) ? time.GetSingle() : 0);
            if (values.ContainsKey("damageAttrId"))
                logic.hits[(stage, (int)Number("eventId"))] = new((int)MathF.Max(Number("count"), 1), MathF.Max(Number("interval"), Number("damageInterval")) / FrameRate);

            float Number(string key) => values.TryGetValue(key, out var text) && float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : 0;
        }
        return logic;
    }

    static Dictionary<string, string?> ValuesOf(JsonElement info)
    {
        var values = new Dictionary<string, string?>();
        if (info.TryGetProperty("ParamIndexList", out var indexes) && data.TryGetProperty("EventParamDict", out var all))
            foreach (var index in indexes.EnumerateArray())
                if (all.TryGetProperty(index.GetInt32().ToString(CultureInfo.InvariantCulture), out var value))
                    values[value.GetProperty("ParamName").GetString()!] = value.GetProperty("ParamValue").GetString();
        return values;
    }

    static JsonElement Load()
    {
        using var file = typeof(SkillLogic).Assembly.GetManifestResourceStream("logic_skill_bullet");
        return file == null ? default : JsonDocument.Parse(file, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true }).RootElement;
    }
}
