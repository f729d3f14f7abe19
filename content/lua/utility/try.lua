-- Calls a function whose failure must not stop the caller: it is logged. True when there was none.
return function(action, ...)
    local done, message = xpcall(action, debug.traceback, ...)
    if not done then DAraz.ZDebug.LogError(message) end
    return done
end
