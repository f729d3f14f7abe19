local Input, Gamepad = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputDeviceType.Joystick
local Keys, Store, Speeds = require("settings.keys"), require("settings.store"), require("settings.speeds")
local NameOfHeld = require("play.keys").NameOfHeld

-- A button that is held while others are pressed. What the new one did goes to the old one.
local function held(slot, name)
    return {
        name = name,
        -- The present one comes first.
        choices = function()
            local flags, names = Input:GetGamePadModifiers(slot), {}
            for i = 0, flags.Count - 1 do names[i + 1] = NameOfHeld(flags[i]) end
            return names
        end,
        get = function() return 1 end,
        set = function(place)
            Input:ChangeGamePadModifier(slot, Input:GetGamePadModifiers(slot)[place - 1])
            Z.Events.Send("SETTINGS_CHANGED")
        end,
    }
end

local keys, rows = Keys.of(true), {
    Speeds.Row("SettingsTurnSpeed", Speeds.Gamepad[1]),
    Speeds.Row("SettingsTiltSpeed", Speeds.Gamepad[2]),
    Speeds.Row("SettingsPointerSpeed", Speeds.Gamepad[3]),
    Store.Switch("SettingsHum", 1029),
    { title = "KeysTitle" },
}
table.move(keys, 1, #keys, #rows + 1, rows)
table.insert(rows, #rows, held(0, "KeysHeld"))
table.insert(rows, #rows, held(1, "KeysAlsoHeld"))

return {
    isShown = function() return Keys.isShown() and Input.InputDeviceService:GetDevices(Gamepad).Count > 0 end,
    rows = rows,
}
