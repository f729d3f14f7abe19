-- The client leads the player back into the world by itself. Here it tells how that goes.
local Connection = {}

function Connection.Init()
    local Ctrl = Quilmet.ZRpc.ZRpcCtrl
    Ctrl.SetSetConnectionFlagFunc(function(channel, isConnecting) Z.Events.Send("CONNECTING", channel, isConnecting) end)
    Ctrl.SetOpenConnectFailedPanelFunc(function(retry) Z.UIMgr:Open("reconnect", retry) end)
end

return Connection
