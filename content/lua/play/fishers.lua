-- After dark a lantern burns in the fishers' boat.
local BAY, LANTERN = 103, 801
local Land, Streaming = require("vm.map"), Orvex.Streaming.StreamingManager.Instance
local Fishers = {}

local function Look()
    local hour = Orvex.LuaAsyncBridge.GetCurWeatherTime24()
    if Land.scene == BAY then Streaming:RefreshSceneObjState(LANTERN, hour < 6 or hour > 18) end
end

function Fishers.Init()
    Z.Events.Add("OnEnterScene", Look, Fishers)
    Z.Events.Add("ON_ENTER_OR_EXIT_ZONE", Look, Fishers)
end

return Fishers
