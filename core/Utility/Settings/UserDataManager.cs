/*
 * Hands values to the engine's Preferences and turns the kinds without a call of their own into
 * ones that have it: a bool becomes an int, a long or double becomes text. A value therefore has
 * to be read with the method that matches its setter. Unlike the local settings, there are no
 * scopes or versions here, only one space of keys.
 */
using System.Globalization;
using VeltEngine;

namespace Orvex.Utility;

/// <summary>The engine's stored preferences with more kinds of values.</summary>
public static class UserDataManager
{
    public const string KEY_PREFIX = ZSettingUtility.KEY_PREFIX;

    static readonly Dictionary<ECommonUserDataDefine, string> userDefineCache_ = new(5);

    public static string ConvertUserDefine(ECommonUserDataDefine e)
    {
        // The key is made from the number, not the name: a member with value 3 gives "Common3".
        // Renumbering the enum would cut stored values off from their keys.
        if (!userDefineCache_.TryGetValue(e, out var key))
            userDefineCache_.Add(e, key = "Common" + (int)e);
        return key;
    }

    /// <summary>
    /// Id 12 gives "Morv_SETID_12", the same text as ZSettingUtility.GetSettingKey, but built anew
    /// at each call.
    /// </summary>
    public static string ConvertUserSettingDefine(int e) => KEY_PREFIX + e;

    public static void SetString(string key, string value) => Preferences.SetString(key, value);

    public static string GetString(string key, string defaultValue = "") => Preferences.GetString(key, defaultValue);

    public static void SetBool(string key, bool value) => Preferences.SetInt(key, value ? 1 : 0);

    /// <summary>
    /// Negative numbers count as false, as 0 does.
    /// </summary>
    public static bool GetBool(string key, bool defaultValue = false) => Preferences.GetInt(key, defaultValue ? 1 : 0) > 0;

    public static void SetInt(string key, int value) => Preferences.SetInt(key, value);

    public static int GetInt(string key, int defaultValue = 0) => Preferences.GetInt(key, defaultValue);

    public static void SetLong(string key, long value) => Preferences.SetString(key, value.ToString(CultureInfo.InvariantCulture));

    /// <summary>
    /// Text that is not a whole number, such as "1.5", gives the default instead of an exception.
    /// </summary>
    public static long GetLong(string key, long defaultValue = 0) =>
        long.TryParse(Preferences.GetString(key), CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public static void SetFloat(string key, float value) => Preferences.SetFloat(key, value);

    public static float GetFloat(string key, float defaultValue = 0) => Preferences.GetFloat(key, defaultValue);

    /// <summary>
    /// The invariant culture writes 1.5 with a point in any language, so the value can still be
    /// read after the player changes the device's language.
    /// </summary>
    public static void SetDouble(string key, double value) => Preferences.SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public static double GetDouble(string key, double defaultValue = 0) =>
        double.TryParse(Preferences.GetString(key), CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public static void RemoveKey(string key) => Preferences.DeleteKey(key);

    public static bool Contains(string key) => Preferences.HasKey(key);

    public static void Save() => Preferences.Save();

    public static void Sync() => Preferences.Save();

    /// <summary>Also forgets which versions the local settings and caches have: the next start deletes both.</summary>
    public static void ClearAll() => Preferences.DeleteAll();
}
