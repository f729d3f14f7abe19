-- Chooses whom to ride, by clicks or as an answer in a talk.
local Riding = require("play.mounts")
local KeyHint, Keys = require("ui.key_hint"), require("ui.keys")
local Event = Orvex.ZInput.EInputActionEventType
local Pads, Element = Orvex.ZInput.ZJoystickManager.Instance, Orvex.ZInput.GamepadElement
local NAVIGATE, CONFIRM = 38, 104
local Mounts = class("Mounts", require("ui.view"))

function Mounts:OnOpen()
    local hints = {}
    self.ui.btn_away:AddListener(function() self:Close() end)
    for place, kind in ipairs(Riding.Kinds) do
        local button = self.ui["btn_" .. place]
        self:Text(self.ui["lab_" .. place], function() return Riding.Row(kind).Name end)
        button:AddListener(function() self:Call(place) end)
        button.OnPointEnterEvent:AddListener(function() self:Choose(place) end)
        hints[self.ui["key_" .. place]] = CONFIRM
    end
    KeyHint.Follow(self, hints)
    self:Choose(1)
    StartCoroutine(self.Follow, self)
end

function Mounts:Choose(place)
    self.chosen = place
    for i in ipairs(Riding.Kinds) do self.ui["comp_" .. i].Scenode:SetActive(i == place) end
end

function Mounts:Turn(way) self:Choose((self.chosen - 1 + way) % #Riding.Kinds + 1) end

-- To the left and right the cross has another action.
function Mounts:Follow()
    while not self.isClosed do
        if Pads:GetButtonDown(Element.DPadLeft) then self:Turn(-1) elseif Pads:GetButtonDown(Element.DPadRight) then self:Turn(1) end
        WaitForSeconds(0)
    end
end

function Mounts:Call(place)
    self:Close()
    Riding.Call(Riding.Kinds[place])
end

Keys.While("mounts", Event.ButtonJustPressed, CONFIRM, function(view) view:Call(view.chosen) end)
Keys.While("mounts", Event.AxisJustChanged, NAVIGATE, function(view, wheel) view:Turn(wheel:GetAxis() > 0 and -1 or 1) end)

return Mounts
