-- Tells parts of the scripts what happens elsewhere:
--   Z.Events.Add("LanguageChange", self.Refresh, self)
--   Z.Events.RemoveAll(self)
local Events, listeners, none = {}, {}, {}

function Events.Add(name, action, owner)
    listeners[name] = listeners[name] or {}
    table.insert(listeners[name], { action = action, owner = owner })
end

function Events.RemoveAll(owner)
    for name, list in pairs(listeners) do
        local rest = {}
        for _, listener in ipairs(list) do
            if listener.owner ~= owner then table.insert(rest, listener) end
        end
        listeners[name] = rest
    end
end

-- A listener that fails is logged and keeps nothing from the others.
local function call(action, ...)
    local done, message = xpcall(action, debug.traceback, ...)
    if not done then DAraz.ZDebug.LogError(message) end
end

function Events.Send(name, ...)
    for _, listener in ipairs(listeners[name] or none) do
        call(listener.action, listener.owner, ...)
    end
end

-- For listeners that wait.
function Events.SendInCoroutines(name, ...)
    for _, listener in ipairs(listeners[name] or none) do
        call(StartCoroutine, listener.action, listener.owner, ...)
    end
end

return Events
