/*
 * Keeps an actor strolling: whenever Go returns true, a new goal is drawn from a square round its
 * home.
 */
using Zproto;

namespace VexorServer.World;

/// <summary>Goes from one place near its home to the next.</summary>
abstract class Wanderer : Actor
{
    readonly Place home;
    readonly float range;
    readonly Random random;
    Place goal;

    protected Wanderer(Place home, EMoveType gait, float speed, float range, Random random)
    {
        (this.home, this.range, this.random) = (home, range, random);
        Place = Target = goal = home;
        (MoveType, Speed) = (gait, speed);
    }

    protected override void Move(float seconds)
    {
        // With a range of 10, X and Z each shift by -10 up to just under 10, from home and not
        // from the last goal.
        if (Go(goal, Speed, MoveType, seconds))
            goal = home with { X = home.X + range * (random.NextSingle() * 2 - 1), Z = home.Z + range * (random.NextSingle() * 2 - 1) };
    }
}
