local Input, Gamepad = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputDeviceType.Joystick
local Keys = require("settings.keys")

return {
    title = "KeysGamepad",
    isShown = function() return Keys.isShown() and Input.InputDeviceService:GetDevices(Gamepad).Count > 0 end,
    rows = Keys.of(true),
}
