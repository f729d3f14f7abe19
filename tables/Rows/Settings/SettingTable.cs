/*
 * Answers setting lookups from the loaded settings table, giving an empty value and the default
 * storage on failure.
 */
using Halvor;
using Orvex.Utility;

namespace Orvex;

/// <summary>Shows the settings table to the core library.</summary>
sealed class SettingTable : ISettingTable
{
    public bool TryGetSetting(int id, out string value, out EnumSettingDataStorage storage)
    {
        (value, storage) = ("", default);
        // A null table yields null, which is not true either, so it reads as a missing setting.
        if (SettingsTableBase.GetTable(false)?.TryGetValue(id, out var row) != true)
            return false;
        (value, storage) = (row!.Value, (EnumSettingDataStorage)row.DataStorage);
        return true;
    }
}
