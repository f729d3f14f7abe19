using System.Buffers;
using System.Buffers.Binary;
using DAraz;
using DAraz.Pool;
using DAraz.Pool.Collections;
using Quilmet.ZNet;

namespace Quilmet.ZRpc;

/// <summary>
/// A numbered run of notifications and returns. These read their bodies in its payload, so it goes back to its pool with the
/// last of them; the general recycling after dispatch does nothing.
/// </summary>
public sealed class FrameDownMsg : Message, IRpcQueue, ISequencedMessage
{
    /// <summary>Set while the thread decodes the inner frames, whose bodies are then slices.</summary>
    [ThreadStatic]
    public static bool IsProcessing;

    public uint ServerSequence;
    public SegmentalWriterGeneric<byte>.RecyclableData Payload;
    public ZQueue<ProxyReturn>? ProxyReturns;
    public ZQueue<IStubCall>? StubCalls;
    int _refCount;

    public override uint GetHeaderSize() => 6;

    public uint GetSequence() => ServerSequence;

    public override void OnRent() => msgType = MsgType.FrameDown;

    public void AddStubCall(IStubCall call) => (StubCalls ??= ZQueue<IStubCall>.Rent(8)).Enqueue(call);

    public void AddProxyReturn(ProxyReturn ret) => (ProxyReturns ??= ZQueue<ProxyReturn>.Rent(8)).Enqueue(ret);

    public void AcquireRef() => _refCount++;

    public void ReleaseRef()
    {
        if (--_refCount == 0)
            ManualRecycle();
    }

    public override void Recycle() { }

    public void ManualRecycle()
    {
        if (_refCount != 0)
            ZDebug.LogError("[FrameDownMsg] ManualRecycle RefCount != 0, value {0}", _refCount);
        ZObjectPool<FrameDownMsg>.Shared.Recycle(this);
    }

    public override void OnRecycle()
    {
        ServerSequence = 0;
        ZQueue<ProxyReturn>.Return(ref ProxyReturns);
        ZQueue<IStubCall>.Return(ref StubCalls);
        Payload.Dispose();
        Payload = default;
        _refCount = 0;
    }

    public override void WriteHeaderExt(Span<byte> bytes) => BinaryPrimitives.WriteUInt32BigEndian(bytes, ServerSequence);

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes) => ServerSequence = BinaryPrimitives.ReadUInt32BigEndian(bytes);

    public override ReadOnlySequence<byte> GetDataSequence() => Payload.Sequence;

    public override void ReadPayload(ref SequenceReader<byte> reader, int size)
    {
        var writer = SegmentalWriter.Shared;
        reader.TryCopyTo(writer.GetSpan(size)[..size]);
        writer.Advance(size);
        Payload = writer.TakeData();
        reader.Advance(size);
    }
}
