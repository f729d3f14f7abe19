-- All events of the client arrive here, each with a name and up to five values. Some ask for something, the others go on to
-- whoever listens to them.
LuaBridge = {}
BridgeDataCache = {}

local requests = {
    -- Events that are for scripts alone.
    DISPATCH_EVENT = function(name, ...) Z.Events.Send(name, ...) end,
    DISPATCH_COROEVENT = function(name, ...) Z.Events.SendInCoroutines(name, ...) end,
    -- Functions of the modules in "vm", with the values of the call.
    ON_CALL_VM_FUNC = function(vm, name) require("vm." .. vm)[name](BridgeDataCache) end,
    ON_OPEN_UI = function(view) Z.UIMgr:Open(view, BridgeDataCache) end,
    ON_CLOSE_UI = function(view) Z.UIMgr:Dismiss(view) end,
    UI_UPDATE_CAMERA_STATE = function() Z.UIMgr:Refresh() end,
}

function LuaBridge.SendLuaEvent(name, ...)
    local request = requests[name]
    if request then request(...) else Z.Events.Send(name, ...) end
end
