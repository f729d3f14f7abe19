-- After dark a lantern burns in the fishers' boat.
local BAY, LANTERN, MORNING, EVENING = 103, 801, 5.5, 18.5
local Land, Streaming, Time = require("vm.map"), Orvex.Streaming.StreamingManager.Instance, Orvex.Utility.ZServerTime.Instance
local Fishers = {}

local function Look()
    if Land.scene ~= BAY then return end
    local hour = Time:GetWeatherCurTime()
    Streaming:RefreshSceneObjState(LANTERN, hour < MORNING or hour > EVENING)
end

function Fishers.Init()
    Z.Events.Add("OnEnterScene", Look, Fishers)
    Z.Events.Add("ON_ENTER_OR_EXIT_ZONE", Look, Fishers)
end

return Fishers
