namespace VeltEngine.Walking;

partial class WalkGrid
{
    /// <summary>Whether one can walk straight from a floor to a place, and on which floor one arrives.</summary>
    public bool IsFree(int from, Vector3 to, out int end) => IsFree(from, PlaceOf(from), to, out end);

    /// <param name="start">a place in the cell of the first floor</param>
    /// <param name="isClosed">floors that may not be entered, if any</param>
    public bool IsFree(int from, Vector3 start, Vector3 to, out int end, Predicate<int>? isClosed = null)
    {
        end = from;
        var (z, x) = Math.DivRem(CellOf(from), columns);
        int toX = (int)MathF.Floor(to.X / CellSize), toZ = (int)MathF.Floor(to.Z / CellSize);
        float wayX = to.X - start.X, wayZ = to.Z - start.Z;
        int stepX = Math.Sign(wayX), stepZ = Math.Sign(wayZ);
        float perX = stepX == 0 ? float.PositiveInfinity : CellSize / MathF.Abs(wayX), perZ = stepZ == 0 ? float.PositiveInfinity : CellSize / MathF.Abs(wayZ);
        // Shares of the way at which the next column and the next row begin.
        float nextX = stepX == 0 ? float.PositiveInfinity : ((x + Math.Max(stepX, 0)) * CellSize - start.X) / wayX;
        float nextZ = stepZ == 0 ? float.PositiveInfinity : ((z + Math.Max(stepZ, 0)) * CellSize - start.Z) / wayZ;
        // Counted for themselves: at a border the shares are not exact enough to end in the right cell.
        var (leftX, leftZ) = (Math.Abs((long)toX - x), Math.Abs((long)toZ - z));
        while (leftX + leftZ > 0)
        {
            var isAcross = leftX > 0 && (leftZ == 0 || nextX < nextZ);
            if ((end = Step(end, isAcross ? stepX > 0 ? 0 : 2 : stepZ > 0 ? 1 : 3)) < 0 || isClosed?.Invoke(end) == true)
                return false;
            if (isAcross)
                (nextX, leftX) = (nextX + perX, leftX - 1);
            else
                (nextZ, leftZ) = (nextZ + perZ, leftZ - 1);
        }
        return true;
    }
}
