/*
 * Declares the exception for script errors, which carries just a message.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine.Lua;

public sealed class LuaScriptException(string message) : Exception(message);
