/*
 * Turns Opus packets into float samples, through libopus where it loads and through the managed
 * decoder elsewhere. An instance has either state or managed, chosen once in the constructor,
 * which ends in Reset. Decoding carries over from packet to packet, so those of one sound go in
 * order, with a Reset before the next sound.
 */
using System.Runtime.InteropServices;
using Concentus;

namespace Sonvex;

/// <summary>The system's own library where there is one: it is quicker, and the managed decoder makes 3 MB of garbage a second.</summary>
sealed unsafe partial class OpusDecoder
{
    const string Library = "libopus.so.0";
    static readonly bool IsNative = NativeLibrary.TryLoad(Library, out _);

    /// <summary>
    /// Pinned, since the native calls take its raw address without a fixed statement.
    /// </summary>
    readonly byte[]? state;
    readonly IOpusDecoder? managed;
    readonly int channels;

    public OpusDecoder(int channels) : this(channels, IsNative) { }

    internal OpusDecoder(int channels, bool isNative)
    {
        this.channels = channels;
        if (!isNative)
            managed = OpusCodecFactory.CreateDecoder(MediaHeader.Rate, channels);
        else
            state = GC.AllocateArray<byte>(GetSize(channels), pinned: true);
        // For libopus this is the first Init, without which the bytes are no decoder yet.
        Reset();
    }

    public void Reset()
    {
        managed?.ResetState();
        if (state != null)
            Init((byte*)Marshal.UnsafeAddrOfPinnedArrayElement(state, 0), MediaHeader.Rate, channels);
    }

    /// <summary>A damaged packet is silent.</summary>
    public void Decode(ReadOnlySpan<byte> packet, Span<float> samples)
    {
        if (managed != null)
        {
            try
            {
                managed.Decode(packet, samples, MediaHeader.PacketSamples, false);
            }
            catch (OpusException)
            {
                samples.Clear();
            }
            return;
        }
        // libopus sees only the room per channel, not the span's length, so samples must hold
        // PacketSamples times channels floats. A negative result is an error code.
        fixed (byte* at = packet)
        fixed (float* into = samples)
            if (DecodeFloat((byte*)Marshal.UnsafeAddrOfPinnedArrayElement(state!, 0), at, packet.Length, into, MediaHeader.PacketSamples, 0) < 0)
                samples.Clear();
    }

    [LibraryImport(Library, EntryPoint = "opus_decoder_get_size")]
    private static partial int GetSize(int channels);

    [LibraryImport(Library, EntryPoint = "opus_decoder_init")]
    private static partial int Init(byte* state, int rate, int channels);

    [LibraryImport(Library, EntryPoint = "opus_decode_float")]
    private static partial int DecodeFloat(byte* state, byte* packet, int length, float* samples, int room, int correctErrors);
}
