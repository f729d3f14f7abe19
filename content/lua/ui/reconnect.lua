-- Covers the screen while the connection is lost. Opened with an action, it leaves the next try to the player.
local Session = require("login.session")
local Lang = Orvex.Module.StringPoolManager.Lang
local Reconnect = class("Reconnect")

function Reconnect:OnOpen(retry)
    self.ui.lab_text.text = Lang(retry and "ReconnectFailed" or "ReconnectText")
    self.ui.lab_button.text = Lang(retry and "ReconnectRetry" or "CharacterLeave")
    self.ui.btn_go:AddListener(function()
        if not retry then return Session.SignOut() end
        Z.UIMgr:Close("reconnect")
        retry:Invoke()
    end)
end

return Reconnect
