/*
 * Moves lists between RepeatedField and the wire in two forms: packed, with one tag and one length
 * for the whole run, or with a tag before each element. The codec chooses the form for writing and
 * measuring, while reading goes by the tag that came.
 */
namespace Zproto;

/// <summary>Encoding, decoding and copying of lists.</summary>
public static class RepeatedFieldExtend
{
    /// <summary>Appends one packed run, or the elements that follow each other under the tag that was read last.</summary>
    public static void AddEntriesFrom<T>(this RepeatedField<T> list, ref ParseContext input, FieldCodec<T> codec)
    {
        var tag = input.LastTag;
        // Texts and messages have wire type 2 as well, but each is an element of its own, so only
        // primitives are taken as a run.
        if ((tag & 7) == 2 && typeof(T).IsPrimitive)
        {
            var outer = input.Enter();
            // Grows once for the whole run: 12 bytes of fixed32 make room for 3 more elements.
            if (codec.FixedSize > 0)
                list.EnsureSize(list.Count + input.Remaining / codec.FixedSize);
            while (!input.IsAtEnd)
                list.Add(codec.Read(ref input));
            input.Leave(outer);
            return;
        }
        do
            list.Add(codec.Read(ref input));
        while (input.TryReadTag(tag));
    }

    public static int CalculateSize<T>(this RepeatedField<T> list, FieldCodec<T> codec)
    {
        if (list.Count == 0)
            return 0;
        // For the int32 values 1, 2 and 300 the data takes 4 bytes. With a one-byte tag that makes
        // 6 packed, or 7 with three tags.
        var size = CalculatePackedDataSize(list, codec);
        return codec.PackedRepeatedField ? codec.TagSize + WireSize.Delimited(size) : codec.TagSize * list.Count + size;
    }

    public static void WriteTo<T>(this RepeatedField<T> list, ref WriteContext output, FieldCodec<T> codec)
    {
        if (list.Count == 0)
            return;
        if (codec.PackedRepeatedField)
        {
            output.WriteTag(codec.Tag);
            output.WriteUInt32((uint)CalculatePackedDataSize(list, codec));
        }
        foreach (var element in list)
        {
            if (!codec.PackedRepeatedField)
                output.WriteTag(codec.Tag);
            // Elements equal to the default are written too; leaving them out would change the
            // list's length.
            codec.Write(ref output, element);
        }
    }

    public static RepeatedField<T> Clone<T>(this RepeatedField<T> list)
    {
        var copy = RepeatedField<T>.Rent();
        list.CloneTo(copy);
        return copy;
    }

    public static void CloneTo<T>(this RepeatedField<T> list, RepeatedField<T> copy)
    {
        // Appends to what the copy holds, with all the room made at once.
        copy.EnsureSize(copy.Count + list.Count);
        foreach (var element in list)
            copy.Add(element is IDeepCloneable<T> cloneable ? cloneable.Clone() : element);
    }

    static int CalculatePackedDataSize<T>(RepeatedField<T> list, FieldCodec<T> codec)
    {
        if (codec.FixedSize > 0)
            return codec.FixedSize * list.Count;
        var size = 0;
        foreach (var element in list)
            size += codec.CalculateSize(element);
        return size;
    }
}
