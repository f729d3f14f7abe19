namespace VexorServer.World;

// A way stone takes nobody anywhere who has not been there on foot.
public sealed partial class Player
{
    const float StoneReach = 10;

    /// <param name="pivot">0 for what everybody knows</param>
    internal bool Knows(int pivot) => pivot == 0 || Data.Pivot.Pivots.ContainsKey(pivot);

    internal void LookForStones()
    {
        foreach (var stone in Scene.Stones)
            if (!Knows(stone.Pivot) && Place.DistanceTo(stone.Place) < StoneReach)
                Data.Pivot.Pivots.Add(stone.Pivot, new() { Id = stone.Pivot });
    }
}
