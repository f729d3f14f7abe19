/*
 * Static key-value settings with typed int, float and string access and an explicit Save.
 */
#pragma warning disable
using System.Collections;
using System.Runtime.CompilerServices;
namespace VeltEngine;

public static class Preferences
{
    /// <summary>
    /// The fallback defaults to 0, so a caller that must tell a missing key from a stored 0 needs
    /// HasKey.
    /// </summary>
    public static int GetInt(string key, int fallback = 0) => throw null!; public static float GetFloat(string key, float fallback = 0) => throw null!;
    public static string GetString(string key, string fallback = "") => throw null!;
    public static void SetInt(string key, int v) => throw null!; public static void SetFloat(string key, float v) => throw null!;
    public static void SetString(string key, string v) => throw null!;
    public static bool HasKey(string key) => throw null!;
    public static void DeleteKey(string key) => throw null!; public static void DeleteAll() => throw null!;
    public static void Save() => throw null!;
}
