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
    -- Before the first body: all who live in the world are moved and drawn together, however many they are.
    Orvex.Core.Wrap.GameContext.UseECSModel = true
    -- The server's dates are in this zone, which a sign-out forgets.
    Z.Events.Add("OnEnterGame", function() Orvex.Utility.ZServerTime.Instance.ServiceTimeZone = "Etc/UTC" end)
    require("net.connection").Init()
end

-- After every scene that was loaded.
function OnLevelWasLoaded(buildIndex)
    Z.Events.Send("LEVEL_LOADED", buildIndex)
end
