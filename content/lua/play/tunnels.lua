-- Tunnels of wind carry off whoever steps into their mouths.
local Tunnels, Land = {}, require("vm.map")
local Winds = Orvex.ZGame.ZWindTunnelMgr.Instance
local WORLD = 101

-- By the zones of their mouths.
local mouths = { [301] = 301 }

function Tunnels.Init()
    Z.Events.Add("ON_ENTER_OR_EXIT_ZONE", function(_, isInside, zone)
        local tunnel = isInside and Land.scene == WORLD and mouths[zone]
        if tunnel then Winds:EnterTunnel(tunnel) end
    end, Tunnels)
end

return Tunnels
