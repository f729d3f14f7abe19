using VeltEngine;

namespace Orvex.Streaming;

/// <summary>What many objects draw alike: a mesh with a material for each part.</summary>
/// <param name="RotateData">Negative for what stands still.</param>
public readonly record struct CommonStreamingRenderer(ushort Mesh, ushort MaterialCount, int MaterialOffset, short RotateData, ushort EncodingData) : IReadFrom
{
    public int Layer => EncodingData & 31;
    public bool IsFarview => (EncodingData & 1 << 5) != 0;
    public ShadowCasting Shadows => (ShadowCasting)(EncodingData >> 6 & 3);
    public bool ReceivesShadows => (EncodingData & 1 << 8) != 0;
    public bool IsFloating => (EncodingData & 1 << 10) != 0 && Shadows != ShadowCasting.Off;
}
