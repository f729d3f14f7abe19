-- What the client tells about the map.
-- entities: all that the map shows, by uuid
local Map = { entities = {} }

-- The values are the client's again after the call.
function Map.SetAreaData(data)
    Map.area = tonumber(data.areaId)
end

function Map.Init()
    Z.Events.Add("OnEnterScene", function(_, scene) Map.scene = scene end)
    Z.Events.Add("MAP_ENTITY_CHANGED", function(_, entity, isThere) Map.entities[entity] = isThere or nil end)
end

return Map
