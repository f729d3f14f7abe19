-- Tells parts of the scripts what happens elsewhere:
--   Z.Events.Add("LanguageChange", self.Refresh, self)
--   Z.Events.RemoveAll(self)
-- "utility.event_names" lists all events. A listener that fails keeps nothing from the others.
local names = require("utility.event_names")
local try = require("utility.try")
local Events, listeners, none = {}, {}, {}

function Events.Add(name, action, owner)
    listeners[name] = listeners[name] or {}
    table.insert(listeners[name], { action = action, owner = owner })
end

function Events.RemoveAll(owner)
    for name, list in pairs(listeners) do
        local rest = {}
        for _, listener in ipairs(list) do
            listener.isGone = listener.owner == owner
            if not listener.isGone then table.insert(rest, listener) end
        end
        listeners[name] = rest
    end
end

local function call(listener, ...) try(listener.action, listener.owner, ...) end
local function callInCoroutine(listener, ...) try(StartCoroutine, listener.action, listener.owner, ...) end

local function send(name, to, ...)
    if not listeners[name] and not names.heard[name] and not names.awaited[name] then
        DAraz.ZDebug.LogError("utility.event_names lacks the event " .. tostring(name))
    end
    for _, listener in ipairs(listeners[name] or none) do
        -- One before may have removed it.
        if not listener.isGone then to(listener, ...) end
    end
end

function Events.Send(name, ...) send(name, call, ...) end

-- For listeners that wait.
function Events.SendInCoroutines(name, ...) send(name, callInCoroutine, ...) end

return Events
