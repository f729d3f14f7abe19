-- A service of the servers whose calls the scripts make themselves. A call waits for its reply, so it needs a coroutine:
--   local Mail = Service.New("Mail", 1234, { GetMail = 1 })
--   local mail = Mail:Call("GetMail", "Zproto.GetMailRequest", { Id = 5 }, "Zproto.GetMailReply")
local pb, Inspection = require("net.messages"), require("net.inspection")
local await = require("utility.await")
local Ctrl, Cancel = Quilmet.ZRpc.ZRpcCtrl, DAraz.ZCancelSource
-- The connection went meanwhile, which is told elsewhere, or the player left.
local CLOSED, CANCELED = 7, 11

local Service = class("Service")

function Service:Init(name, uuid, methods)
    self.uuid, self.methods = uuid, methods
    self.proxy = Quilmet.ZRpc.ZLuaProxy.New()
    self.proxy:Init(uuid, name)
    Ctrl.AddLuaProxy(self.proxy)
end

local function send(service, method, requestType, request)
    Inspection.Sent(service.uuid, method, request)
    return await(function(done)
        Ctrl.LuaProxyCall(service.proxy, method, pb.encode(requestType, request), false, true, Cancel.NeverCancelToken, done, nil)
    end)
end

-- Nil and the number of the error when there is no reply. Without a type for it the reply is true.
function Service:Call(method, requestType, request, replyType)
    local id = self.methods[method]
    local result = send(self, id, requestType, request)
    local error = result:GetErrorId()
    if error ~= 0 then
        if error ~= CLOSED and error ~= CANCELED then DAraz.ZDebug.LogError(("%s failed with error %d"):format(method, error)) end
        return nil, error
    end
    if not replyType then return true end
    local reply = pb.decode(replyType, pb.decode("Zlogin.Return", result:GetRetData()).Value)
    Inspection.Received(self.uuid, id, reply)
    return reply
end

-- For methods that answer with a result alone: 0 when it is done.
function Service:Order(method, requestType, request)
    local id = self.methods[method]
    local result = send(self, id, requestType, request)
    local error = result:GetErrorId()
    if error ~= 0 then return error end
    local reply = pb.decode("Zservice.ResultCode", result:GetRetData())
    Inspection.Received(self.uuid, id, reply)
    return reply.Code or 0
end

return Service
