-- Shows whoever looks into the game what scripts send and get.
local Bridge = MessageInspectBridge
local Inspection = {}

local json

local function quoted(value)
    return '"' .. value:gsub('[%c"\\]', function(sign) return ("\\u%04x"):format(sign:byte()) end) .. '"'
end

local function list(values)
    local texts = {}
    for i, value in ipairs(values) do texts[i] = json(value) end
    return "[" .. table.concat(texts, ",") .. "]"
end

local function object(values)
    local texts = {}
    for name, value in pairs(values) do table.insert(texts, quoted(tostring(name)) .. ":" .. json(value)) end
    table.sort(texts)
    return "{" .. table.concat(texts, ",") .. "}"
end

function json(value)
    if type(value) == "table" then return #value > 0 and list(value) or object(value) end
    if type(value) == "string" then return quoted(value) end
    -- JSON has no numbers without end.
    if type(value) == "number" and value - value ~= 0 then return "null" end
    return tostring(value)
end

function Inspection.Sent(service, method, message)
    if Bridge.InInspectState then Bridge.HandleSendMessage(service, method, json(message), true) end
end

function Inspection.Received(service, method, message)
    if Bridge.InInspectState then Bridge.HandleReceiveMessage(service, method, json(message), true) end
end

return Inspection
