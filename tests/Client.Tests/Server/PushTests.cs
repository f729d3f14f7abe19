/*
 * Pushes a wolf three times and checks that it slides back smoothly, returns to its unmoving enemy
 * and strikes again. Each round starts where the wolf ended the last one, and Pass moves clock and
 * scene by the same tenth of a second.
 */
extern alias server;

using server::VexorServer.Fights;
using server::VexorServer.World;
using server::Zproto;

namespace Client.Tests;

public sealed class PushTests
{
    /// <summary>Its enemy stands where he stood before, so the way to him is to be found anew.</summary>
    [Fact]
    public void A_wolf_that_is_pushed_slides_and_comes_back_each_time()
    {
        const int village = 101, born = 1, wolfId = 40, lastBlow = 110501;
        const float step = 0.1f, fastest = 5;
        var clock = new SteppedClock(DateTimeOffset.UnixEpoch.AddYears(57));
        var scene = new Scene(village, born, 0, new Random(1), clock);
        var wolf = scene.Actors.OfType<Fighter>().Single(one => one.Id == wolfId);
        var enemy = new Visitor(1, wolf.Place with { X = wolf.Place.X + 1.3f }, scene, new(1));
        var blow = FightTables.Blow(EDamageSource.Skill, lastBlow, 1)! with { Damage = 1 };
        for (var round = 0; round < 3; round++)
        {
            var begin = wolf.Place;
            wolf.Suffer(enemy, blow, EDamageSource.Skill, 1105, 1, 0, 1, null);
            Assert.True(wolf.IsHeld);
            while (wolf.IsHeld)
            {
                var last = wolf.Place;
                Pass();
                // At 5 m/s a step of 0.1 s covers at most 0.5 m, so a wolf that jumped to the end
                // of its slide would fail.
                Assert.InRange(wolf.Place.DistanceTo(last) / step, 0, fastest);
            }
            Assert.InRange(wolf.Place.DistanceTo(begin), 0.5f, 1.5f);
            // Gives the wolf up to 300 steps, 30 seconds, to come back and strike.
            for (var i = 0; i < 300 && wolf.State != EActorState.ActorStateSkill; i++)
                Pass();
            Assert.Equal(EActorState.ActorStateSkill, wolf.State);
            // It comes no nearer than it has to.
            Assert.InRange(wolf.Place.DistanceTo(enemy.Place), 1.6f, 2.5f);
        }

        void Pass()
        {
            clock.SkipTo(clock.GetUtcNow().AddSeconds(step));
            scene.Step(step);
        }
    }
}
