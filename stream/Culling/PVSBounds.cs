namespace Orvex.Streaming.Internal.Quarn.PVS;

/// <summary>A turned box.</summary>
/// <param name="Size">From the middle to the sides.</param>
public readonly record struct PVSBounds(Vector3 Position, Quaternion InverseRotation, Vector3 Size)
{
    public bool Contains(Vector3 point)
    {
        var own = InverseRotation * (Position - point);
        return MathF.Abs(own.X) <= Size.X && MathF.Abs(own.Y) <= Size.Y && MathF.Abs(own.Z) <= Size.Z;
    }
}
