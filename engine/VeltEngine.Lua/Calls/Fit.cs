/*
 * Of looks at the kind of the value on the stack and passes numbers, tables and objects on to a
 * method of their own. Scores build on the four constants, some shifted by one to order
 * neighbouring types.
 */
namespace VeltEngine.Lua;

/// <summary>How well a script value fits a parameter: 0 not at all, more for a closer match.</summary>
static class Fit
{
    const int Exact = 8, Close = 6, Loose = 3, Any = 1;

    public static int Of(LuaStack stack, int index, Type type)
    {
        // Nil scores 6 for an int?, and any other value scores as it would for int.
        if (Nullable.GetUnderlyingType(type) is { } inner)
            return stack.KindOf(index) == LuaKind.Nil ? Close : Of(stack, index, inner);
        return stack.KindOf(index) switch
        {
            LuaKind.Nil => type.IsValueType ? 0 : Loose,
            LuaKind.Boolean => type == typeof(bool) ? Exact : OfObject(type),
            LuaKind.Number => stack.IsInteger(index) ? OfInteger(type, stack.Read<long>(index)) : OfFloat(type),
            LuaKind.String => type == typeof(string) ? Exact : type == typeof(byte[]) ? Close : type.IsValueType && Converter.Of(type).IsMadeOfText ? Loose : OfObject(type),
            LuaKind.Table => OfTable(stack, index, type),
            LuaKind.Function => type == typeof(LuaFunction) ? Exact : type.IsSubclassOf(typeof(Delegate)) ? Close : OfObject(type),
            LuaKind.Pointer => type == typeof(nint) ? Exact : OfObject(type),
            LuaKind.Object => OfInstance(stack.State.Objects.Find(stack, index)?.GetType(), type),
            _ => 0,
        };
    }

    static int OfInteger(Type type, long value)
    {
        // Has to come before the switch: the type code of an enum is that of its underlying type,
        // so an int enum would pass for int.
        if (type.IsEnum)
            return Loose;
        // The value 5 scores 8 for int, 7 for long, 6 for uint, 5 for ulong, 4 for double and 3
        // for short. With 3000000000 int drops to 1, and long leads with 7.
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Int32 => value == (int)value ? Exact : Any,
            TypeCode.Int64 => Close + 1,
            TypeCode.UInt32 => value == (uint)value ? Close : Any,
            TypeCode.UInt64 => Close - 1,
            TypeCode.Single or TypeCode.Double => Loose + 1,
            TypeCode.Object => OfObject(type),
            TypeCode.Boolean or TypeCode.String => 0,
            _ => Loose,
        };
    }

    /// <summary>
    /// 1.5 scores 8 for double, 6 for float and 1 for int. Enums show up under their underlying
    /// code, hence the check in the last case.
    /// </summary>
    static int OfFloat(Type type) => Type.GetTypeCode(type) switch
    {
        TypeCode.Double => Exact,
        TypeCode.Single => Close,
        TypeCode.Object => OfObject(type),
        TypeCode.Boolean or TypeCode.String => 0,
        _ => type.IsEnum ? 0 : Any,
    };

    static int OfTable(LuaStack stack, int index, Type type)
    {
        if (type == typeof(LuaTable))
            return Close;
        // A table recognised as a vector scores only for its own type or object, never as an
        // array.
        if (stack.State.Vectors.Of(stack, index) is { } vector)
            return vector.Type == type ? Exact : OfObject(type);
        return type.IsSZArray ? Loose : OfObject(type);
    }

    /// <summary>
    /// When no object was found, the type object still scores 1 and others 0, as
    /// IsAssignableFrom(null) is false.
    /// </summary>
    static int OfInstance(Type? found, Type type) => found == type ? Exact : type == typeof(object) ? Any : type.IsAssignableFrom(found) ? Close : 0;

    static int OfObject(Type type) => type == typeof(object) ? Any : 0;
}
