using System.Numerics;
using System.Runtime.InteropServices;
using VeltEngine;

namespace Orvex.Hud;

/// <summary>A part of the picture on the graphics device. It is sent only when it has changed: most names stay as they are.</summary>
sealed class HudBuffer<T> : IDisposable where T : unmanaged
{
    /// <summary>The device may still read what it was given in the frames before.</summary>
    const int Copies = 3;

    readonly ComputeBuffer?[] buffers = new ComputeBuffer?[Copies];
    byte[] sent = [];
    int length, copy;

    public unsafe ComputeBuffer Send(ReadOnlySpan<T> data)
    {
        var bytes = MemoryMarshal.AsBytes(data);
        if (buffers[copy] is { } last && bytes.SequenceEqual(sent.AsSpan(0, length)))
            return last;
        copy = (copy + 1) % Copies;
        ref var buffer = ref buffers[copy];
        if (buffer == null || buffer.Count < data.Length)
        {
            buffer?.Dispose();
            buffer = new ComputeBuffer((int)BitOperations.RoundUpToPowerOf2((uint)data.Length), sizeof(T));
        }
        buffer.SetData(data);
        if (sent.Length < bytes.Length)
            sent = new byte[buffer.Count * sizeof(T)];
        bytes.CopyTo(sent);
        length = bytes.Length;
        return buffer;
    }

    public void Dispose()
    {
        foreach (var buffer in buffers)
            buffer?.Dispose();
        Array.Clear(buffers);
    }
}
