namespace Orvex.Utility;

/// <summary>The configured settings.</summary>
public interface ISettingTable
{
    /// <summary>The default of a setting, and where the player's own value is kept. A missing one is logged.</summary>
    bool TryGetSetting(int id, out string value, out EnumSettingDataStorage storage);
}
