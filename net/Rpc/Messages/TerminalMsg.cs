using System.Buffers.Binary;

namespace Quilmet.ZRpc;

/// <summary>The server ends the session. Rare, so it has no pool.</summary>
public sealed class TerminalMsg : Message
{
    public uint error;

    public override uint GetHeaderSize() => 6;

    public override void OnRent() { }

    public override void Recycle() { }

    public override void WriteHeaderExt(Span<byte> bytes) => BinaryPrimitives.WriteUInt32BigEndian(bytes, error);

    public override void ReadHeaderExt(ReadOnlySpan<byte> bytes) => error = BinaryPrimitives.ReadUInt32BigEndian(bytes);
}
