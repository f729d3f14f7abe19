/*
 * Holds GPU elements described by a count and a stride, and implements IDisposable, so the owner
 * must dispose it when done.
 */
#pragma warning disable
using VeltEngine.Entities;
namespace VeltEngine;

public sealed class ComputeBuffer : IDisposable
{
    public ComputeBuffer(int count, int stride, BufferKind kind = BufferKind.Structured) { }
    public int Count => throw null!;
    public int Stride => throw null!;
    /// <summary>
    /// The unmanaged constraint keeps managed references out of the raw data.
    /// </summary>
    public void SetData<T>(ReadOnlySpan<T> d, int start = 0) where T : unmanaged => throw null!;
    public void GetData<T>(Span<T> d) where T : unmanaged => throw null!;
    public void SetCounter(uint v) => throw null!;
    public void Dispose() => throw null!;
}
