-- The client leads the player back into the world by itself, as often as makes sense. What is left is for the player.
local Session, Notices = require("login.session"), require("ui.notices")
local Ctrl, WORLD = Quilmet.ZRpc.ZRpcCtrl, 1
local Connection = {}

-- A server that is back after an end knows nobody; then the session signs in anew by itself.
local function onKickedOut()
    if Session.IsIn() then Session.SignOut("SignInKicked") end
end

function Connection.Init()
    Z.Events.Add("KICK_OFF_SERVER", onKickedOut)
    -- No scene could be entered.
    Z.Events.Add("KICK_OFF_CLIENT", onKickedOut)
    Ctrl.SetSetConnectionFlagFunc(function(channel, isConnecting)
        if channel == WORLD then Notices.Wait("world", isConnecting) end
    end)
    Ctrl.SetOpenConnectFailedPanelFunc(function(retry)
        -- Without an action there is no way back.
        if retry then Z.UIMgr:Open("reconnect", retry) else onKickedOut() end
    end)
end

return Connection
