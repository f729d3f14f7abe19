/*
 * Owns a block of device memory for Count elements of Stride bytes, and for Append buffers a
 * second one for the counter. Without a device a byte array takes its place, so SetData and
 * GetData still work while the handles stay 0. SetData, GetData and TakeCounter test their range
 * with Check before they touch memory.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>Memory on the graphics device that shaders read and write. Append buffers count their elements beside the data.</summary>
public sealed unsafe class ComputeBuffer : IDisposable
{
    /// <summary>
    /// Constant buffers are rounded up to a multiple of this: 3 elements of 12 bytes are 36, and
    /// (36 + 15) / 16 * 16 = 48. Check still allows only the 36.
    /// </summary>
    const int RowBytes = 16;

    readonly byte[]? memory;   // null device only
    uint handle, counter;

    public ComputeBuffer(int count, int stride, BufferKind kind = BufferKind.Structured)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(count, 1);
        ArgumentOutOfRangeException.ThrowIfLessThan(stride, 1);
        (Count, Stride, Kind) = (count, stride, kind);
        if (!GraphicsDevice.HasGl)
        {
            memory = new byte[count * stride];
            return;
        }
        // Blocks of uniforms end with a whole row.
        handle = Make(kind == BufferKind.Constant ? (count * stride + RowBytes - 1) / RowBytes * RowBytes : count * stride);
        if (kind == BufferKind.Append)
            counter = Make(sizeof(uint));
    }

    public int Count { get; }
    public int Stride { get; }
    internal BufferKind Kind { get; }
    internal uint Handle => handle;
    internal uint CounterHandle => counter;

    /// <summary>
    /// The start counts elements of Stride bytes, not of T: with a stride of 16, start 2 writes
    /// from byte 32.
    /// </summary>
    public void SetData<T>(ReadOnlySpan<T> d, int start = 0) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(d);
        Check(start * Stride, bytes.Length);
        if (memory != null)
            bytes.CopyTo(memory.AsSpan(start * Stride));
        else
            DeviceMemory.Write(handle, start * Stride, bytes);
    }

    /// <summary>Waits for the device; per frame use a read-back request.</summary>
    public void GetData<T>(Span<T> d) where T : unmanaged
    {
        var bytes = MemoryMarshal.AsBytes(d);
        Check(0, bytes.Length);
        if (memory != null)
            memory.AsSpan(0, bytes.Length).CopyTo(bytes);
        else
            fixed (byte* data = bytes)
                GraphicsDevice.Gl.GetNamedBufferSubData(handle, 0, (nuint)bytes.Length, data);
    }

    public void SetCounter(uint v)
    {
        if (counter != 0)
            GraphicsDevice.Gl.NamedBufferSubData(counter, 0, sizeof(uint), &v);
    }

    /// <summary>
    /// Copies the count of an append buffer into this one on the device, so the processor need not
    /// read it. Does nothing if the other buffer has no counter.
    /// </summary>
    internal void TakeCounter(ComputeBuffer append, int byteOffset)
    {
        Check(byteOffset, sizeof(uint));
        if (append.counter != 0)
            GraphicsDevice.Gl.CopyNamedBufferSubData(append.counter, handle, 0, byteOffset, sizeof(uint));
    }

    public void Dispose()
    {
        if (handle != 0)
            GraphicsDevice.Gl.DeleteBuffer(handle);
        if (counter != 0)
            GraphicsDevice.Gl.DeleteBuffer(counter);
        // With the handles at 0, a second Dispose does nothing.
        handle = counter = 0;
    }

    void Check(int offset, int length)
    {
        if (offset < 0 || offset + length > Count * Stride)
            throw new ArgumentException($"{length} bytes from {offset} do not fit a buffer of {Count * Stride}.");
    }

    static uint Make(int bytes)
    {
        GraphicsDevice.Gl.CreateBuffers(1, out uint buffer);
        // Storage made this way has a fixed size, and DynamicStorageBit is what lets
        // NamedBufferSubData write to it later.
        GraphicsDevice.Gl.NamedBufferStorage(buffer, (nuint)bytes, null, BufferStorageMask.DynamicStorageBit);
        var zero = 0u;
        // New storage has undefined content. A format of one byte zeroes it whatever its size, so
        // counters start at 0.
        GraphicsDevice.Gl.ClearNamedBufferData(buffer, SizedInternalFormat.R8ui, PixelFormat.RedInteger, PixelType.UnsignedByte, &zero);
        return buffer;
    }
}
