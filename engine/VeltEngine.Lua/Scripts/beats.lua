-- A beat is a list of functions that run once a frame or once a fixed step:
--   UpdateBeat:Add(self.Refresh, self)
local binding = ...
local Beat = {}
Beat.__index = Beat

local function find(beat, action, owner)
    for i = 1, #beat do
        local listener = beat[i]
        if listener.action == action and listener.owner == owner and not listener.removed then return i end
    end
end

-- What is added during a beat takes part from the next one on.
function Beat:Add(action, owner)
    assert(type(action) == "function", "a beat calls functions")
    self[#self + 1] = { action = action, owner = owner }
end

function Beat:Remove(action, owner)
    local i = find(self, action, owner)
    if not i then return end
    self[i].removed = true
    if self.running then self.hasRemoved = true else table.remove(self, i) end
end

function Beat:Clear()
    for i = #self, 1, -1 do self:Remove(self[i].action, self[i].owner) end
end

-- A listener that fails does not keep the others from running; what failed is the result.
function Beat:__call(...)
    local failure, trace
    self.running = true
    for i = 1, #self do
        local listener, done, message = self[i], true, nil
        if not listener.removed then
            if listener.owner ~= nil then
                done, message = xpcall(listener.action, binding.handler, listener.owner, ...)
            else
                done, message = xpcall(listener.action, binding.handler, ...)
            end
        end
        if not done then
            failure = failure and failure .. "\n" .. message or message
            trace = trace and trace .. "\n" .. binding.trace[1] or binding.trace[1]
        end
    end
    self.running = false
    if self.hasRemoved then
        self.hasRemoved = false
        for i = #self, 1, -1 do
            if self[i].removed then table.remove(self, i) end
        end
    end
    if failure then binding.trace[1] = trace end
    return failure
end

UpdateBeat = setmetatable({}, Beat)
LateUpdateBeat = setmetatable({}, Beat)
FixedUpdateBeat = setmetatable({}, Beat)
