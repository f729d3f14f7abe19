/*
 * Turns the JSON description of a skill into times and rhythms that can be looked up by stage, hit
 * or bullet. Load reads all skills once, Of(int) picks one, and Of(JsonElement) walks its stages
 * in order, filling the lists and the earliest begin of each later stage as it goes. Hits and
 * bullets add that begin to their own time, so their rhythms count from the start of the skill. A
 * skill without a description gives an empty logic: no stages, no hits, times of 0.
 */
using System.Globalization;
using System.Text.Json;

namespace VexorServer.Fights;

/// <summary>How long the stages of a skill last, and how often each of their hits strikes.</summary>
sealed class SkillLogic
{
    /// <summary>
    /// Hit intervals are given in frames, begin times in seconds: an interval of 15 becomes 0.5 s.
    /// </summary>
    const float FrameRate = 30;

    static readonly JsonElement skills = Load();

    /// <summary>
    /// Event counts from 1 through the whole skill and includes events that are no hits: after two
    /// events in stage 0, the first of stage 1 has number 3.
    /// </summary>
    readonly Dictionary<(int Stage, int Event), HitRhythm> hits = [];
    readonly List<float> stages = [];
    readonly List<BulletRule> bullets = [];
    /// <summary>
    /// Holds jumps back and to the same stage too, though these leave begins untouched.
    /// </summary>
    readonly HashSet<(int From, int To)> ways = [];

    /// <summary>When each stage begins at the earliest, in seconds.</summary>
    float[] begins = [];

    /// <summary>Seconds until a stage ends by itself; 0 for an unknown one.</summary>
    public float TimeOf(int stage) => Has(stage) ? stages[stage] : 0;

    public bool Has(int stage) => stage >= 0 && stage < stages.Count;

    public IReadOnlyList<BulletRule> Bullets => bullets;

    /// <summary>Seconds after which something else can follow at the earliest.</summary>
    public float LeastTime { get; private set; }

    public bool LeadsTo(int stage, int next) => ways.Contains((stage, next));

    /// <returns>null if the skill has no such bullet</returns>
    public HitRhythm? RhythmOf(int bullet) => bullets.Find(one => one.Id == bullet) is { } found ? new(1, 0, begins[found.Stage] + found.Time) : null;

    /// <summary>The numbers of the stage's hits.</summary>
    public IEnumerable<int> HitsOf(int stage) => hits.Keys.Where(hit => hit.Stage == stage).Select(hit => hit.Event);

    /// <returns>null if the stage has no such hit</returns>
    public HitRhythm? RhythmOf(int stage, int eventId) => hits.TryGetValue((stage, eventId), out var rhythm) ? rhythm : null;

    public static SkillLogic Of(int effectId) =>
        skills.ValueKind == JsonValueKind.Object && skills.TryGetProperty(effectId.ToString(CultureInfo.InvariantCulture), out var skill) ? Of(skill) : new();

    public static SkillLogic Of(JsonElement skill)
    {
        var logic = new SkillLogic();
        // Events are numbered through all stages.
        var eventId = 0;
        // Shared with the logic, so what the loop writes here is what RhythmOf reads for bullets
        // later. 0 also marks a stage that no earlier one has led to yet.
        var begins = logic.begins = new float[skill.GetArrayLength()];
        var ends = new List<float>();
        foreach (var stage in skill.EnumerateArray())
        {
            var (number, begin) = (logic.stages.Count, begins[logic.stages.Count]);
            foreach (var happening in Items(stage, "events").SelectMany(item => item.EnumerateObject()))
            {
                eventId++;
                if (happening.Name == "Hit")
                    logic.hits.Add((number, eventId), new((int)Math.Max(Number(happening.Value, "count"), 1),
                        Math.Max(Number(happening.Value, "interval"), Number(happening.Value, "damageInterval")) / FrameRate,
                        begin + Number(happening.Value, "beginTime")));
                else if (happening.Name == "FakeBullet")
                    logic.bullets.Add(new(number, (int)Number(happening.Value, "bulletId"), Number(happening.Value, "beginTime"),
                        new() { X = Number(happening.Value, "offsetX"), Y = Number(happening.Value, "offsetY"), Z = Number(happening.Value, "offsetZ") }));
            }
            // The latest timer ends the stage, whereas LeastTimeOf takes the earliest way out:
            // with timers at 1.5 and 2, TimeOf gives 2 and the least time is 1.5. Without a timer
            // it is 0.
            logic.stages.Add(Items(stage, "triggers").Select(trigger => trigger.GetProperty("on")).Where(on => on.ValueKind == JsonValueKind.Array && on[0].ValueEquals("Timer"))
                .Select(on => on[1].GetSingle()).DefaultIfEmpty().Max());
            var end = begin + LeastTimeOf(stage);
            foreach (var deeds in Items(stage, "triggers").SelectMany(Choices))
                if (deeds.FirstOrDefault(deed => deed.ValueKind == JsonValueKind.Array && deed[0].ValueEquals("SetNextStageId")) is { ValueKind: JsonValueKind.Array } next)
                {
                    var to = next[1].GetInt32();
                    logic.ways.Add((number, to));
                    // Only later stages are moved, since the begin of an earlier one has already
                    // gone into its hits. The quickest way counts: if stages 0 and 1 lead to stage
                    // 2 after 1.5 s and 1.2 s, it begins at 1.2.
                    if (to > number && to < begins.Length)
                        begins[to] = begins[to] == 0 ? end : Math.Min(begins[to], end);
                }
                else if (deeds.Any(deed => deed.ValueKind == JsonValueKind.String && deed.ValueEquals("StopStage")))
                    ends.Add(end);
        }
        // The earliest of all ends by StopStage, or 0 if no choice stops the skill.
        logic.LeastTime = ends.DefaultIfEmpty().Min();
        return logic;
    }

    /// <summary>What a trigger does if its conditions hold, and what else.</summary>
    static IEnumerable<IEnumerable<JsonElement>> Choices(JsonElement trigger) =>
        trigger.TryGetProperty("else", out var other) ? [Items(trigger, "do"), .. Choices(other)] : [Items(trigger, "do")];

    /// <summary>What does not go by time may come at once.</summary>
    static float LeastTimeOf(JsonElement stage) => Items(stage, "triggers").Select(trigger => trigger.GetProperty("on"))
        .Where(on => on.ValueKind != JsonValueKind.String || !on.ValueEquals("StageBegin"))
        .Select(on => on.ValueKind == JsonValueKind.Array && on[0].ValueEquals("Timer") ? on[1].GetSingle() : 0).DefaultIfEmpty().Min();

    static IEnumerable<JsonElement> Items(JsonElement json, string name) => json.TryGetProperty(name, out var items) ? items.EnumerateArray() : [];

    static float Number(JsonElement json, string name) => json.TryGetProperty(name, out var number) ? number.GetSingle() : 0;

    static JsonElement Load()
    {
        // The document is left undisposed because the static element reads from it for as long as
        // the server runs. Without the file the element is undefined, which Of(int) checks before
        // it looks for a skill.
        using var file = ContentFiles.Open("logic_skill_bullet");
        return file == null ? default : JsonDocument.Parse(file, new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })
            .RootElement.GetProperty("value").GetProperty("skills");
    }
}
