namespace VeltEngine.Camrig;

/// <summary>A point that comes after its target, with a delay for each side.</summary>
struct FollowedPoint
{
    Vector3 at, target;
    Quaternion lastTurn;

    /// <param name="turn">Whose right, up and forward have the delays.</param>
    /// <param name="deltaTime">Negative to begin at the target.</param>
    public Vector3 Update(Vector3 to, Quaternion turn, Vector3 damping, float deltaTime)
    {
        var (from, before) = (target, lastTurn);
        (target, lastTurn) = (to, turn);
        if (deltaTime < 0 || damping == Vector3.Zero)
            return at = to;
        // The sides turn while the point moves: half of the turn stands for all of it.
        turn = Quaternion.Slerp(before, turn, 0.5f);
        var back = Quaternion.Inverse(turn);
        var (behind, way) = (back * (at - from), back * (to - from));
        var moved = new Vector3(
            Damping.Follow(behind.X, 0, way.X, damping.X, deltaTime),
            Damping.Follow(behind.Y, 0, way.Y, damping.Y, deltaTime),
            Damping.Follow(behind.Z, 0, way.Z, damping.Z, deltaTime));
        return at = from + turn * moved;
    }
}
