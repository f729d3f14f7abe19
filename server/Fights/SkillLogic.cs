using System.Globalization;
using System.Text.Json;

namespace VexorServer.Fights;

/// <summary>How long the stages of a skill last, and how often each of their hits strikes.</summary>
sealed class SkillLogic
{
    const float FrameRate = 30;

    static readonly JsonElement skills = Load();

    readonly Dictionary<(int Stage, int Event), HitRhythm> hits = [];
    readonly List<float> stages = [];
    readonly List<BulletRule> bullets = [];

    /// <summary>Seconds until a stage ends by itself; 0 for an unknown one.</summary>
    public float TimeOf(int stage) => Has(stage) ? stages[stage] : 0;

    public bool Has(int stage) => stage >= 0 && stage < stages.Count;

    public IEnumerable<BulletRule> BulletsOf(int stage) => bullets.Where(bullet => bullet.Stage == stage);

    /// <summary>The numbers of the stage's hits.</summary>
    public IEnumerable<int> HitsOf(int stage) => hits.Keys.Where(hit => hit.Stage == stage).Select(hit => hit.Event);

    /// <returns>null if the stage has no such hit</returns>
    public HitRhythm? RhythmOf(int stage, int eventId) => hits.TryGetValue((stage, eventId), out var rhythm) ? rhythm : null;

    public static SkillLogic Of(int effectId)
    {
        var logic = new SkillLogic();
        if (skills.ValueKind != JsonValueKind.Object || !skills.TryGetProperty(effectId.ToString(CultureInfo.InvariantCulture), out var skill))
            return logic;
        // Events are numbered through all stages.
        var eventId = 0;
        foreach (var stage in skill.EnumerateArray())
        {
            foreach (var happening in Items(stage, "events").SelectMany(item => item.EnumerateObject()))
            {
                eventId++;
                if (happening.Name == "Hit")
                    logic.hits.Add((logic.stages.Count, eventId), new((int)Math.Max(Number(happening.Value, "count"), 1),
                        Math.Max(Number(happening.Value, "interval"), Number(happening.Value, "damageInterval")) / FrameRate));
                else if (happening.Name == "FakeBullet")
                    logic.bullets.Add(new(logic.stages.Count, (int)Number(happening.Value, "bulletId"), Number(happening.Value, "beginTime"),
                        new() { X = Number(happening.Value, "offsetX"), Y = Number(happening.Value, "offsetY"), Z = Number(happening.Value, "offsetZ") }));
            }
            logic.stages.Add(Items(stage, "triggers").Select(trigger => trigger.GetProperty("on")).Where(on => on.ValueKind == JsonValueKind.Array && on[0].ValueEquals("Timer"))
                .Select(on => on[1].GetSingle()).DefaultIfEmpty().Max());
        }
        return logic;
    }

    static IEnumerable<JsonElement> Items(JsonElement json, string name) => json.TryGetProperty(name, out var items) ? items.EnumerateArray() : [];

    static float Number(JsonElement json, string name) => json.TryGetProperty(name, out var number) ? number.GetSingle() : 0;

    static JsonElement Load()
    {
        using var file = ContentFiles.Open("logic_skill_bullet");
        return file == null ? default : JsonDocument.Parse(file, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })
            .RootElement.GetProperty("value").GetProperty("skills");
    }
}
