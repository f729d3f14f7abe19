namespace VexorServer.World;

// A way stone takes nobody anywhere who has not been there on foot.
public sealed partial class Player
{
    const float StoneReach = 30;

    /// <param name="pivot">0 for what everybody knows</param>
    internal bool Knows(int pivot) => pivot == 0 || Data.Pivot.Pivots.ContainsKey(pivot);

    /// <summary>Where he gets up who falls here: beside a way stone that he knows, or where players come in if that is nearer.</summary>
    Place Refuge
    {
        get
        {
            var nearest = Scene.Born;
            foreach (var stone in Scene.Stones)
                if (Knows(stone.Pivot) && stone.Place.DistanceTo(Place) < nearest.DistanceTo(Place))
                    nearest = stone.Place;
            return nearest;
        }
    }

    internal void LookForStones()
    {
        foreach (var stone in Scene.Stones)
            if (!Knows(stone.Pivot) && Place.DistanceTo(stone.Place) < StoneReach)
                Data.Pivot.Pivots.Add(stone.Pivot, new() { Id = stone.Pivot });
    }
}
