-- The client leads the player back into the world by itself, as often as makes sense. What is left is for the player.
local Session = require("login.session")
local Connection = {}

-- A server that is back after an end knows nobody; then the session signs in anew by itself.
local function onKickedOut()
    if Session.IsIn() then Session.SignOut("SignInKicked") end
end

function Connection.Init()
    Z.Events.Add("KICK_OFF_SERVER", onKickedOut)
    -- No scene could be entered.
    Z.Events.Add("KICK_OFF_CLIENT", onKickedOut)
    Quilmet.ZRpc.ZRpcCtrl.SetOpenConnectFailedPanelFunc(function(retry)
        -- Without an action there is no way back.
        if retry then Z.UIMgr:Open("reconnect", retry) else onKickedOut() end
    end)
end

return Connection
