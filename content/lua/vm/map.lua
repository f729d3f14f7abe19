-- What the client tells about the map.
local Map = {}

-- The values are the client's again after the call.
function Map.SetAreaData(data)
    Map.area = tonumber(data.areaId)
end

function Map.Init()
    Z.Events.Add("OnEnterScene", function(_, scene) Map.scene = scene end)
end

return Map
