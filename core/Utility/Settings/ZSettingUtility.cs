/*
 * Finds the value of a setting by asking the table for its default text and its place, then
 * looking for the player's own value in a local scope or through ServerSettings. The getters
 * return that value or else the default, and tell through the out parameter whether the player had
 * none. The setters go through FindLocal and write to local scopes only. Table has to be set
 * before a value is read or written, and a local scope has to be loaded before its values are
 * found.
 */
using System.Globalization;
using DAraz;

namespace Orvex.Utility;

/// <summary>
/// The player's settings by id. The settings table says where a value is kept and what it is before the player changes it.
/// What is set here reaches the disk with the next save of the local settings.
/// </summary>
public static class ZSettingUtility
{
    /// <summary>
    /// Part of every stored key, so a change would leave the values players have already saved out
    /// of reach.
    /// </summary>
    public const string KEY_PREFIX = "Morv_SETID_";

    /// <summary>
    /// The default for numbers whose id has no usable row in the table. As it is below 0, a bool
    /// read this way is false.
    /// </summary>
    const int Unknown = -99999;

    static readonly Dictionary<int, string> settingDict_ = [];
    static ISettingTable? table;

    public static ISettingTable Table
    {
        get => table ?? throw new InvalidOperationException("No table of settings was set.");
        set => table = value;
    }

    /// <summary>Finds the player's value on the server by the setting's id; null while there is no player.</summary>
    public static Func<int, string?>? ServerSettings { get; set; }

    /// <summary>
    /// Id 7 gives "Morv_SETID_7". Each key is built once and then taken from the dictionary.
    /// </summary>
    public static string GetSettingKey(int type)
    {
        if (!settingDict_.TryGetValue(type, out var key))
            settingDict_.Add(type, key = string.Intern(KEY_PREFIX + type));
        return key;
    }

    public static int GetSettingValueIntById(int id, out bool isValueFromTable)
    {
        // Stays false for an id without a usable row, even when the result is Unknown, since no
        // table value is involved.
        isValueFromTable = false;
        if (!TryGetRow(id, out var text, out var storage))
            return LocalUserDataManager.GetInt(LocalUserDataManager.LocalUserDataType.Device, GetSettingKey(id), Unknown);
        // Text that is no whole number gives 0. The way through float rounds large defaults, so
        // 16777217 comes out as 16777216; the player's own values do not take this way.
        var value = (int)(float)ParseInt(text).GetValueOrDefault();
        if (storage != EnumSettingDataStorage.ServerData)
            return LocalUserDataManager.GetInt(ScopeOf(storage, id, out isValueFromTable), GetSettingKey(id), value);
        // Null when there is no player, no value, or text that is no whole number. In each case
        // the table's value is returned and reported as such.
        var own = ParseInt(GetServerDataStringByKey(id));
        isValueFromTable = own == null;
        return own ?? value;
    }

    public static float GetSettingValueFloatById(int id, out bool isValueFromTable)
    {
        isValueFromTable = false;
        if (!TryGetRow(id, out var text, out var storage))
            return LocalUserDataManager.GetFloat(LocalUserDataManager.LocalUserDataType.Device, GetSettingKey(id), Unknown);
        // The same path as for int, but the default is read as a float, so "0.5" stays 0.5 here
        // where the int getter makes it 0.
        var value = ParseFloat(text).GetValueOrDefault();
        if (storage != EnumSettingDataStorage.ServerData)
            return LocalUserDataManager.GetFloat(ScopeOf(storage, id, out isValueFromTable), GetSettingKey(id), value);
        var own = ParseFloat(GetServerDataStringByKey(id));
        isValueFromTable = own == null;
        return own ?? value;
    }

    /// <summary>Null for a value that is kept on the server and not there.</summary>
    public static string? GetSettingValueStringById(int id, out bool isValueFromTable)
    {
        isValueFromTable = false;
        // Without a usable row the default is an empty string, as there is no text that matches
        // Unknown.
        if (!TryGetRow(id, out var value, out var storage))
            return LocalUserDataManager.GetString(LocalUserDataManager.LocalUserDataType.Device, GetSettingKey(id));
        if (storage != EnumSettingDataStorage.ServerData)
            return LocalUserDataManager.GetString(ScopeOf(storage, id, out isValueFromTable), GetSettingKey(id), value);
        // The getters for numbers fall back to the table at this point, but this one does not. A
        // caller has to check for null even when the out parameter is true.
        var own = GetServerDataStringByKey(id);
        isValueFromTable = own == null;
        return own;
    }

    public static bool GetSettingValueBoolById(int id, out bool isValueFromTable) => GetSettingValueIntById(id, out isValueFromTable) > 0;

    public static int GetSettingValueInt(EnumSettingID type, out bool useDefault) => GetSettingValueIntById((int)type, out useDefault);

    public static bool GetSettingValueBool(EnumSettingID type, out bool useDefault) => GetSettingValueBoolById((int)type, out useDefault);

    public static float GetSettingValueFloat(EnumSettingID type, out bool useDefault) => GetSettingValueFloatById((int)type, out useDefault);

    public static string? GetSettingValueString(EnumSettingID type, out bool useDefault) => GetSettingValueStringById((int)type, out useDefault);

    /// <summary>Values that are kept on the server are not set here, as with the others.</summary>
    public static void SetSettingValueInt(int type, int value)
    {
        // Nothing is written or logged when the id has no row, its storage is unknown, or its
        // value belongs to the server.
        if (FindLocal(type) is { } scope)
            LocalUserDataManager.SetInt(scope, GetSettingKey(type), value);
    }

    /// <summary>
    /// Stored as an int because GetSettingValueBoolById reads an int and compares it with 0.
    /// </summary>
    public static void SetSettingValueBool(int type, bool value) => SetSettingValueInt(type, value ? 1 : 0);

    public static void SetSettingValueFloat(int type, float value)
    {
        if (FindLocal(type) is { } scope)
            LocalUserDataManager.SetFloat(scope, GetSettingKey(type), value);
    }

    public static void SetSettingValueString(int type, string value)
    {
        if (FindLocal(type) is { } scope)
            LocalUserDataManager.SetString(scope, GetSettingKey(type), value);
    }

    public static string? GetServerDataStringByKey(int key) => ServerSettings?.Invoke(key);

    static bool TryGetRow(int id, out string value, out EnumSettingDataStorage storage)
    {
        // False both for a missing row and for an unknown storage, but only the second is logged.
        // The getters then look in the device scope and leave the out values alone.
        if (!Table.TryGetSetting(id, out value, out storage))
            return false;
        if (IsKnown(storage))
            return true;
        ZDebug.LogError("Undefined EnumSettingDataStorage enum, id={0}", (int)storage);
        return false;
    }

    /// <summary>
    /// "and" binds tighter than "or", so this means the range from device to character, or the
    /// server.
    /// </summary>
    static bool IsKnown(EnumSettingDataStorage storage) => storage is >= EnumSettingDataStorage.ClientDeviceData and <= EnumSettingDataStorage.ClientCharacterData or EnumSettingDataStorage.ServerData;

    static LocalUserDataManager.LocalUserDataType ScopeOf(EnumSettingDataStorage storage, int id, out bool isEmpty)
    {
        // The cast needs both enums to give the local places the same numbers. Renumbering one
        // alone would send values to the wrong scope.
        var scope = (LocalUserDataManager.LocalUserDataType)storage;
        // A scope that is not loaded counts as empty too, so before login an account's setting
        // shows the table's value.
        isEmpty = !LocalUserDataManager.Contains(scope, GetSettingKey(id));
        return scope;
    }

    /// <summary>
    /// Makes the same checks as TryGetRow but without a log entry, and also turns down values of
    /// the server.
    /// </summary>
    static LocalUserDataManager.LocalUserDataType? FindLocal(int id) =>
        Table.TryGetSetting(id, out _, out var storage) && IsKnown(storage) && storage != EnumSettingDataStorage.ServerData
            ? (LocalUserDataManager.LocalUserDataType)storage : null;

    /// <summary>
    /// Null for missing text, fractions and numbers too large for an int, such as "3000000000", so
    /// that callers can tell them from a real 0.
    /// </summary>
    static int? ParseInt(string? text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : null;

    /// <summary>
    /// A comma only groups digits and is no decimal sign: "1,000.5" gives 1000.5, and "1,5" gives
    /// 15.
    /// </summary>
    static float? ParseFloat(string? text) =>
        float.TryParse(text, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var value) ? value : null;
}
