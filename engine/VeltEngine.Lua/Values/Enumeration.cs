/*
 * Widens an enumeration value to long without boxing, for LuaStack.Push. The underlying type
 * decides how the bits are read, and ulong values above long.MaxValue come out negative.
 */
using System.Runtime.CompilerServices;

namespace VeltEngine.Lua;

/// <summary>Enumerations travel as their number.</summary>
static class Enumeration<T>
{
    static readonly TypeCode code = Type.GetTypeCode(typeof(T));

    /// <summary>
    /// The width read must match the underlying type, or bytes beyond the value get in.
    /// </summary>
    public static long ToInteger(T value) => code switch
    {
        TypeCode.Int32 => Unsafe.As<T, int>(ref value),
        TypeCode.UInt32 => Unsafe.As<T, uint>(ref value),
        TypeCode.Byte => Unsafe.As<T, byte>(ref value),
        TypeCode.SByte => Unsafe.As<T, sbyte>(ref value),
        TypeCode.Int16 => Unsafe.As<T, short>(ref value),
        TypeCode.UInt16 => Unsafe.As<T, ushort>(ref value),
        _ => Unsafe.As<T, long>(ref value),
    };
}
