-- The uuids of all players within 30 metres, the nearest first. The player is one of them.
local Entities, PLAYER = Orvex.ZGame.DamageDataMgr, 10

return function()
    local near, players = Entities.GetNearEntityByType(PLAYER), {}
    for i = 0, near.Count - 1 do players[i + 1] = math.tointeger(near[i]) end
    near:Recycle()
    return players
end
