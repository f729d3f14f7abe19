-- A service of the servers whose calls the scripts make themselves. A call waits for its reply, so it needs a coroutine:
--   local Mail = Service.New("Mail", 1234, { GetMail = 1 })
--   local mail = Mail:Call("GetMail", "Zproto.GetMailRequest", { Id = 5 }, "Zproto.GetMailReply")
local pb = require("net.messages")
local await = require("utility.await")
local Ctrl, Cancel = Quilmet.ZRpc.ZRpcCtrl, DAraz.ZCancelSource

local Service = class("Service")

function Service:Init(name, uuid, methods)
    self.methods = methods
    self.proxy = Quilmet.ZRpc.ZLuaProxy.New()
    self.proxy:Init(uuid, name)
    Ctrl.AddLuaProxy(self.proxy)
end

-- Nil and the number of the error when there is no reply. Without a type for it the reply is true.
function Service:Call(method, requestType, request, replyType)
    local result = await(function(done)
        Ctrl.LuaProxyCall(self.proxy, self.methods[method], pb.encode(requestType, request), false, true, Cancel.NeverCancelToken, done, nil)
    end)
    local error = result:GetErrorId()
    if error ~= 0 then
        DAraz.ZDebug.LogError(("%s failed with error %d"):format(method, error))
        return nil, error
    end
    if not replyType then return true end
    return pb.decode(replyType, pb.decode("Zlogin.Return", result:GetRetData()).Value)
end

-- For methods that answer with a result alone: 0 when it is done.
function Service:Order(method, requestType, request)
    local result = await(function(done)
        Ctrl.LuaProxyCall(self.proxy, self.methods[method], pb.encode(requestType, request), false, true, Cancel.NeverCancelToken, done, nil)
    end)
    local error = result:GetErrorId()
    return error ~= 0 and error or pb.decode("Zservice.ResultCode", result:GetRetData()).Code or 0
end

return Service
