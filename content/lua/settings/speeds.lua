-- How fast the view and a gamepad's pointer move, in percent of the usual speed. The device that the player uses counts.
local Store = require("settings.store")
local Watcher, Device = Orvex.ZInput.ZInputManager.Instance.InputDeviceWatcher, Orvex.ZInput.EInputDeviceType
local Bridge, Member, Mouse = Orvex.LuaAsyncBridge, Orvex.ZGame.EContextMember, Orvex.ZInput.ZMouseManager.Instance

-- Numbers of settings: sideways, up and down, and the pointer.
local Speeds = { Mouse = { 1005, 1006 }, Gamepad = { 1026, 1027, 1028 } }

local function apply()
    local isOnPad = Watcher.InputDeviceType == Device.Joystick
    local present = isOnPad and Speeds.Gamepad or Speeds.Mouse
    Bridge.UpdatePlayerCameraSpeed(Member.CameraRotRateX, Store.Get(present[1]) / 100)
    Bridge.UpdatePlayerCameraSpeed(Member.CameraRotRateY, Store.Get(present[2]) / 100)
    if isOnPad then Mouse:SetMouseSpeed(Store.Get(present[3]) / 100) end
end

function Speeds.Row(name, id)
    return {
        name = name,
        range = { 20, 300 },
        get = function() return Store.Get(id) end,
        set = function(value)
            Store.Set(id, value)
            apply()
        end,
    }
end

function Speeds.Init()
    Z.Events.Add("ON_DEVICE_TYPE_CHANGE", apply)
    -- A new camera has the usual speed.
    Z.Events.Add("OnEnterScene", apply)
end

return Speeds
