local Store, Speeds = require("settings.store"), require("settings.speeds")

return {
    rows = {
        Speeds.Row("SettingsTurnSpeed", Speeds.Mouse[1]),
        Speeds.Row("SettingsTiltSpeed", Speeds.Mouse[2]),
        Store.Switch("SettingsShaking", 1014, 1015),
        Store.Switch("SettingsSkillCamera", 1021),
        Store.Switch("SettingsLockTarget", 1001),
        Store.Switch("SettingsSightTarget", 1013),
        Store.Switch("SettingsFreePointer", 1023),
    },
}
