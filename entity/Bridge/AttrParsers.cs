/*
 * Parsers for the container, one for each value type, that pass a record to the matching
 * AttrCreator call. AttrComponentConverterManager files them by AttrValueType, which
 * IAttrParser<T> takes from its type argument, so a second parser for the same type would make it
 * throw. Those for single values also serve as type arguments in AttrFilters, where AttrFilter
 * creates them with new().
 */
using Orvex.ZGame.DI;
using Zproto;

namespace Orvex.ZGame;

[RegisterService]
public sealed class BoolAttrParser : IAttrParser<bool>
{
    public bool Parse(Attr attr) => AttrCreator.ParseBool(attr);
}

[RegisterService]
public sealed class IntAttrParser : IAttrParser<int>
{
    public int Parse(Attr attr) => AttrCreator.ParseInt32(attr);
}

[RegisterService]
public sealed class UIntAttrParser : IAttrParser<uint>
{
    public uint Parse(Attr attr) => AttrCreator.ParseUint32(attr);
}

[RegisterService]
public sealed class LongAttrParser : IAttrParser<long>
{
    public long Parse(Attr attr) => AttrCreator.ParseInt64(attr);
}

[RegisterService]
public sealed class ULongAttrParser : IAttrParser<ulong>
{
    public ulong Parse(Attr attr) => AttrCreator.ParseUint64(attr);
}

[RegisterService]
public sealed class FloatAttrParser : IAttrParser<float>
{
    public float Parse(Attr attr) => AttrCreator.ParseFloat(attr);
}

[RegisterService]
public sealed class DoubleAttrParser : IAttrParser<double>
{
    public double Parse(Attr attr) => AttrCreator.ParseDouble(attr);
}

[RegisterService]
public sealed class StringAttrParser : IAttrParser<string>
{
    public string Parse(Attr attr) => AttrCreator.ParseString(attr);
}

[RegisterService]
public sealed class Vector2AttrParser : IAttrParser<Vector2>
{
    public Vector2 Parse(Attr attr) => AttrCreator.ParseMessage(attr, Vector2Processor.Default);
}

[RegisterService]
public sealed class Vector3AttrParser : IAttrParser<Vector3>
{
    public Vector3 Parse(Attr attr) => AttrCreator.ParseMessage(attr, Vector3Processor.Default);
}

[RegisterService]
public sealed class Vector4AttrParser : IAttrParser<Vector4>
{
    public Vector4 Parse(Attr attr) => AttrCreator.ParseMessage(attr, Vector4Processor.Default);
}

[RegisterService]
public sealed class QuaternionAttrParser : IAttrParser<Quaternion>
{
    /// <summary>
    /// The record is decoded as a Vector4 and its components are copied in order without
    /// normalising, so (0, 0, 0, 1) becomes the identity rotation. The var pattern always matches,
    /// so default is never returned.
    /// </summary>
    public Quaternion Parse(Attr attr) => AttrCreator.ParseMessage(attr, Vector4Processor.Default) is var v ? new(v.X, v.Y, v.Z, v.W) : default;
}

/// <summary>
/// The table behind AttrParser&lt;T&gt; has no entry for repeated fields, so an AttrFieldFilter
/// cannot take them; a converter that gets its parser from the manager can.
/// </summary>
[RegisterService]
public sealed class RepeatIntAttrParser : IAttrParser<RepeatedField<int>>
{
    static readonly FieldCodec<int> fieldCodec_ = FieldCodec.ForInt32(1);

    public RepeatedField<int> Parse(Attr attr) => AttrCreator.ParseRepeated(attr, fieldCodec_);
}

[RegisterService]
public sealed class RepeatLongAttrParser : IAttrParser<RepeatedField<long>>
{
    static readonly FieldCodec<long> fieldCodec_ = FieldCodec.ForInt64(1);

    public RepeatedField<long> Parse(Attr attr) => AttrCreator.ParseRepeated(attr, fieldCodec_);
}
