-- After dark a lantern burns in the fishers' boat.
local BAY, LANTERN = 103, 801
local Land, Streaming = require("vm.map"), Orvex.Streaming.StreamingManager.Instance
local Fishers = {}

local function Look()
    local environment = Halvor.Rendering.FarshoreEnvInterface.instance
    if Land.scene == BAY and environment then Streaming:RefreshSceneObjState(LANTERN, not environment:IsDaytime()) end
end

function Fishers.Init()
    Z.Events.Add("OnEnterScene", Look, Fishers)
    Z.Events.Add("ON_ENTER_OR_EXIT_ZONE", Look, Fishers)
end

return Fishers
