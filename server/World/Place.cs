/*
 * A point with a direction, compared by value and converted from and to the protocol's Position.
 */
using Zproto;

namespace VexorServer.World;

/// <param name="Dir">Where it looks, in degrees.</param>
public readonly record struct Place(float X, float Y, float Z, float Dir)
{
    public static Place Of(Position position) => new(position.X, position.Y, position.Z, position.Dir);

    /// <summary>
    /// One sum tests all four: NaN and infinity carry through, and opposite infinities make NaN.
    /// </summary>
    public bool IsFinite => float.IsFinite(X + Y + Z + Dir);

    public Position ToPosition() => new() { X = X, Y = Y, Z = Z, Dir = Dir };

    public float DistanceTo(in Place other) => MathF.Sqrt((X - other.X) * (X - other.X) + (Y - other.Y) * (Y - other.Y) + (Z - other.Z) * (Z - other.Z));
}
