namespace Orvex.ZGame;

/// <summary>By how much a thing that is worn sits elsewhere than usual; rotations in degrees.</summary>
[Serializable]
public record struct AdaterParam(Vector3 PositionOffset, Vector3 RotationOffset, Vector3 ScaleOffset)
{
    public static readonly AdaterParam Default = new();

    public Vector3 PositionOffset = PositionOffset, RotationOffset = RotationOffset, ScaleOffset = ScaleOffset;

    public AdaterParam() : this(default, default, Vector3.One) { }
}
