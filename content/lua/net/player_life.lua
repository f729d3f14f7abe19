-- What players do besides fighting: they eat, drink, find things and speak.
local Service, pb, Inspection = require("net.service"), require("net.messages"), require("net.inspection")
local UUID, NOTIFICATIONS = 78137500, 78137501
local Life = Service.New("PlayerLife", UUID, { Consume = 1, Say = 2 })

local heard = { "Zlife.SaidLine", "Zlife.FoundItem" }

function Life.Init()
    -- By the numbers of the notifications.
    local hear = { require("play.speaking").Hear, require("play.loot").Hear }
    local stub = Quilmet.ZRpc.ZLuaStub.New()
    stub:Init(NOTIFICATIONS, "PlayerLifeNtf", nil, function(call)
        local id = call:GetMethodId()
        local message = pb.decode(heard[id], call:GetCallData())
        Inspection.Received(NOTIFICATIONS, id, message)
        hear[id](message)
    end)
    Quilmet.ZRpc.ZRpcCtrl.AddLuaStub(stub)
end

return Life
