using Orvex.Utility;
using Orvex.ZGame;
using Sonvex;
using VeltEngine;
using Zproto;

namespace Orvex.ZAdare;

// What the game tells all sounds: states, parameters, and how loud the player wants them.
partial class ZAdareMgr
{
    const string STATE_NAME_COMBAT = "CombatState", COMBAT_STATE_DEFAULT = "NonCombat", COMBAT_STATE_COMBAT = "Combat";
    const string MuteParameter = "master_volume";

    /// <summary>Volumes, by which parameters and stored values are named; the first ones have a setting each.</summary>
    public static readonly IReadOnlyList<string> VCA_TAGS =
        ["Master_Volume", "BGM_Volume", "SFX_Volume", "Voice_Volume", "UI_Volume", "P3_Volume", "PlayerVoiceReception_Volume", "PlayerVoiceTransmission_Volume"];
    public static readonly IReadOnlyList<int> VCA_SET_ID = [1, 2, 3, 4, 5, 12];

    bool isPaused_, isMuted_;

    /// <summary>Nothing new begins meanwhile, except loops, music and voices.</summary>
    public bool IsPaused
    {
        get => isPaused_;
        set
        {
            if (value == isPaused_)
                return;
            isPaused_ = value;
            SoundEngine.Post(value ? "PauseAll" : "ResumeAll", listenerHost);
        }
    }

    public bool IsMuted
    {
        get => isMuted_;
        set
        {
            if (value == isMuted_)
                return;
            isMuted_ = value;
            SoundEngine.SetParameter(MuteParameter, value ? 0 : 1);
        }
    }

    /// <param name="volume">0 to 100.</param>
    public void SetVcaVolume(float volume, string vcaTag, bool saveToSetting)
    {
        SoundEngine.SetParameter(vcaTag, Math.Clamp(volume, 0, 100));
        if (!saveToSetting)
            return;
        Preferences.SetFloat(vcaTag, volume);
        Preferences.Save();
    }

    /// <summary>Takes the volumes of the player's settings, each of which can be switched off.</summary>
    public void SetAllVcaTagVolume()
    {
        for (var i = 0; i < VCA_SET_ID.Count; i++)
        {
            var id = VCA_SET_ID[i];
            var scope = ZSettingUtility.Table.TryGetSetting(id, out _, out var storage) && storage != EnumSettingDataStorage.ServerData
                ? (LocalUserDataManager.LocalUserDataType)storage : LocalUserDataManager.LocalUserDataType.Device;
            var isOn = LocalUserDataManager.GetInt(scope, $"Morv_VOLSWITCH_{id}", 1) == 1;
            SetVcaVolume(isOn ? ZSettingUtility.GetSettingValueFloatById(id, out _) : 0, VCA_TAGS[i], false);
        }
    }

    public Result SetState(string stateName, string stateValue) => SoundEngine.SetState(stateName, stateValue);

    public void SetSwitch(string group, string switchState, Scenode? target) => SoundEngine.SetSwitch(group, switchState, target!);

    public void SetRTPCValue(string name, float v, bool logDebug = false) => SoundEngine.SetParameter(name, v);

    /// <summary>For one play only.</summary>
    public void SetRTPCValue(string name, float v, uint playingId) => SoundEngine.SetParameter(name, v, playingId);

    public void SetCombatState(bool isInCombat) => SetState(STATE_NAME_COMBAT, isInCombat ? COMBAT_STATE_COMBAT : COMBAT_STATE_DEFAULT);

    /// <param name="stateValue">Empty: what the player's attributes say.</param>
    public void RefreshOverrideCombatState(ZEntity player, string? stateValue)
    {
        if (string.IsNullOrEmpty(stateValue))
            SetCombatState(player.GetAttr<int>(EAttrType.AttrCombatState, true) > 0);
        else
            SetState(STATE_NAME_COMBAT, stateValue);
    }
}
