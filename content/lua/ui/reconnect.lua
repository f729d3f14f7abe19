-- Covers the screen while the connection is lost. Opened with an action, it leaves the next try to the player.
local Reconnect = class("Reconnect")

function Reconnect:OnOpen(retry)
    local lang = Orvex.Module.StringPoolManager.Lang
    self.ui.lab_text.text = lang(retry and "ReconnectFailed" or "ReconnectText")
    self.ui.lab_button.text = lang(retry and "ReconnectRetry" or "CharacterLeave")
    self.ui.btn_go:AddListener(function()
        if not retry then return require("login.session").SignOut() end
        Z.UIMgr:Close("reconnect")
        retry:Invoke()
    end)
end

return Reconnect
