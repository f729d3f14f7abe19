-- Sowing, watering, picking, and lamps: what furniture lets the player do.
local Deeds, Service = require("play.deeds"), require("net.service")
local TEND, WEAVE, WEAVING = 57, 5, 10508
local service = Service.New("Gardens", 78137110, { Tend = 1 })
local Gardens = {}

function Gardens.Init()
    Deeds.begin[TEND] = function(uuid, deed)
        local piece = require("play.homes").Service():GetHouseItemStructure(uuid)
        if not piece then return end
        StartCoroutine(function()
            local reply = service:Call("Tend", "Zgardens.TendRequest", { Uuid = piece.Uuid, Deed = tonumber(deed) }, "Zgardens.TendReply")
            if not reply then return end
            local result = reply.Result or 0
            if result == 0 and tonumber(deed) == WEAVE then result = WEAVING end
            if result ~= 0 then Z.UIMgr:Open("tips", { id = result }) end
        end)
    end
end

return Gardens
