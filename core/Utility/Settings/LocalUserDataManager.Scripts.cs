/*
 * Passes each call on to the method of the same name without the ByLua ending, with the arguments
 * unchanged and in the same order. Nothing is checked or kept here, so what holds for those
 * methods holds for these: without a loaded scope a write is dropped and a read gives back the
 * default. The optional values are written out again in these signatures, and it is these that
 * reach the target, so a default changed there has to be changed here as well.
 */
namespace Orvex.Utility;

// Scripts know the values by these names.
partial class LocalUserDataManager
{
    public static void SetStringByLua(LocalUserDataType type, string key, string? value, int version = 0) => SetString(type, key, value, version);

    /// <summary>
    /// Without a loaded scope an omitted default gives an empty string, not null. A caller that
    /// must tell these apart passes null as the default.
    /// </summary>
    public static string? GetStringByLua(LocalUserDataType type, string key, string? defaultValue = "", int version = 0) => GetString(type, key, defaultValue, version);

    public static void SetBytesByLua(LocalUserDataType type, string key, byte[]? bytes, int version = 0) => SetBytes(type, key, bytes, version);

    /// <summary>
    /// The array passed in is the default, not a buffer to fill. Without a loaded scope the same
    /// array comes back, so writing into the result changes the caller's own.
    /// </summary>
    public static byte[]? GetBytesByLua(LocalUserDataType type, string key, byte[]? bytes = null, int version = 0) => GetBytes(type, key, bytes, version);

    public static void SetBoolByLua(LocalUserDataType type, string key, bool value, int version = 0) => SetBool(type, key, value, version);

    public static bool GetBoolByLua(LocalUserDataType type, string key, bool defaultValue = false, int version = 0) => GetBool(type, key, defaultValue, version);

    public static void SetIntByLua(LocalUserDataType type, string key, int value, int version = 0) => SetInt(type, key, value, version);

    public static int GetIntByLua(LocalUserDataType type, string key, int defaultValue = 0, int version = 0) => GetInt(type, key, defaultValue, version);

    public static void SetUIntByLua(LocalUserDataType type, string key, uint value, int version = 0) => SetUInt(type, key, value, version);

    public static uint GetUIntByLua(LocalUserDataType type, string key, uint defaultValue = 0, int version = 0) => GetUInt(type, key, defaultValue, version);

    public static void SetLongByLua(LocalUserDataType type, string key, long value, int version = 0) => SetLong(type, key, value, version);

    public static long GetLongByLua(LocalUserDataType type, string key, long defaultValue = 0, int version = 0) => GetLong(type, key, defaultValue, version);

    public static void SetULongByLua(LocalUserDataType type, string key, ulong value, int version = 0) => SetULong(type, key, value, version);

    public static ulong GetULongByLua(LocalUserDataType type, string key, ulong defaultValue = 0, int version = 0) => GetULong(type, key, defaultValue, version);

    public static void SetFloatByLua(LocalUserDataType type, string key, float value, int version = 0) => SetFloat(type, key, value, version);

    public static float GetFloatByLua(LocalUserDataType type, string key, float defaultValue = 0, int version = 0) => GetFloat(type, key, defaultValue, version);

    public static void SetDoubleByLua(LocalUserDataType type, string key, double value, int version = 0) => SetDouble(type, key, value, version);

    public static double GetDoubleByLua(LocalUserDataType type, string key, double defaultValue = 0, int version = 0) => GetDouble(type, key, defaultValue, version);

    /// <summary>
    /// Takes no version, because a value is removed by its key alone.
    /// </summary>
    public static void RemoveKeyByLua(LocalUserDataType type, string key) => RemoveKey(type, key);

    /// <summary>
    /// Asks by key alone, so true does not promise that a read of a certain type and version finds
    /// its value. An unloaded scope gives false.
    /// </summary>
    public static bool ContainsByLua(LocalUserDataType type, string key) => Contains(type, key);
}
