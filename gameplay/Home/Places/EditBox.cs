namespace Orvex.ZGame.Home;

/// <summary>A room for furniture.</summary>
/// <param name="foot">the middle of its floor</param>
/// <param name="size">width, depth and height</param>
readonly struct EditBox(Vector3 foot, Vector3 size)
{
    public bool Holds(Vector3 pos) => IsOver(pos) && pos.Y >= foot.Y && pos.Y <= foot.Y + size.Z;

    /// <summary>At whatever height.</summary>
    public bool IsOver(Vector3 pos) => MathF.Abs(pos.X - foot.X) <= size.X / 2 && MathF.Abs(pos.Z - foot.Z) <= size.Y / 2;

    /// <summary>The shortest and the longest way, along each side, on which something ends in the box.</summary>
    /// <param name="half">of its width and depth; negative if any part of it counts, not only all</param>
    public (Vector3 Low, Vector3 High) WaysInto(Vector3 pos, Vector2 half)
    {
        var (middle, room) = (foot - pos, new Vector3(size.X / 2 - half.X, 0, size.Y / 2 - half.Y));
        return (middle - room, middle + room);
    }
}
