/*
 * Sets up a scene of the server without any network, for tests of fights, and is itself the clock
 * that the scene reads. Time stands still until Pass moves it and steps the scene, so a test
 * decides what happens when. Use starts a skill of the player on the enemy, Report then claims a
 * hit under the same uuid, and Strike lets the enemy hurt somebody directly.
 */
extern alias server;

using server::VexorServer.Fights;
using server::VexorServer.World;
using server::Zproto;
using World = server::VexorServer.World;

namespace Play.Tests.Server;

/// <summary>The village as the server has it, with a player beside the wolf and a time that the test moves.</summary>
sealed class Village : TimeProvider
{
    public const int Id = 101, Blow = 1101, Charge = 1102, Bolt = 1103, Sword = 1, First = 3, Second = 4;

    const int Born = 1, Wolf = 40;

    DateTimeOffset now = new(2026, 12, 24, 12, 0, 0, TimeSpan.Zero);

    /// <param name="enemy">its number in the scene</param>
    public Village(int enemy = Wolf)
    {
        // The clock is handed over while the village is still being built. That works because
        // field initialisers run before this body, so now is already set. The fixed seed repeats
        // the same random numbers in each run.
        Scene = new World.Scene(Id, Born, 0, new Random(1), this);
        Player = new("ada", "Ada", 7, Scene) { IsInScene = true };
        Enemy = Scene.Actors.OfType<Monster>().Single(one => one.Id == enemy);
        Player.Teleport(Enemy.Place with { X = Enemy.Place.X + 1.5f });
    }

    public World.Scene Scene { get; }

    public Player Player { get; }

    public Monster Enemy { get; }

    public override DateTimeOffset GetUtcNow() => now;

    public void Pass(float seconds, float step = 0.1f)
    {
        // Half a step is the limit because floats do not add up exactly: 0.3 seconds are three
        // steps of 0.1, whatever tiny rest remains. Less than half a step passes no time. The
        // clock moves before the scene does, so the scene sees the new time.
        for (; seconds > step / 2; seconds -= step)
        {
            now += TimeSpan.FromSeconds(step);
            Scene.Step(step);
        }
    }

    /// <summary>The client keeps its character where it is.</summary>
    public void Stand() => Player.Control(new() { CurPos = Player.Place.ToPosition(), MoveVersion = Player.MoveVersion });

    public void Use(int skill, int slot, int uuid) =>
        Assert.Equal(EErrorCode.ErrSuccess, Player.Use(new() { Skillid = skill, SkillLevel = 1, SkillUuid = uuid, TargetUuid = Enemy.Uuid }, slot));

    /// <returns>whether the report hurt</returns>
    public bool Report(int skill, int uuid, int stage = 0, int hit = 1, EDamageSource source = EDamageSource.Skill, int level = 1)
    {
        var health = Enemy.Health;
        Player.ReportHits([new() { AttackUuid = Player.Uuid, TargetUuid = Enemy.Uuid, SourceType = source, SkillUuid = uuid, Id = skill, Level = level, Stage = stage, EventId = hit }]);
        return Enemy.Health < health;
    }

    public void Strike(Fighter target, Reaction reaction, int damage = 1) =>
        target.Suffer(Enemy, new(0, damage, 0, 0, [], reaction), EDamageSource.Skill, 0, 1, 0, 0, null);
}
