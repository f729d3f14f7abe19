/*
 * Lets C# code hold and call a script's function: Call gives nothing back, while Invoke returns
 * one typed value that may be null.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine.Lua;

public sealed class LuaFunction : LuaReference
{
    public void Call() => throw null!;
    public void Call<A>(A a) => throw null!;
    public void Call<A, B>(A a, B b) => throw null!;
    public R? Invoke<R>() => throw null!;
    public R? Invoke<A, R>(A a) => throw null!;
    public R? Invoke<A, B, R>(A a, B b) => throw null!;   // both on to seven arguments
}
