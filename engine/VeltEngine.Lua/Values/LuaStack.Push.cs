/*
 * Puts C# values on top of the script stack. Push<T> picks the form by static type: numbers and
 * enumerations directly, vectors as tables, and the rest through PushObject, which looks at the
 * run-time type. PushObject may come back to Push<T> through BoxedValue for boxed structures, and
 * its last resort is the ObjectTable of the state. A successful push adds one value, nil included,
 * and callers must have room for it on the stack.
 */
using System.Buffers;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Text;
using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

public readonly unsafe partial struct LuaStack
{
    const int ShortText = 128;

    /// <summary>Numbers, texts and vectors go over as values, everything else as a reference to the C# object.</summary>
    public void Push<T>(T value)
    {
        // T is tested rather than the value, so the JIT can drop the branches that don't apply to
        // a value type, and Unsafe.As reinterprets without boxing. A ulong goes over with its bits
        // unchanged: values above long.MaxValue look negative to scripts.
        if (typeof(T) == typeof(int)) lua_pushinteger(L, Unsafe.As<T, int>(ref value));
        else if (typeof(T) == typeof(long)) lua_pushinteger(L, Unsafe.As<T, long>(ref value));
        else if (typeof(T) == typeof(bool)) lua_pushboolean(L, Unsafe.As<T, bool>(ref value) ? 1 : 0);
        else if (typeof(T) == typeof(float)) lua_pushnumber(L, Unsafe.As<T, float>(ref value));
        else if (typeof(T) == typeof(double)) lua_pushnumber(L, Unsafe.As<T, double>(ref value));
        else if (typeof(T) == typeof(uint)) lua_pushinteger(L, Unsafe.As<T, uint>(ref value));
        else if (typeof(T) == typeof(ulong)) lua_pushinteger(L, Unsafe.As<T, long>(ref value));
        else if (typeof(T) == typeof(byte)) lua_pushinteger(L, Unsafe.As<T, byte>(ref value));
        else if (typeof(T) == typeof(sbyte)) lua_pushinteger(L, Unsafe.As<T, sbyte>(ref value));
        else if (typeof(T) == typeof(short)) lua_pushinteger(L, Unsafe.As<T, short>(ref value));
        else if (typeof(T) == typeof(ushort)) lua_pushinteger(L, Unsafe.As<T, ushort>(ref value));
        else if (typeof(T) == typeof(char)) lua_pushinteger(L, Unsafe.As<T, char>(ref value));
        else if (typeof(T) == typeof(nint)) PushPointer(Unsafe.As<T, nint>(ref value));
        else if (typeof(T) == typeof(Vector2) || typeof(T) == typeof(Vector3) || typeof(T) == typeof(Vector4) || typeof(T) == typeof(Quaternion) || typeof(T) == typeof(Color))
            PushVector(State.Vectors.Of(typeof(T)), MemoryMarshal.CreateReadOnlySpan(ref Unsafe.As<T, float>(ref value), Unsafe.SizeOf<T>() / sizeof(float)));
        else if (typeof(T) == typeof(long?)) PushOptional(Unsafe.As<T, long?>(ref value));
        else if (typeof(T).IsEnum) lua_pushinteger(L, Enumeration<T>.ToInteger(value));
        else PushObject(value);
    }

    public void PushNil() => lua_pushnil(L);

    public void PushPointer(nint pointer)
    {
        if (pointer == 0)
            lua_pushnil(L);
        else
            lua_pushlightuserdata(L, pointer);
    }

    /// <summary>The pointer to nothing, which stands for a null inside tables.</summary>
    public void PushNull() => lua_pushlightuserdata(L, 0);

    /// <summary>
    /// The library copies the bytes, so the memory need not outlive the call.
    /// </summary>
    public void PushBytes(ReadOnlySpan<byte> bytes)
    {
        fixed (byte* start = bytes)
            lua_pushlstring(L, start, (nuint)bytes.Length);
    }

    /// <summary>
    /// Skips zeroing the stack buffer; the bytes handed on are just those that GetBytes wrote.
    /// </summary>
    [SkipLocalsInit]
    public void PushString(ReadOnlySpan<char> text)
    {
        if (text.Length <= ShortText)
        {
            // A UTF-16 unit takes at most 3 bytes in UTF-8 (a surrogate pair takes 4 for two
            // units), so 128 characters fit in 384 bytes.
            var buffer = stackalloc byte[ShortText * 3];
            lua_pushlstring(L, buffer, (nuint)Encoding.UTF8.GetBytes(text, new Span<byte>(buffer, ShortText * 3)));
            return;
        }
        var rented = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetMaxByteCount(text.Length));
        // The rented array may be longer than asked for, hence the cut to the written count.
        PushBytes(rented.AsSpan(0, Encoding.UTF8.GetBytes(text, rented)));
        ArrayPool<byte>.Shared.Return(rented);
    }

    public void PushFunction(LuaCode code, string name = "?") => PushInvoker(Invoker.Add(new CodeInvoker(code) { Name = name }));

    internal void PushInvoker(int number)
    {
        // The number becomes the closure's one upvalue, which tells apart functions that share the
        // entry point Dispatch.
        lua_pushinteger(L, number);
        lua_pushcclosure(L, &Invoker.Dispatch, 1);
    }

    internal void PushReference(int reference) => lua_rawgeti(L, Registry, reference);

    internal void PushObject(object? value)
    {
        switch (value)
        {
            case null: lua_pushnil(L); break;
            case string text: PushString(text); break;
            // A destroyed engine object is still a C# reference but tests false; scripts get nil
            // for it.
            case VeltObject engine when !engine: lua_pushnil(L); break;
            case LuaReference reference: reference.PushTo(this); break;
            case byte[] bytes: PushBytes(bytes); break;
            // A structure that BoxedValue refuses has pushed nothing and goes on to the object
            // table.
            case ValueType boxed when BoxedValue.Push(this, boxed): break;
            default: State.Objects.Push(this, value); break;
        }
    }

    void PushOptional(long? value)
    {
        if (value is { } number)
            lua_pushinteger(L, number);
        else
            lua_pushnil(L);
    }

    void PushVector(VectorKind kind, ReadOnlySpan<float> parts)
    {
        // Keys and floats pair up by position, so the field order in VectorKinds must match the
        // memory layout: Vector2(3, 4) becomes x = 3, y = 4.
        lua_createtable(L, 0, parts.Length);
        for (var i = 0; i < parts.Length; i++)
        {
            PushReference(kind.Keys[i]);
            lua_pushnumber(L, parts[i]);
            // Table, key and number lie at -3, -2 and -1; the call takes the upper two off and
            // leaves the table on top.
            lua_rawset(L, -3);
        }
        PushReference(kind.Metatable);
        lua_setmetatable(L, -2);
    }
}
