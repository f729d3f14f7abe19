-- Covers the screen while the connection is lost. Opened with an action, it lets the player decide when to try again.
local Reconnect = class("Reconnect")

function Reconnect:OnOpen(retry)
    self.ui.btn_retry.Scenode:SetActive(retry ~= nil)
    self.ui.btn_retry:AddListener(function()
        Z.UIMgr:Close("reconnect")
        retry:Invoke()
    end)
end

return Reconnect
