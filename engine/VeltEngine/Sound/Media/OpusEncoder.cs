/*
 * Packs mono float samples into Opus packets tuned for speech, through libopus where it loads and
 * through the managed encoder elsewhere. The constructor sets up either state or managed, and
 * Encode goes by which one is there. The encoder remembers earlier samples, so one instance serves
 * one run of speech, in order.
 */
using System.Runtime.InteropServices;
using Concentus;
using Concentus.Enums;

namespace Sonvex;

/// <summary>Packs speech, with the system's own library where there is one.</summary>
sealed unsafe partial class OpusEncoder
{
    const string Library = "libopus.so.0";
    /// <summary>
    /// Tells libopus what OPUS_APPLICATION_VOIP tells the managed encoder.
    /// </summary>
    const int Speech = 2048;
    static readonly bool IsNative = NativeLibrary.TryLoad(Library, out _);

    readonly byte[]? state;
    readonly IOpusEncoder? managed;

    public OpusEncoder()
    {
        if (!IsNative)
            managed = OpusCodecFactory.CreateEncoder(MediaHeader.Rate, 1, OpusApplication.OPUS_APPLICATION_VOIP);
        else
        {
            state = GC.AllocateArray<byte>(GetSize(1), pinned: true);
            Init((byte*)Marshal.UnsafeAddrOfPinnedArrayElement(state, 0), MediaHeader.Rate, 1, Speech);
        }
    }

    /// <returns>The packet's length; 0 when there is none.</returns>
    public int Encode(ReadOnlySpan<float> samples, Span<byte> packet)
    {
        if (managed != null)
            return managed.Encode(samples, samples.Length, packet, packet.Length);
        // With one channel the span's length is also the count per channel that libopus expects.
        // Its error codes are negative, and Math.Max turns them into 0, no packet.
        fixed (float* from = samples)
        fixed (byte* into = packet)
            return Math.Max(0, EncodeFloat((byte*)Marshal.UnsafeAddrOfPinnedArrayElement(state!, 0), from, samples.Length, into, packet.Length));
    }

    [LibraryImport(Library, EntryPoint = "opus_encoder_get_size")]
    private static partial int GetSize(int channels);

    [LibraryImport(Library, EntryPoint = "opus_encoder_init")]
    private static partial int Init(byte* state, int rate, int channels, int application);

    [LibraryImport(Library, EntryPoint = "opus_encode_float")]
    private static partial int EncodeFloat(byte* state, float* samples, int count, byte* packet, int room);
}
