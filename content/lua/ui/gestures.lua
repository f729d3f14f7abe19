-- A wheel of gestures: the pointer or the right stick points at one, a click makes it.
local Play = require("play.gestures")
local Pads, Device = Orvex.ZInput.ZJoystickManager.Instance, Orvex.ZInput.EInputDeviceType
local Watcher, Element = Orvex.ZInput.ZInputManager.Instance.InputDeviceWatcher, Orvex.ZInput.GamepadElement
local SMALLEST = 0.1
local Gestures = class("Gestures", require("ui.view"))

-- A stick that was let go leaves its choice.
local function isPointing()
    return Watcher.InputDeviceType ~= Device.Joystick
        or math.abs(Pads:GetAxis(Element.RightStickX)) > SMALLEST or math.abs(Pads:GetAxis(Element.RightStickY)) > SMALLEST
end

function Gestures:OnOpen()
    self.all = Play.All()
    for place, id in ipairs(self.all) do
        self:Text(self.ui["lab_" .. place], function() return Play.NameOf(id) end)
    end
    self.ui.wheel:SwitchCheck(true)
    StartCoroutine(self.Follow, self)
    self.ui.btn_pick:AddListener(function()
        self:Close()
        if self.all[self.chosen] then Play.Play(self.all[self.chosen]) end
    end)
end

-- The wheel tells of changes alone: it may open under the pointer, and a stick may be pushed to where that rests.
function Gestures:Follow()
    WaitForSeconds(0)
    while not self.isClosed do
        if isPointing() then self:Choose(self.ui.wheel.SelectAreaIndex + 1) end
        WaitForSeconds(0)
    end
end

function Gestures:Choose(chosen)
    if self.chosen == chosen then return end
    self.chosen = chosen
    for place in ipairs(self.all) do
        self.ui["img_" .. place]:SetImage(place == chosen and "ui/parts/row_chosen" or "ui/parts/row")
    end
end

return Gestures
