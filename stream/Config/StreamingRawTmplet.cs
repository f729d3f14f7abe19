namespace Orvex.Streaming;

/// <summary>An object that is made from a template of its own, such as an effect.</summary>
/// <param name="RawRot">Degrees.</param>
public readonly record struct StreamingRawTmplet(
    uint Uuid, StreamingBounds Bounds, Vector3 RawPos, Vector3 RawRot, Vector3 RawScale, ushort RawResIndex, ushort FxLoadingDistance, byte Type) : IReadFrom
{
    const byte Effect = 2;
    const ushort UsualDistance = 200;

    public bool IsEffect => Type == Effect;
    public ushort LoadingDistance => IsEffect && FxLoadingDistance != 0 ? FxLoadingDistance : UsualDistance;
}
