/*
 * Tests which reported hits the server lets through to a wolf's health. The constructor puts the
 * player 1.5 m beside the wolf in a scene whose clock stands still until a test moves it. A test
 * first begins a skill with Use, which gives the use its number, and then reports blows of it with
 * Strike; a report has to fit a use that was begun. Health is the only sign of whether a report
 * counted.
 */
extern alias server;

using server::VexorServer.Fights;
using server::VexorServer.World;
using server::Zproto;

namespace Client.Tests;

/// <summary>Clients say whom they strike. The server believes only what can be.</summary>
public sealed class HitReportTests
{
    const int Village = 101, Born = 1, Blows = 1101, Sword = 1, Wolf = 40;

    readonly Clock clock = new();
    readonly Player player;
    readonly Fighter wolf;

    public HitReportTests()
    {
        var scene = new Scene(Village, Born, 0, new Random(1), clock);
        player = new("ada", "Ada", 7, scene) { IsInScene = true };
        wolf = scene.Actors.OfType<Fighter>().Single(one => one is not Player && one.Id == Wolf);
        player.Teleport(wolf.Place with { X = wolf.Place.X + 1.5f });
    }

    /// <summary>
    /// The defaults form a valid blow, which the first row uses; each other row spoils one value of
    /// it.
    /// </summary>
    [Theory]
    [InlineData(true, "a blow")]
    [InlineData(false, "no skill", 0)]
    [InlineData(false, "another skill", 1, 1102)]
    [InlineData(false, "a stage that the skill has not", 1, Blows, 3)]
    [InlineData(false, "a hit that the skill has not", 1, Blows, 0, 9)]
    [InlineData(false, "out of reach", 1, Blows, 0, 1, 30f)]
    [InlineData(false, "nowhere", 1, Blows, 0, 1, float.NaN)]
    public void Only_blows_of_a_skill_within_its_reach_hurt(bool hurts, string what, int uuid = 1, int skill = Blows, int stage = 0, int hit = 1, float away = 0)
    {
        Assert.Equal(EErrorCode.ErrSuccess, Use(1));
        // The player moves away after the skill has begun, so Use still succeeds and only the
        // report can fail. NaN in a row puts the player 1000 m off.
        if (away != 0)
            player.Teleport(wolf.Place with { X = wolf.Place.X + (float.IsNaN(away) ? 1000 : away) });
        Strike(uuid, skill, stage, hit);
        Assert.True(wolf.Health < wolf.MaxHealth == hurts, what);
    }

    [Fact]
    public void Each_blow_counts_once_and_a_skill_has_its_time()
    {
        Use(1);
        Strike(1, Blows, 0, 1);
        var health = wolf.Health;
        // Stage 0 repeats the blow already counted, and stages 1 to 4 claim further ones from the
        // same use; none may take more health.
        for (var stage = 0; stage < 5; stage++)
            Strike(1, Blows, stage, 1);
        Assert.Equal(health, wolf.Health);
        clock.Now += TimeSpan.FromSeconds(10);
        Strike(1, Blows, 0, 1);
        Assert.Equal(health, wolf.Health);
    }

    /// <summary>
    /// Each row departs in one value from skill 1101, slot 1 and level 1, which the other tests
    /// use.
    /// </summary>
    [Theory]
    [InlineData(99999, Sword, 1)]
    [InlineData(Blows, 7, 1)]
    [InlineData(Blows, Sword, 0)]
    public void Unknown_skills_are_refused(int skill, int slot, int level) =>
        Assert.Equal(EErrorCode.ErrInternal, player.Use(new() { Skillid = skill, SkillLevel = level, SkillUuid = 1, CurPos = new() { X = float.NaN } }, slot));

    EErrorCode Use(int uuid) => player.Use(new() { Skillid = Blows, SkillLevel = 1, SkillUuid = uuid, TargetUuid = wolf.Uuid }, Sword);

    void Strike(int uuid, int skill, int stage, int hit) => player.ReportHits(
        [new() { AttackUuid = player.Uuid, TargetUuid = wolf.Uuid, SourceType = EDamageSource.Skill, SkillUuid = uuid, Id = skill, Level = 1, Stage = stage, EventId = hit }]);

    sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 12, 24, 12, 0, 0, TimeSpan.Zero);

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
