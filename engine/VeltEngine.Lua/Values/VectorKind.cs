using static VeltEngine.Lua.LuaApi;

namespace VeltEngine.Lua;

/// <summary>How vectors, rotations and colours look in scripts: tables of these fields under a shared metatable.</summary>
sealed class VectorKind(Type type, int[] keys, int metatable)
{
    public Type Type => type;
    /// <summary>References to the names of the fields.</summary>
    public int[] Keys => keys;
    /// <summary>Reference to the metatable, which the scripts of the binding fill.</summary>
    public int Metatable => metatable;
}

sealed class VectorKinds
{
    readonly VectorKind vector2, vector3, vector4, quaternion, color;

    public VectorKinds(LuaStack stack)
    {
        vector2 = Make(typeof(Vector2), "xy");
        vector3 = Make(typeof(Vector3), "xyz");
        vector4 = Make(typeof(Vector4), "xyzw");
        quaternion = Make(typeof(Quaternion), "xyzw");
        color = Make(typeof(Color), "rgba");

        VectorKind Make(Type type, string fields)
        {
            var keys = new int[fields.Length];
            for (var i = 0; i < keys.Length; i++)
            {
                stack.PushString(fields.AsSpan(i, 1));
                keys[i] = luaL_ref(stack.L, Registry);
            }
            stack.NewTable();
            return new(type, keys, luaL_ref(stack.L, Registry));
        }
    }

    public IEnumerable<VectorKind> All => [vector2, vector3, vector4, quaternion, color];

    public VectorKind Of(Type type) =>
        type == typeof(Vector3) ? vector3 : type == typeof(Vector2) ? vector2 : type == typeof(Quaternion) ? quaternion : type == typeof(Color) ? color : vector4;

    /// <summary>The kind of the table, by its metatable.</summary>
    public VectorKind? Of(LuaStack stack, int table)
    {
        if (lua_getmetatable(stack.L, table) == 0)
            return null;
        var found = All.FirstOrDefault(kind =>
        {
            stack.PushReference(kind.Metatable);
            var same = lua_rawequal(stack.L, -1, -2) != 0;
            stack.Pop();
            return same;
        });
        stack.Pop();
        return found;
    }
}
