/*
 * Turns script values into C# ones. Read<T> settles numbers, booleans, pointers and vectors by
 * static type, then tries a held C# object, and leaves the rest to ReadOther, which works from the
 * run-time type and may return to Read<T> through Converter for nullable values and array items. A
 * value that does not fit ends in the exception built by Mismatch, which carries the index for the
 * caller's message. Reads leave the stack height as it was when they succeed.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

public readonly unsafe partial struct LuaStack
{
    /// <summary>The value at the place as a <typeparamref name="T"/>; what does not fit throws. Nil is null where there is one.</summary>
    public T Read<T>(int index)
    {
        if (typeof(T) == typeof(float)) { var v = (float)ReadNumber(index); return Unsafe.As<float, T>(ref v); }
        if (typeof(T) == typeof(double)) { var v = ReadNumber(index); return Unsafe.As<double, T>(ref v); }
        if (typeof(T) == typeof(bool)) { var v = ReadBoolean(index); return Unsafe.As<bool, T>(ref v); }
        if (typeof(T) == typeof(nint)) { var v = ReadPointer(index); return Unsafe.As<nint, T>(ref v); }
        // Narrower integers are the lowest bytes of the script's.
        if (typeof(T) == typeof(int) || typeof(T) == typeof(long) || typeof(T) == typeof(uint) || typeof(T) == typeof(ulong)
            || typeof(T) == typeof(byte) || typeof(T) == typeof(sbyte) || typeof(T) == typeof(short) || typeof(T) == typeof(ushort)
            || typeof(T) == typeof(char) || typeof(T).IsEnum)
        {
            // Takes the low bytes on a little-endian machine without a range check: 300 read as a
            // byte gives 44.
            var v = ReadInteger(index);
            return Unsafe.As<long, T>(ref v);
        }
        if (typeof(T) == typeof(Vector2) || typeof(T) == typeof(Vector3) || typeof(T) == typeof(Vector4) || typeof(T) == typeof(Quaternion) || typeof(T) == typeof(Color))
        {
            // Needs no clearing, since ReadVector fills all the floats or throws.
            Unsafe.SkipInit(out T v);
            ReadVector(index, typeof(T), MemoryMarshal.CreateSpan(ref Unsafe.As<T, float>(ref v), Unsafe.SizeOf<T>() / sizeof(float)));
            return v;
        }
        // An object of another type, or one whose slot is empty, falls through. ReadOther then
        // reports a mismatch for a specific class, but gives null for an emptied slot when T is
        // object.
        if (lua_type(L, index) == LuaKind.Object && State.Objects.Find(this, index) is T found)
            return found;
        return (T)ReadOther(index, typeof(T))!;
    }

    /// <summary>
    /// Tells how the number is stored, not whether it is whole: 2 is an integer, 2.0 is not.
    /// </summary>
    public bool IsInteger(int index) => lua_isinteger(L, index) != 0;

    /// <summary>The bytes of a string, valid while it lies on the stack.</summary>
    public ReadOnlySpan<byte> ReadBytes(int index)
    {
        // Other kinds have no text and would yield a null start. A number is turned into a string
        // in its own slot by lua_tolstring, so later looks at this index find a string.
        if (lua_type(L, index) is not (LuaKind.String or LuaKind.Number))
            throw Mismatch(index, "string");
        nuint length;
        var start = lua_tolstring(L, index, &length);
        return new(start, checked((int)length));
    }

    public string ReadString(int index)
    {
        // Numbers are converted and decoded afresh; real strings go through the cache, which saves
        // decoding short texts that come again.
        if (lua_type(L, index) != LuaKind.String)
            return System.Text.Encoding.UTF8.GetString(ReadBytes(index));
        nuint length;
        var start = StringAt(L, index, &length);
        return State.Strings.Get(start, checked((int)length));
    }

    /// <summary>
    /// Builds the exception without throwing it, so that callers can use it in expressions. For an
    /// object the message names its C# type.
    /// </summary>
    internal LuaArgumentException Mismatch(int index, string expected) =>
        new(index, expected, lua_type(L, index) switch
        {
            LuaKind.None => "no value",
            LuaKind.Pointer => "pointer",
            LuaKind.Object => State.Objects.Find(this, index)?.GetType().Name ?? "released object",
            var kind => kind.ToString().ToLowerInvariant(),
        });

    /// <summary>
    /// Numbers with a fraction fail the integer conversion and are cut toward zero by the cast: 2.5
    /// gives 2, -2.5 gives -2. What is no number throws in ReadNumber.
    /// </summary>
    long ReadInteger(int index)
    {
        int fits;
        var value = lua_tointegerx(L, index, &fits);
        return fits != 0 ? value : (long)ReadNumber(index);
    }

    /// <summary>
    /// The library also converts numeric strings, so "10" is accepted as 10.
    /// </summary>
    double ReadNumber(int index)
    {
        int fits;
        var value = lua_tonumberx(L, index, &fits);
        return fits != 0 ? value : throw Mismatch(index, "number");
    }

    /// <summary>
    /// Script truthiness does not count here: nil and 0 throw instead of turning into a bool.
    /// </summary>
    bool ReadBoolean(int index) => lua_type(L, index) == LuaKind.Boolean ? lua_toboolean(L, index) != 0 : throw Mismatch(index, "boolean");

    /// <summary>
    /// Nil becomes 0, the counterpart of PushPointer, which sends 0 as nil.
    /// </summary>
    nint ReadPointer(int index) => lua_type(L, index) switch
    {
        LuaKind.Pointer => (nint)lua_touserdata(L, index),
        LuaKind.Nil or LuaKind.None => 0,
        _ => throw Mismatch(index, "pointer"),
    };

    /// <summary>
    /// Goes by the fields and ignores the metatable, so a plain table with x and y serves as a
    /// Vector2. A table lacking y throws.
    /// </summary>
    void ReadVector(int index, Type type, Span<float> parts)
    {
        if (lua_type(L, index) != LuaKind.Table)
            throw Mismatch(index, type.Name);
        // The key pushed in the loop would make a relative index point elsewhere.
        index = Absolute(index);
        var keys = State.Vectors.Of(type).Keys;
        for (var i = 0; i < parts.Length; i++)
        {
            PushReference(keys[i]);
            lua_rawget(L, index);
            int fits;
            parts[i] = (float)lua_tonumberx(L, -1, &fits);
            // Popped before the check, so that the stack is level even when the mismatch is
            // thrown.
            Pop();
            if (fits == 0)
                throw Mismatch(index, type.Name);
        }
    }

    object? ReadOther(int index, Type type)
    {
        var kind = lua_type(L, index);
        if (type.IsValueType)
        {
            // Reached for a nullable structure too, since its inner type is read by a converter
            // that comes back here.
            if (kind == LuaKind.String && Converter.Of(type) is { IsMadeOfText: true } converter)
                return converter.FromText(ReadString(index));
            if (Nullable.GetUnderlyingType(type) is not { } inner)
                throw Mismatch(index, type.Name);
            // Null becomes an empty nullable in Read<T>; anything else is read as the inner type,
            // with its own checks.
            return kind is LuaKind.Nil or LuaKind.None ? null : Converter.Of(inner).Read(this, index);
        }
        // A case whose condition fails leaves the switch, so the object test and the mismatch
        // below still apply.
        switch (kind)
        {
            case LuaKind.Nil or LuaKind.None:
                return null;
            case LuaKind.String or LuaKind.Number when type == typeof(string):
                return ReadString(index);
            case LuaKind.String when type == typeof(byte[]):
                return ReadBytes(index).ToArray();
            case LuaKind.Table when type == typeof(LuaTable):
                // The reference in the registry keeps the table alive after its stack slot is
                // gone.
                return new LuaTable(State, TakeReference(index));
            case LuaKind.Table when LuaTable.Kinds.TryGetValue(type, out var make):
                return make(State, TakeReference(index));
            case LuaKind.Function when type == typeof(LuaFunction):
                return new LuaFunction(State, TakeReference(index));
            case LuaKind.Function when type.IsSubclassOf(typeof(Delegate)):
                return State.Callbacks.Get(this, type, index, 0);
            // Comes after the string case for byte[], so bytes can be given either as a string or
            // as a table of numbers.
            case LuaKind.Table when type.IsSZArray:
                return Converter.Of(type.GetElementType()!).ReadArray(this, index);
        }
        // Reflection does not count ValueType itself as a value type, which is why it is handled
        // here and not in the branch above.
        if (type == typeof(object) || type == typeof(ValueType))
            return BoxedValue.Read(this, index);
        throw Mismatch(index, type.Name);
    }

    /// <summary>The object that a method belongs to; a structure as scripts hold it, not a copy.</summary>
    internal object ReadSelf(Type type) =>
        lua_type(L, 1) == LuaKind.Object && State.Objects.Find(this, 1) is { } found && type.IsInstanceOfType(found)
            ? found : Converter.Of(type).Read(this, 1) ?? throw Mismatch(1, type.Name);

    internal int TakeReference(int index)
    {
        // luaL_ref takes the topmost value off, so a copy is pushed to keep the original in place.
        // Repeated calls for one value give separate references.
        lua_pushvalue(L, index);
        return luaL_ref(L, Registry);
    }
}
