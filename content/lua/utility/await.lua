-- Lets a coroutine wait for a function that calls back when it is done, and gives it what the callback got:
--   local connected = await(function(done) Connect(host, port, done) end)
return function(start)
    local co, result = coroutine.running(), nil
    start(function(...)
        if coroutine.status(co) ~= "suspended" then
            result = table.pack(...)
            return
        end
        local done, message = coroutine.resume(co, ...)
        if not done then DAraz.ZDebug.LogError(debug.traceback(co, message)) end
    end)
    if result then return table.unpack(result, 1, result.n) end
    return coroutine.yield()
end
