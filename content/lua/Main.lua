-- The client loads this module when the game starts and calls Main once. By then all classes of the system are there, but no
-- tables and no screens: the first screen opens in Z.Game.LateInit.

Z = {
    Events = require("utility.events"),
    Game = require("game"),
    UIMgr = require("ui.ui_mgr"),
    ContainerMgr = require("data.container_mgr"),
    DataMgr = require("data.data_mgr"),
    -- Modules in "vm", by their names.
    VMMgr = { GetVM = function(name) return require("vm." .. name) end },
}
require("lua_bridge")

function Main()
    require("net.connection").Init()
end

-- After every scene that was loaded.
function OnLevelWasLoaded(buildIndex)
    Z.Events.Send("LEVEL_LOADED", buildIndex)
end
