using System.Collections.Concurrent;

namespace Sonvex;

/// <summary>Room for one packet at a time. Steps and other short sounds come by the hundred, so it goes from one to the next.</summary>
sealed class PacketDecoder
{
    static readonly ConcurrentBag<PacketDecoder> idle = [];

    readonly OpusDecoder?[] opus = new OpusDecoder?[2];

    public byte[] Packet { get; } = new byte[MediaHeader.LongestPacket];

    /// <summary>Both channels in turn.</summary>
    public float[] Samples { get; } = new float[MediaHeader.PacketSamples * 2];

    public static PacketDecoder Rent() => idle.TryTake(out var decoder) ? decoder : new();

    public void Return() => idle.Add(this);

    /// <summary>It has to be reset for each new sound.</summary>
    public OpusDecoder Opus(int channels) => opus[channels - 1] ??= new(channels);
}
