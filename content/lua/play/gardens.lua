-- Sowing, watering, picking, and lamps: what furniture lets the player do.
local Deeds, Service = require("play.deeds"), require("net.service")
local TEND = 57
local service = Service.New("Gardens", 78137110, { Tend = 1 })
local Gardens = {}

function Gardens.Init()
    Deeds.begin[TEND] = function(uuid, deed)
        local piece = require("play.homes").Service():GetHouseItemStructure(uuid)
        if not piece then return end
        StartCoroutine(function()
            local reply = service:Call("Tend", "Zgardens.TendRequest", { Uuid = piece.Uuid, Deed = tonumber(deed) }, "Zgardens.TendReply")
            if reply and (reply.Result or 0) ~= 0 then Z.UIMgr:Open("tips", { id = reply.Result }) end
        end)
    end
end

return Gardens
