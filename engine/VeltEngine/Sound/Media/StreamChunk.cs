using System.Runtime.InteropServices;

namespace Sonvex;

/// <summary>A part of a streamed file and the transfer that fetches it.</summary>
sealed unsafe class StreamChunk
{
    public const int Size = 16 * 1024;

    readonly AsyncIOTransferInfo* transfer;
    GCHandle self;
    volatile State state;
    bool isClosed;

    enum State { Empty, Reading, Ready, Failed }

    public StreamChunk()
    {
        // One block: the transfer and its bytes behind it. Others write there while the collector may move objects.
        transfer = (AsyncIOTransferInfo*)NativeMemory.AllocZeroed((nuint)(sizeof(AsyncIOTransferInfo) + Size));
        self = GCHandle.Alloc(this);
    }

    /// <summary>The number of the part in its file; -1 for none.</summary>
    public int Index { get; private set; } = -1;

    public bool IsReady => state == State.Ready;
    public bool IsReading => state == State.Reading;
    public bool IsFailed => state == State.Failed;
    public ReadOnlySpan<byte> Bytes => new(transfer + 1, Size);

    public static StreamChunk Of(nint callback) => (StreamChunk)GCHandle.FromIntPtr(callback).Target!;

    public void Begin(nint stream, int index, int count)
    {
        Index = index;
        state = State.Reading;
        *transfer = new()
        {
            uFilePosition = (ulong)index * Size, uRequestedSize = (uint)count, uBufferSize = Size,
            pBuffer = (nint)(transfer + 1), pCallback = GCHandle.ToIntPtr(self),
        };
        if (!SoundIo.Begin(stream, transfer))
            End(false);
    }

    public void End(bool success)
    {
        lock (this)
        {
            state = success ? State.Ready : State.Failed;
            if (isClosed)
                Free();
        }
    }

    /// <summary>The memory is freed when no transfer writes to it any more.</summary>
    public void Close(nint stream)
    {
        if (IsReading)
            SoundIo.Cancel(stream, transfer);
        lock (this)
        {
            isClosed = true;
            if (!IsReading)
                Free();
        }
    }

    void Free()
    {
        self.Free();
        NativeMemory.Free(transfer);
    }
}
