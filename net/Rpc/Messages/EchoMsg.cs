using DAraz.Pool;

namespace Quilmet.ZRpc;

/// <summary>Comes back from the server as it is.</summary>
public sealed class EchoMsg : Message
{
    public override void OnRent() => msgType = MsgType.Echo;

    public override void Recycle() => ZObjectPool<EchoMsg>.Shared.Recycle(this);

    public override void WriteHeaderExt(Span<byte> bytes) { }

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes) { }
}
