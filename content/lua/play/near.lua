-- The uuids of all players within 30 metres, the nearest first; the player is one of them. Or of all entities of another kind.
local Entities, PLAYER = Orvex.ZGame.DamageDataMgr, 10

return function(kind)
    local near, uuids = Entities.GetNearEntityByType(kind or PLAYER), {}
    for i = 0, near.Count - 1 do uuids[i + 1] = math.tointeger(near[i]) end
    near:Recycle()
    return uuids
end
