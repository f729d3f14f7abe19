using System.Runtime.InteropServices;

namespace Sonvex;

/// <summary>
/// The start of a sound file. Packets of one size follow, each with the same number of samples: so every place in a sound is
/// found by counting.
/// </summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
struct MediaHeader
{
    public const uint Mark = 'V' | 'S' << 8 | 'M' << 16 | '1' << 24;
    public const int Rate = 48000, PacketSamples = 960, LongestPacket = PacketSamples * 2 * sizeof(short);

    public uint Magic;
    public byte Channels;
    public MediaCodec Codec;
    /// <summary>Samples that come out of the decoder before the first real one.</summary>
    public ushort Delay;
    public int Samples;
    public int PacketSize;

    public readonly bool IsValid =>
        Magic == Mark && Channels is 1 or 2 && Codec <= MediaCodec.Opus && Samples >= 0 && PacketSize is > 0 and <= LongestPacket
        && (Codec == MediaCodec.Opus || PacketSize == PacketSamples * Channels * sizeof(short));
}
