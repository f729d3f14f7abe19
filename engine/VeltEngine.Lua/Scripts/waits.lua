-- Waits for coroutines: the function goes on when the time has come.
local binding = ...
local resume, running, status, yield = coroutine.resume, coroutine.running, coroutine.status, coroutine.yield

local function go(co, ...)
    local done, message = resume(co, ...)
    if not done then error(debug.traceback(co, message), 0) end
end

local function wait(kind, value)
    local co, isMain = running()
    if isMain then error("only coroutines can wait", 3) end
    binding.wait(kind, value, function()
        -- Stopped meanwhile.
        if status(co) == "suspended" then go(co) end
    end)
    yield()
end

function WaitForSeconds(seconds) wait("seconds", seconds) end
function WaitForFixedUpdate() wait("fixed") end
function WaitForEndOfFrame() wait("frame end") end

-- Waits a frame, or for a routine or operation of the engine.
function Yield(operation) wait("operation", operation) end

function StartCoroutine(action, ...)
    local co = coroutine.create(action)
    go(co, ...)
    return co
end

function StopCoroutine(co)
    if status(co) == "suspended" then coroutine.close(co) end
end
