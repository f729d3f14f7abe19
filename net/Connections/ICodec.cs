using System.Buffers;

namespace Quilmet.ZNet;

/// <summary>Cuts a stream of bytes into messages, and writes messages into one. Used by the network thread.</summary>
public interface ICodec
{
    /// <summary>Whether <see cref="Decode"/> can do its work with the bytes that are there. Leaves the reader where it is.</summary>
    bool Decodable(ref SequenceReader<byte> reader);

    /// <summary>Reads one message and moves past its bytes. Null when there is nothing to deliver; throws on malformed input.</summary>
    IMessage? Decode(ref SequenceReader<byte> reader);

    /// <summary>Writes one whole message and flushes a writer that can be flushed.</summary>
    ZNetError Encode(IBufferWriter<byte> writer, IMessage msg);
}
