namespace Orvex.Streaming;

/// <summary>An object with levels of detail.</summary>
/// <param name="LodRange">Its levels.</param>
/// <param name="LodRelativeHeightStartIndex">The first of its factors: a level is good up to its factor times the size.</param>
public readonly record struct StreamingTmplet(
    uint Uuid, StreamingBounds Bounds, StreamingRange LodRange, int LodRelativeHeightStartIndex, float LodSize, byte CombineData) : IReadFrom
{
    public int LowQualityOffset => CombineData & 3;
    public EFloatingType FloatingType => (EFloatingType)(CombineData >> 2 & 3);
    public bool DontSupportFade => (CombineData & 16) != 0;
}
