namespace Orvex.ZGame.Home;

/// <summary>A room for furniture.</summary>
/// <param name="foot">the middle of its floor</param>
/// <param name="size">width, depth and height</param>
readonly struct EditBox(Vector3 foot, Vector3 size)
{
    public bool Holds(Vector3 pos) => IsOver(pos) && pos.Y >= foot.Y && pos.Y <= foot.Y + size.Z;

    /// <summary>At whatever height.</summary>
    public bool IsOver(Vector3 pos) => MathF.Abs(pos.X - foot.X) <= size.X / 2 && MathF.Abs(pos.Z - foot.Z) <= size.Y / 2;

    /// <summary>The nearest place for something whose half width and depth these are.</summary>
    public Vector3 Into(Vector3 pos, Vector2 half)
    {
        return new(Fit(pos.X, foot.X, size.X / 2 - half.X), pos.Y, Fit(pos.Z, foot.Z, size.Y / 2 - half.Y));

        static float Fit(float at, float middle, float room) => room > 0 ? Math.Clamp(at, middle - room, middle + room) : middle;
    }

    /// <inheritdoc cref="Into"/>
    public Vector3 OutOf(Vector3 pos, Vector2 half)
    {
        var (x, z) = (pos.X - foot.X, pos.Z - foot.Z);
        var (wayX, wayZ) = (size.X / 2 + half.X - MathF.Abs(x), size.Y / 2 + half.Y - MathF.Abs(z));
        if (wayX <= 0 || wayZ <= 0)
            return pos;
        return wayX < wayZ ? pos with { X = pos.X + MathF.CopySign(wayX, x) } : pos with { Z = pos.Z + MathF.CopySign(wayZ, z) };
    }
}
