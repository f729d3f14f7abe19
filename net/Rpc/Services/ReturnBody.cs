/*
 * Holds a decoded reply without boxing numbers: constructors pack them into NumberValue and the
 * implicit conversions unpack them, while messages, texts and exceptions share ObjectValue. The
 * number's type is not recorded, so a reader must convert to the type that was stored. A stored
 * double read as int, for instance, yields the low 32 of its raw bits.
 */
using Zproto;

namespace Quilmet.ZRpc;

/// <summary>The value of a reply: a number in its 64 raw bits, a message, a text, or the error of reading it.</summary>
public struct ReturnBody
{
    public long NumberValue;
    public object? ObjectValue;

    public ReturnBody(Exception value) => ObjectValue = value;

    public ReturnBody(IBufferMessage value) => ObjectValue = value;

    public ReturnBody(string value) => ObjectValue = value;

    public ReturnBody(long value) => NumberValue = value;

    public ReturnBody(ulong value) => NumberValue = (long)value;

    public ReturnBody(bool value) => NumberValue = value ? 1 : 0;

    /// <summary>
    /// The 32 bits are sign-extended to long and cut back on reading: -1f is 0xBF800000, stored as
    /// 0xFFFFFFFFBF800000, and the cast to int restores 0xBF800000.
    /// </summary>
    public ReturnBody(float value) => NumberValue = BitConverter.SingleToInt32Bits(value);

    public ReturnBody(double value) => NumberValue = BitConverter.DoubleToInt64Bits(value);

    public readonly bool IsError => ObjectValue is Exception;

    public static implicit operator int(in ReturnBody body) => (int)body.NumberValue;

    public static implicit operator uint(in ReturnBody body) => (uint)body.NumberValue;

    public static implicit operator long(in ReturnBody body) => body.NumberValue;

    public static implicit operator ulong(in ReturnBody body) => (ulong)body.NumberValue;

    public static implicit operator bool(in ReturnBody body) => body.NumberValue != 0;

    public static implicit operator float(in ReturnBody body) => BitConverter.Int32BitsToSingle((int)body.NumberValue);

    public static implicit operator double(in ReturnBody body) => BitConverter.Int64BitsToDouble(body.NumberValue);

    /// <summary>
    /// Null for a message or an exception as well as for no object.
    /// </summary>
    public static implicit operator string?(in ReturnBody body) => body.ObjectValue as string;
}
