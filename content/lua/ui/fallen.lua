-- Covers the world while the player's character lies there dead, and says how it goes on.
local DARKEN, BRIGHTEN = 1.2, 0.6
local Fallen = class("Fallen", require("ui.view"))

function Fallen.Init()
    Z.Events.Add("OnDead", function() Z.UIMgr:Open("fallen") end, Fallen)
end

function Fallen:OnOpen()
    self:Text(self.ui.lab_title, "Fallen")
    self:Text(self.ui.lab_hope, "FallenHope")
    self.ui.aftertreatment_blow:SetFlicker()
    self.ui.motween_all:DoCanvasGroup(1, DARKEN, false, nil)
    self:On("OnResurrection", function() self.ui.motween_all:DoCanvasGroup(0, BRIGHTEN, false, function() self:Close() end) end)
    self:On("OnLeaveScene", self.Close)
end

return Fallen
