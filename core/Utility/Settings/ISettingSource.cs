namespace Orvex.Utility;

/// <summary>What the settings need of the layers above.</summary>
public interface ISettingSource
{
    /// <summary>The configured default of a setting, and where the player's own value is kept. A missing one is logged.</summary>
    bool TryGetSetting(int id, out string value, out EnumSettingDataStorage storage);

    /// <summary>The player's value on the server; null when there is none, or no player.</summary>
    string? GetServerSetting(int id);
}
