/*
 * Reads and writes typed values by looking up the scope with ScopeOf and handing the work to it.
 * Strings and byte arrays have their own calls on the scope, while numbers and bools go through
 * the generic Set and Get, whose T follows from the type of the argument. Without a scope, writes
 * and removals do nothing and reads return the default, and neither is logged, so a call made too
 * early goes unnoticed.
 */
namespace Orvex.Utility;

partial class LocalUserDataManager
{
    public static void SetString(LocalUserDataType type, string key, string? value, int version = 0) => ScopeOf(type)?.SetString(key, value, version);

    /// <summary>
    /// The pattern tests the scope and not the result: a null that comes from a loaded scope is
    /// returned as it is, where a ?? would replace it with the default.
    /// </summary>
    public static string? GetString(LocalUserDataType type, string key, string? defaultValue = "", int version = 0) =>
        ScopeOf(type) is { } scope ? scope.GetString(key, defaultValue, version) : defaultValue;

    public static void SetBytes(LocalUserDataType type, string key, byte[]? bytes, int version = 0) => ScopeOf(type)?.SetBytes(key, bytes, version);

    /// <summary>
    /// Without a scope this returns the caller's own array and not a copy of it.
    /// </summary>
    public static byte[]? GetBytes(LocalUserDataType type, string key, byte[]? bytes = null, int version = 0) =>
        ScopeOf(type) is { } scope ? scope.GetBytes(key, bytes, version) : bytes;

    public static void SetBool(LocalUserDataType type, string key, bool value, int version = 0) => Set(type, key, value, version);

    /// <summary>
    /// Reads a byte, which is as wide as the bool that SetBool stores, and takes anything but 0 as
    /// true. A default of true goes in as 1 and comes back as 1 != 0, so it stays true.
    /// </summary>
    public static bool GetBool(LocalUserDataType type, string key, bool defaultValue = false, int version = 0) =>
        Get(type, key, defaultValue ? (byte)1 : (byte)0, version) != 0;

    public static void SetInt(LocalUserDataType type, string key, int value, int version = 0) => Set(type, key, value, version);

    public static int GetInt(LocalUserDataType type, string key, int defaultValue = 0, int version = 0) => Get(type, key, defaultValue, version);

    public static void SetUInt(LocalUserDataType type, string key, uint value, int version = 0) => Set(type, key, value, version);

    public static uint GetUInt(LocalUserDataType type, string key, uint defaultValue = 0, int version = 0) => Get(type, key, defaultValue, version);

    public static void SetLong(LocalUserDataType type, string key, long value, int version = 0) => Set(type, key, value, version);

    public static long GetLong(LocalUserDataType type, string key, long defaultValue = 0, int version = 0) => Get(type, key, defaultValue, version);

    public static void SetULong(LocalUserDataType type, string key, ulong value, int version = 0) => Set(type, key, value, version);

    public static ulong GetULong(LocalUserDataType type, string key, ulong defaultValue = 0, int version = 0) => Get(type, key, defaultValue, version);

    public static void SetFloat(LocalUserDataType type, string key, float value, int version = 0) => Set(type, key, value, version);

    public static float GetFloat(LocalUserDataType type, string key, float defaultValue = 0, int version = 0) => Get(type, key, defaultValue, version);

    public static void SetDouble(LocalUserDataType type, string key, double value, int version = 0) => Set(type, key, value, version);

    public static double GetDouble(LocalUserDataType type, string key, double defaultValue = 0, int version = 0) => Get(type, key, defaultValue, version);

    public static void RemoveKey(LocalUserDataType type, string key) => ScopeOf(type)?.Remove(key);

    /// <summary>Whether there is a value of any kind and version.</summary>
    public static bool Contains(LocalUserDataType type, string key) => ScopeOf(type)?.Contains(key) == true;

    /// <summary>
    /// The constraint admits values without references, such as int or double. A string does not
    /// compile here, which is why SetString and SetBytes go to the scope directly.
    /// </summary>
    static void Set<T>(LocalUserDataType type, string key, T value, int version) where T : unmanaged => ScopeOf(type)?.Set(key, value, version);

    /// <summary>
    /// T comes from the fallback, so changing the type of a default in a getter above also changes
    /// the type that is asked of the scope.
    /// </summary>
    static T Get<T>(LocalUserDataType type, string key, T fallback, int version) where T : unmanaged =>
        ScopeOf(type) is { } scope ? scope.Get(key, fallback, version) : fallback;
}
