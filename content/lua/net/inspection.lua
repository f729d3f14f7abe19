-- Shows whoever looks into the game what scripts send and get.
local Bridge, Json = MessageInspectBridge, require("cjson.safe")
local Inspection = {}

function Inspection.Sent(service, method, message)
    if Bridge.InInspectState then Bridge.HandleSendMessage(service, method, Json.encode(message) or "", true) end
end

function Inspection.Received(service, method, message)
    if Bridge.InInspectState then Bridge.HandleReceiveMessage(service, method, Json.encode(message) or "", true) end
end

return Inspection
