-- The keys of the views.
local views = require("ui.views")
local Input = Orvex.ZInput.ZInputManager.Instance
local Modes, Typing = Orvex.ZInput.ZInputMapModeMgr.Instance, Orvex.ZInput.EInputMode.Default
local JustPressed, IsOnPad = Orvex.ZInput.EInputActionEventType.ButtonJustPressed, require("play.keys").IsOnPad

local Keys = {}

function Keys:OnBack()
    -- Who types ends only that. The field hears the keyboard alone.
    if Modes.InputMode == Typing and Z.UIMgr:IsInWorld() and not IsOnPad() then return end
    if not Z.UIMgr:Back() then Z.UIMgr:Press("settings") end
end

-- A key that counts while a view is open, and calls deed(view, data).
function Keys.While(name, event, action, deed)
    Input:AddInputEventDelegate(function(data)
        local view = Z.UIMgr.open[name]
        if view and view.isReady then deed(view, data) end
    end, event, action)
end

local Pads, Element = Orvex.ZInput.ZJoystickManager.Instance, Orvex.ZInput.GamepadElement

-- Among mounts the cross of a gamepad chooses, and opens nothing.
local function isChoosing() return Z.UIMgr.open.mounts and (Pads:GetButton(Element.DPadLeft) or Pads:GetButton(Element.DPadRight)) end

function Keys.Init()
    Z.Events.Add("InputUIBackKey", Keys.OnBack, Keys)
    for name, view in pairs(views) do
        if view.key then Input:AddInputEventDelegate(function() if not isChoosing() then Z.UIMgr:Press(name) end end, JustPressed, view.key) end
    end
end

return Keys
