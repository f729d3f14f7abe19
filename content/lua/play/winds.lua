-- Rising air lifts whoever floats or glides in it.
local Moves, Entities = Orvex.ZGame.ZMoveDataMgr, Orvex.ZGame.ZEntityMgr.Instance
local PASS, ZONE, BLOWS = 102, 5, 1
local Land = require("vm.map")
local Winds = {}

-- By their zones: metres a second, and how high it reaches.
local winds = {
    [901] = { lift = 7, height = 197 },
    [902] = { lift = 6, height = 146 },
    [903] = { lift = 6, height = 200 },
    [904] = { lift = 7, height = 166 },
}

function Winds.Init()
    Z.Events.Add("ON_ENTER_OR_EXIT_ZONE", function(_, isInside, zone)
        local wind = Land.scene == PASS and winds[zone]
        if not wind or not Entities.PlayerEnt then return end
        if isInside then
            Moves.WindZoneAttachVelocity(Entities.PlayerUuid, Entities:GetLevelEntityUuid(ZONE, zone, true), wind.lift, wind.height)
        else
            Moves.StopAttachVelocity(Entities.PlayerUuid, BLOWS)
        end
    end, Winds)
end

return Winds
