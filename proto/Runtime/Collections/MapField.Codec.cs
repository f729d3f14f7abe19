namespace Zproto;

partial class MapField<TKey, TValue>
{
    /// <summary>The codecs of an entry's two fields and the tag of the map itself.</summary>
    public sealed class Codec(FieldCodec<TKey> key, FieldCodec<TValue> value, uint tag)
    {
        public FieldCodec<TKey> Key => key;
        public FieldCodec<TValue> Value => value;
        public uint Tag => tag;
        public int TagSize { get; } = WireSize.UInt32(tag);
    }
}
