/*
 * Declares the callback that maps a path to bytes or null.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine.Lua;

public delegate byte[]? LuaLoader(string path);
