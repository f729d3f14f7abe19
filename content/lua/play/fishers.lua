-- After dark a lantern burns in the fishers' boat.
local BAY, LANTERN, HEED = 103, 801, 2
local Land, Streaming = require("vm.map"), Orvex.Streaming.StreamingManager.Instance
local isLooking = false
local Fishers = {}

-- Until the player leaves.
local function keepLooking()
    if isLooking or Land.scene ~= BAY then return end
    isLooking = true
    StartCoroutine(function()
        repeat
            local hour = Orvex.LuaAsyncBridge.GetCurWeatherTime24()
            Streaming:RefreshSceneObjState(LANTERN, hour < 6 or hour > 18)
            WaitForSeconds(HEED)
        until Land.scene ~= BAY
        isLooking = false
    end)
end

function Fishers.Init() Z.Events.Add("OnEnterScene", keepLooking, Fishers) end

return Fishers
