/*
 * Loads code packages by built-in name or from code and data bytes, returning an integer.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class CodePackages { public static int LoadBuiltIn(string name) => throw null!; public static int LoadPatched(byte[] code, byte[] data) => throw null!; }
