/*
 * Turns a sound file into one block of bytes: a MediaHeader, then packets of equal size. Write
 * reads the samples at the engine's rate and picks the form: 16-bit numbers for short sounds, Opus
 * for longer ones and for all that must be packed. Both forms fill the last packet with silence,
 * while the header keeps the true count of samples per channel.
 */
using System.Runtime.InteropServices;
using Concentus;
using Concentus.Enums;
using Sonvex;

namespace VeltContent.Sounds;

/// <summary>Packs sounds for the sound engine.</summary>
static class MediaWriter
{
    /// <summary>Shorter sounds are not worth decoding.</summary>
    const int LongestPlain = 2 * MediaHeader.Rate;

    const int BitsPerChannel = 64000;

    /// <param name="packed">Streams are always packed, so that they are read in small portions.</param>
    public static byte[] Write(string file, bool packed)
    {
        var (samples, channels) = SoundFile.Read(file, MediaHeader.Rate);
        // Samples of the channels are interleaved, so this counts moments, not numbers; exactly
        // two seconds still stay plain.
        var count = samples.Length / channels;
        return packed || count > LongestPlain ? WriteOpus(samples, channels, count) : WritePlain(samples, channels, count);
    }

    static byte[] WritePlain(float[] samples, int channels, int count)
    {
        var header = new MediaHeader { Magic = MediaHeader.Mark, Channels = (byte)channels, Samples = count, PacketSize = MediaHeader.PacketSamples * channels * sizeof(short) };
        var plain = new short[Packets(count) * MediaHeader.PacketSamples * channels];
        // 0.5 becomes 16384; 1.0 would be 32768, one too many for a short, and is held at 32767.
        for (var i = 0; i < samples.Length; i++)
            plain[i] = (short)Math.Clamp(MathF.Round(samples[i] * 32768), short.MinValue, short.MaxValue);
        return Join(header, MemoryMarshal.AsBytes(plain.AsSpan()));
    }

    static byte[] WriteOpus(float[] samples, int channels, int count)
    {
        var encoder = OpusCodecFactory.CreateEncoder(MediaHeader.Rate, channels, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = BitsPerChannel * channels;
        // The header has a single PacketSize, so each packet must come out equally long; the loop
        // below throws if one does not.
        encoder.UseVBR = false;
        var header = new MediaHeader
        {
            Magic = MediaHeader.Mark, Channels = (byte)channels, Codec = MediaCodec.Opus, Delay = (ushort)encoder.Lookahead, Samples = count,
            PacketSize = BitsPerChannel * channels / 8 * MediaHeader.PacketSamples / MediaHeader.Rate,
        };
        // The encoder's delay pushes the sound back by Lookahead samples, so room for them is
        // added or the end would be lost.
        var packets = Packets(count + encoder.Lookahead);
        // What the encoder holds back comes out with the silence behind the end.
        Array.Resize(ref samples, packets * MediaHeader.PacketSamples * channels);
        var packed = new byte[packets * header.PacketSize];
        for (var i = 0; i < packets; i++)
        {
            var into = packed.AsSpan(i * header.PacketSize, header.PacketSize);
            var length = encoder.Encode(samples.AsSpan(i * MediaHeader.PacketSamples * channels, MediaHeader.PacketSamples * channels), MediaHeader.PacketSamples, into, into.Length);
            if (length != into.Length)
                throw new InvalidOperationException($"A packet has {length} bytes in place of {into.Length}.");
        }
        return Join(header, packed);
    }

    /// <summary>
    /// Rounds up: one sample takes a packet, a full packet's worth takes one, and one sample more
    /// takes two.
    /// </summary>
    static int Packets(int samples) => (samples + MediaHeader.PacketSamples - 1) / MediaHeader.PacketSamples;

    static byte[] Join(MediaHeader header, ReadOnlySpan<byte> packets) =>
        [.. MemoryMarshal.AsBytes(new ReadOnlySpan<MediaHeader>(in header)), .. packets];
}
