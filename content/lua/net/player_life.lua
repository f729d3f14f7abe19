-- What players do besides fighting: they eat, drink, find things and speak.
local Service = require("net.service")
local UUID, NOTIFICATIONS = 78137500, 78137501
local Life = Service.New("PlayerLife", UUID, { Consume = 1, Say = 2 })

-- hear: functions that take the bytes of the messages, by the numbers of the notifications
function Life.Listen(hear)
    local stub = Quilmet.ZRpc.ZLuaStub.New()
    stub:Init(NOTIFICATIONS, "PlayerLifeNtf", nil, function(call) hear[call:GetMethodId()](call:GetCallData()) end)
    Quilmet.ZRpc.ZRpcCtrl.AddLuaStub(stub)
end

return Life
