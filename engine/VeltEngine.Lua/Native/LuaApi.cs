/*
 * Declares the entry points of the native Lua 5.4 library under their C names, for the stack and
 * call types built on top. The first parameter is the Lua state; positive indices count from the
 * bottom of the current frame, negative ones from the top, and Registry and below are
 * pseudo-indices. Nothing is checked here: callers must keep indices valid, reserve stack space
 * before pushing and balance what they push and pop.
 */
using System.Runtime.InteropServices;

namespace VeltEngine.Lua;

/// <summary>
/// The library's functions that we call. Only those that neither allocate nor run script code skip the transition of
/// the garbage collector: an allocation may start a collection, which calls finalizers written in C#.
/// </summary>
static unsafe class LuaApi
{
    const string Library = "lua54";

    /// <summary>
    /// LUA_REGISTRYINDEX is a macro in C and so is repeated here: minus the stack limit of
    /// 1,000,000, minus 1000. It must agree with how the library was built.
    /// </summary>
    public const int Registry = -1_001_000;
    /// <summary>
    /// The registry's integer key for the table of globals.
    /// </summary>
    public const int GlobalsItem = 2;

    /// <summary>
    /// Counts from 1: the first upvalue of the running C function is at -1,001,001.
    /// </summary>
    public static int Upvalue(int number) => Registry - number;

    /// <summary>
    /// Returns 0 when there is no memory for a state.
    /// </summary>
    [DllImport(Library)] public static extern nint luaL_newstate();
    [DllImport(Library)] public static extern void luaL_openlibs(nint l);
    [DllImport(Library)] public static extern void lua_close(nint l);
    /// <summary>
    /// Returns 0 and leaves the compiled chunk on the stack, or another status and the error
    /// message.
    /// </summary>
    [DllImport(Library)] public static extern int luaL_loadbufferx(nint l, byte* code, nuint length, byte* name, byte* mode);
    /// <summary>
    /// Takes the function and its arguments off the stack. The handler is a stack index, or 0 for
    /// none; LuaCall passes bottom + 1, and zeros for context and continuation, which makes it a
    /// plain lua_pcall.
    /// </summary>
    [DllImport(Library)] public static extern int lua_pcallk(nint l, int arguments, int results, int handler, nint context, nint continuation);
    [DllImport(Library)] public static extern int lua_gc(nint l, int what, int data);
    /// <summary>
    /// Pops the top value and returns the integer key it is kept under, until luaL_unref frees that
    /// key.
    /// </summary>
    [DllImport(Library)] public static extern int luaL_ref(nint l, int table);
    [DllImport(Library)] public static extern void luaL_unref(nint l, int table, int reference);
    /// <summary>
    /// Both counts are only hints for the space to reserve.
    /// </summary>
    [DllImport(Library)] public static extern void lua_createtable(nint l, int items, int fields);
    [DllImport(Library)] public static extern void* lua_newuserdatauv(nint l, nuint size, int values);
    /// <summary>
    /// Pops the given number of values into the closure, which reads them through Upvalue.
    /// </summary>
    [DllImport(Library)] public static extern void lua_pushcclosure(nint l, delegate* unmanaged[Cdecl]<nint, int> function, int upvalues);
    /// <summary>
    /// Lua copies the bytes, so the buffer need only last for the call.
    /// </summary>
    [DllImport(Library)] public static extern byte* lua_pushlstring(nint l, byte* text, nuint length);
    /// <summary>
    /// Expects the key below the value, pops both and ignores metamethods.
    /// </summary>
    [DllImport(Library)] public static extern void lua_rawset(nint l, int table);
    [DllImport(Library)] public static extern void lua_rawseti(nint l, int table, long key);
    [DllImport(Library)] public static extern int lua_setmetatable(nint l, int index);
    [DllImport(Library)] public static extern void lua_toclose(nint l, int index);
    /// <summary>
    /// Pops a key and pushes the next key and value, or returns 0 and pushes nothing at the end.
    /// Calling lua_tolstring on a numeric key in between changes it and confuses the traversal.
    /// </summary>
    [DllImport(Library)] public static extern int lua_next(nint l, int table);
    /// <summary>Turns a number into a string in place.</summary>
    [DllImport(Library)] public static extern byte* lua_tolstring(nint l, int index, nuint* length);

    /// <summary>For values known to be strings: those are only pointed to.</summary>
    [DllImport(Library, EntryPoint = "lua_tolstring"), SuppressGCTransition] public static extern byte* StringAt(nint l, int index, nuint* length);
    /// <summary>Grows the stack at most; it cannot fail by an error.</summary>
    [DllImport(Library), SuppressGCTransition] public static extern int lua_checkstack(nint l, int count);
    [DllImport(Library), SuppressGCTransition] public static extern int lua_gettop(nint l);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_settop(nint l, int index);
    /// <summary>
    /// With count 1 the top value moves down to the index; with -1 the value at the index moves to
    /// the top.
    /// </summary>
    [DllImport(Library), SuppressGCTransition] public static extern void lua_rotate(nint l, int index, int count);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushvalue(nint l, int index);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushnil(nint l);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushboolean(nint l, int value);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushinteger(nint l, long value);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushnumber(nint l, double value);
    [DllImport(Library), SuppressGCTransition] public static extern void lua_pushlightuserdata(nint l, nint value);
    /// <summary>
    /// LuaKind stands for a C int here, so its underlying type must stay int.
    /// </summary>
    [DllImport(Library), SuppressGCTransition] public static extern LuaKind lua_type(nint l, int index);
    /// <summary>
    /// Tells the subtype: 1 for the integer 3, 0 for the float 3.0 and for the string "3".
    /// </summary>
    [DllImport(Library), SuppressGCTransition] public static extern int lua_isinteger(nint l, int index);
    [DllImport(Library), SuppressGCTransition] public static extern int lua_toboolean(nint l, int index);
    /// <summary>
    /// Converts floats and strings with an exact integer value: 3.0 gives 3, while 3.5 gives 0 and
    /// sets isNumber to 0.
    /// </summary>
    [DllImport(Library), SuppressGCTransition] public static extern long lua_tointegerx(nint l, int index, int* isNumber);
    [DllImport(Library), SuppressGCTransition] public static extern double lua_tonumberx(nint l, int index, int* isNumber);
    [DllImport(Library), SuppressGCTransition] public static extern void* lua_touserdata(nint l, int index);
    /// <summary>
    /// Serves as an identity, as in the keys of LuaCallbacks; it does not keep the object alive.
    /// </summary>
    [DllImport(Library), SuppressGCTransition] public static extern nint lua_topointer(nint l, int index);
    [DllImport(Library), SuppressGCTransition] public static extern int lua_rawequal(nint l, int a, int b);
    [DllImport(Library), SuppressGCTransition] public static extern ulong lua_rawlen(nint l, int index);
    [DllImport(Library), SuppressGCTransition] public static extern LuaKind lua_rawget(nint l, int table);
    [DllImport(Library), SuppressGCTransition] public static extern LuaKind lua_rawgeti(nint l, int table, long key);
    /// <summary>
    /// Pushes nothing when it returns 0, so the caller may pop only after another result.
    /// </summary>
    [DllImport(Library), SuppressGCTransition] public static extern int lua_getmetatable(nint l, int index);
}
