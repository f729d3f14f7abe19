local Store = require("settings.store")
local Sounds = Orvex.ZAdare.ZAdareMgr.Instance

local function volume(name, id, parameter)
    return {
        name = name,
        range = { 0, 100 },
        get = function() return Store.Get(id) end,
        set = function(value)
            Store.Set(id, value)
            Sounds:SetVcaVolume(value, parameter, false)
        end,
    }
end

return {
    title = "SettingsSound",
    rows = {
        volume("SettingsMaster", 1, "Master_Volume"),
        volume("SettingsMusic", 2, "BGM_Volume"),
        volume("SettingsEffects", 3, "SFX_Volume"),
        volume("SettingsVoices", 4, "Voice_Volume"),
        volume("SettingsInterface", 5, "UI_Volume"),
    },
}
