/*
 * Checks that a provoked monster gets to use a skill wherever its enemy stands on a grid round the
 * monster's home. The scene is built once, emptied of its actors and then used for each spot, with
 * a new enemy and a new monster every time. Clock and scene advance together until the monster
 * strikes or 20 seconds have passed. Spots where it never struck are gathered, so that a failure
 * shows them all.
 */
extern alias server;

using server::VexorServer.Fights;
using server::VexorServer.World;
using server::Zproto;

namespace Client.Tests;

public sealed class ChaseTests
{
    /// <summary>Between trees, behind rocks and tents: each place round the rangers' camp where one can stand.</summary>
    [Theory]
    [InlineData(40)]
    [InlineData(41)]
    [InlineData(42)]
    public void Monsters_come_near_enough_to_strike_wherever_their_enemy_stands(int id)
    {
        const int village = 101, born = 1, lastBlow = 110501;
        const float step = 0.1f, seconds = 20, range = 16;
        var clock = new SteppedClock(DateTimeOffset.UnixEpoch.AddYears(57));
        var scene = new Scene(village, born, 0, new Random(1), clock);
        var (home, ground) = scene.Actors.OfType<Fighter>().Single(one => one.Id == id) is var first ? (first.Place, first.Ground!) : default;
        // The copy lets the loop remove actors without disturbing the list it walks.
        foreach (var actor in scene.Actors.ToArray())
            scene.Remove(actor);
        var kind = SceneTables.Monsters(village).Single(one => one.Id == id).TableId;
        var blow = FightTables.Blow(EDamageSource.Skill, lastBlow, 1)! with { Damage = 1 };
        var missed = new List<Place>();
        for (var x = -range; x <= range; x += 2)
            for (var z = -range; z <= range; z += 2)
            {
                // Spots without a floor come back negative and are skipped, as nobody can stand
                // there.
                if (ground.FloorNear(home with { X = home.X + x, Z = home.Z + z }) is not (>= 0 and var floor))
                    continue;
                var at = ground.Grid.PlaceOf(floor);
                var enemy = new Visitor(1, new(at.X, at.Y, at.Z, 0), scene, new(1));
                var monster = new Monster(id, kind, home, scene, new(1));
                scene.Add(monster);
                // The blow takes one point only; it is there to give the monster an enemy.
                monster.Suffer(enemy, blow, EDamageSource.Skill, 1105, 1, 0, 1, null);
                for (var time = 0f; time < seconds && monster.State != EActorState.ActorStateSkill; time += step)
                {
                    clock.SkipTo(clock.GetUtcNow().AddSeconds(step));
                    scene.Step(step);
                }
                if (monster.State != EActorState.ActorStateSkill)
                    missed.Add(enemy.Place);
                scene.Remove(monster);
            }
        Assert.Empty(missed);
    }
}
