using VeltEngine;
using VexorServer.World;

namespace VexorServer.Paths;

/// <summary>Somebody's way over the ground, round whatever is in between.</summary>
sealed class Walk(Ground ground)
{
    /// <summary>Who follows somebody looks for a new way only after so many steps, and goals that move less are the same.</summary>
    const int StepsBetweenSearches = 5;

    const float SameGoal = 0.25f;

    readonly Queue<Vector3> corners = new();
    Vector3 place;
    Place goal;
    int floor = -1, steps;

    /// <summary>At the goal, or where nothing leads nearer to it.</summary>
    public bool IsThere => corners.Count == 0;

    /// <summary>Where the way leads straight to.</summary>
    public Vector3 Next => IsThere ? place : corners.Peek();

    /// <returns>Where one is after so many metres.</returns>
    public Vector3 Go(in Place from, in Place to, float metres)
    {
        if (floor < 0 || from.X != place.X || from.Z != place.Z)
        {
            floor = ground.FloorNear(from);
            place = new(from.X, from.Y, from.Z);
            if (floor < 0)
                return place;
            // Whoever was pushed aside comes back to where one can stand.
            if (ground.Grid.FloorAt(place) != floor)
                place = ground.Grid.PlaceOf(floor);
            Aim(to);
        }
        if (to.DistanceTo(goal) > SameGoal && ++steps >= StepsBetweenSearches)
            Aim(to);
        while (metres > 0 && corners.TryPeek(out var corner))
        {
            var way = new Vector3(corner.X - place.X, 0, corner.Z - place.Z);
            var isNear = way.Length <= metres;
            if (isNear)
                corners.Dequeue();
            if (!Step(isNear ? way : way.Normalized * metres))
            {
                // Ways are known to be free from the middle of a floor on.
                place = ground.Grid.PlaceOf(floor);
                corners.Clear();
                goal = default;
            }
            metres -= way.Length;
        }
        return place;
    }

    void Aim(in Place to)
    {
        (goal, steps) = (to, 0);
        corners.Clear();
        var end = ground.FloorNear(to, floor);
        if (end < 0)
            return;
        var target = new Vector3(to.X, to.Y, to.Z);
        if (ground.Grid.FloorAt(target) != end)
            target = ground.Grid.PlaceOf(end);
        if (ground.Grid.IsFree(floor, place, target, out var last) && last == end)
            corners.Enqueue(target);
        else
            foreach (var corner in ground.FindWay(floor, end).Skip(1))
                corners.Enqueue(corner);
    }

    bool Step(Vector3 way)
    {
        if (!ground.Grid.IsFree(floor, place, place + way, out var end))
            return false;
        floor = end;
        place = new(place.X + way.X, ground.Grid.HeightOf(end), place.Z + way.Z);
        return true;
    }
}
