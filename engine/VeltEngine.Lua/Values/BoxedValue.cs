/*
 * Carries values typed as object across the script stack in both directions. Push picks the typed
 * LuaStack.Push by run-time type; it leaves one value on the stack when it returns true and none
 * when false, so LuaStack.PushObject can then hand the structure over as an object. Read goes the
 * other way and lets the script's kind choose the C# type; LuaStack.Read comes here when asked for
 * object or ValueType.
 */
namespace VeltEngine.Lua;

/// <summary>Values whose type is only known at run time.</summary>
static class BoxedValue
{
    /// <returns>False for a structure that scripts see as an object.</returns>
    public static bool Push(LuaStack stack, object value)
    {
        switch (value)
        {
            case bool v: stack.Push(v); return true;
            case float v: stack.Push(v); return true;
            case double v: stack.Push(v); return true;
            case ulong v: stack.Push(v); return true;
            case char v: stack.Push(v); return true;
            case nint v: stack.Push(v); return true;
            case Vector2 v: stack.Push(v); return true;
            case Vector3 v: stack.Push(v); return true;
            case Vector4 v: stack.Push(v); return true;
            case Quaternion v: stack.Push(v); return true;
            case Color v: stack.Push(v); return true;
            // Must stand before the general Enum case: Convert.ToInt64 throws above long.MaxValue.
            // ToUInt64 keeps the bits, and the ulong push passes them on as a signed integer, so
            // ulong.MaxValue arrives as -1.
            case Enum v when Type.GetTypeCode(v.GetType()) == TypeCode.UInt64: stack.Push(Convert.ToUInt64(v)); return true;
            case Enum or sbyte or byte or short or ushort or int or uint or long: stack.Push(Convert.ToInt64(value)); return true;
            default: return false;
        }
    }

    /// <summary>What a script value is to someone who takes any object.</summary>
    public static object? Read(LuaStack stack, int index) => stack.KindOf(index) switch
    {
        LuaKind.None or LuaKind.Nil => null,
        LuaKind.Boolean => stack.Read<bool>(index),
        LuaKind.Pointer => stack.Read<nint>(index),
        LuaKind.Number => stack.IsInteger(index) ? stack.Read<long>(index) : (object)stack.Read<double>(index),
        LuaKind.String => stack.ReadString(index),
        LuaKind.Table => stack.State.Vectors.Of(stack, index) is { } vector ? Converter.Of(vector.Type).Read(stack, index) : stack.Read<LuaTable>(index),
        LuaKind.Function => stack.Read<LuaFunction>(index),
        LuaKind.Object => stack.State.Objects.Find(stack, index),
        var other => throw new LuaArgumentException(index, "value", other.ToString().ToLowerInvariant()),
    };
}
