/*
 * Loads a built-in object by path; the result may be null.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class BuiltIn { public static T? Load<T>(string path) where T : VeltObject => throw null!; }
