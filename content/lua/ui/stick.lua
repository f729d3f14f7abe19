-- Steers and aims by finger.
local Fingers = Orvex.ZInput.ZTouchManager.Instance
local Stick = class("Stick", require("ui.view"))

local function show(group, isShown)
    group.Alpha, group.BlocksRaycasts = isShown and 1 or 0, isShown
end

function Stick:OnOpen()
    self.ui.aim:SetCancelRect(self.ui.img_cancel.RectTransform)
    self:On("FINGERS_CHANGED", self.Refresh)
    self:On("OpenSkillRoulette", function(_, slot, isAiming)
        self.ui.aim:SetSlotId(slot)
        show(self.ui.group_aim, isAiming)
    end)
    self:Refresh()
end

function Stick:Refresh() show(self.ui.group, Fingers.IsByFinger) end

return Stick
