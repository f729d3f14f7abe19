local Store = require("settings.store")
local Sounds, Speech = Orvex.ZAdare.ZAdareMgr.Instance, Orvex.SDK.Wrap.ZVoice
local MASTER, SPEECH, MICROPHONE = 1, 13, 14

-- Speech doesn't go through the mixer.
local function setSpeech()
    Speech.SpeakerVolume = Store.Get(MASTER) * Store.Get(SPEECH) / 10000
    Speech.MicVolume = Store.Get(MICROPHONE) / 100
end

local function volume(name, id, parameter)
    return {
        name = name,
        range = { 0, 100 },
        get = function() return Store.Get(id) end,
        set = function(value)
            Store.Set(id, value)
            if parameter then Sounds:SetVcaVolume(value, parameter, false) end
            if id == MASTER or not parameter then setSpeech() end
        end,
    }
end

return {
    rows = {
        volume("SettingsMaster", MASTER, "Master_Volume"),
        volume("SettingsMusic", 2, "BGM_Volume"),
        volume("SettingsEffects", 3, "SFX_Volume"),
        volume("SettingsOthers", 12, "P3_Volume"),
        volume("SettingsVoices", 4, "Voice_Volume"),
        volume("SettingsInterface", 5, "UI_Volume"),
        { title = "SettingsSpeech" },
        volume("SettingsSpeechHeard", SPEECH),
        volume("SettingsMicrophone", MICROPHONE),
    },
    -- Nobody can be heard before.
    Init = function() Z.Events.Add("Voice_JoinRoom", setSpeech) end,
}
