/*
 * Copies a buffer or one mip of a texture into a mapped device buffer and hands it to a callback
 * once a fence shows that the copy is complete. Begin starts the copy and sets the fence; Finish
 * is then called until it returns true, by which time the callback has run. After that the object
 * can be begun again, and it keeps its buffer if that is large enough.
 */
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>A copy of device memory on its way to the processor. Its data is there only while its callback runs.</summary>
public sealed unsafe class ReadbackRequest
{
    uint buffer;
    nint fence, mapped;
    int capacity, length;

    public bool Done { get; private set; }
    public bool HasError { get; private set; }

    internal Action<ReadbackRequest>? Callback { get; private set; }

    /// <summary>
    /// Empty before the data has arrived, after the callback and on error. Bytes at the end that do
    /// not fill a whole T are dropped.
    /// </summary>
    public ReadOnlySpan<T> GetData<T>() where T : unmanaged =>
        Callback != null && Done && !HasError ? MemoryMarshal.Cast<byte, T>(new ReadOnlySpan<byte>((void*)mapped, length)) : default;

    internal void Begin(ComputeBuffer source, Action<ReadbackRequest> callback)
    {
        if (Begin(source.Count * source.Stride, callback))
            GraphicsDevice.Gl.CopyNamedBufferSubData(source.Handle, buffer, 0, 0, (nuint)length);
        SetFence();
    }

    internal void Begin(Texture source, int mip, Action<ReadbackRequest> callback)
    {
        // A side halves with each mip but stays at least 1: 300 x 5 at mip 3 is 37 x 1.
        var (width, height) = (Math.Max(source.Width >> mip, 1), Math.Max(source.Height >> mip, 1));
        var format = source.Format == GraphicsFormat.None ? GlFormat.Depth32 : GlFormat.Of(source.Format);
        if (Begin(format.BytesOf(width, height) * source.Slices, callback))
        {
            var gl = GraphicsDevice.Gl;
            // While a pack buffer is bound, the null passed below is an offset into it and not a
            // pointer. Unbinding lets later reads go to ordinary memory again.
            gl.BindBuffer(BufferTargetARB.PixelPackBuffer, buffer);
            gl.GetTextureImage(source.Handle, mip, (PixelFormat)format.Layout, (PixelType)format.Type, (uint)length, null);
            gl.BindBuffer(BufferTargetARB.PixelPackBuffer, 0);
        }
        SetFence();
    }

    /// <summary>Tells the caller when the data has arrived. False while it has not.</summary>
    internal bool Finish(bool wait)
    {
        // Without a device no fence was set, so the callback comes at once, with HasError true.
        if (fence != 0)
        {
            var gl = GraphicsDevice.Gl;
            GLEnum state;
            // With wait, this asks again after each second until the fence is reached; without it
            // the timeout is 0 and a single look is taken.
            do
                state = gl.ClientWaitSync(fence, SyncObjectMask.Bit, wait ? 1_000_000_000ul : 0);
            while (wait && state == GLEnum.TimeoutExpired);
            if (state == GLEnum.TimeoutExpired)
                return false;
            gl.DeleteSync(fence);
            fence = 0;
            HasError |= state == GLEnum.WaitFailed;
        }
        // Set before the callback, because GetData gives nothing until Done is true.
        Done = true;
        // An exception must not leave this method: Readback would keep the request at the head of
        // its queue and call back again.
        try
        {
            Callback!(this);
        }
        catch (Exception e)
        {
            EngineConsole.LogException(e);
        }
        Callback = null;
        return true;
    }

    /// <summary>False when there is no device to read from.</summary>
    bool Begin(int bytes, Action<ReadbackRequest> callback)
    {
        (Callback, Done, HasError, length) = (callback, false, !GraphicsDevice.HasGl, bytes);
        if (HasError)
            return false;
        if (bytes <= capacity)
            return true;
        // The buffer stays mapped while the device writes to it, and coherent access makes the
        // writes readable once the fence is reached, with no new mapping for each request.
        const MapBufferAccessMask access = MapBufferAccessMask.ReadBit | MapBufferAccessMask.PersistentBit | MapBufferAccessMask.CoherentBit;
        var gl = GraphicsDevice.Gl;
        if (buffer != 0)
            gl.DeleteBuffer(buffer);
        gl.CreateBuffers(1, out buffer);
        gl.NamedBufferStorage(buffer, (nuint)bytes, null, (BufferStorageMask)access);
        mapped = (nint)gl.MapNamedBufferRange(buffer, 0, (nuint)bytes, access);
        capacity = bytes;
        return true;
    }

    void SetFence()
    {
        // Has to come after the copy commands, since the fence covers only what was issued before
        // it.
        if (!HasError)
            fence = GraphicsDevice.Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
    }
}
