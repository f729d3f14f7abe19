-- Covers the screen while the connection is lost. Opened with an action, it leaves the next try to the player.
local Session = require("login.session")
local Reconnect = class("Reconnect", require("ui.view"))

function Reconnect:OnOpen()
    Z.UIMgr:Close("photo")
    -- As far as he runs meanwhile the server would set him back.
    Orvex.ZGame.ZPathFindingMgr.Instance:StopPathFinding(false)
end

function Reconnect:OnShow(retry)
    self:Text(self.ui.lab_text, retry and "ReconnectFailed" or "ReconnectText")
    self:Text(self.ui.lab_button, retry and "ReconnectRetry" or "CharacterLeave")
    self.ui.btn_go:AddListener(function()
        if not retry then return Session.SignOut() end
        self:Close()
        retry:Invoke()
    end)
end

return Reconnect
