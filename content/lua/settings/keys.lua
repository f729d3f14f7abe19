-- The section of the keys, and what gamepads share with it.
local Keys = require("play.keys")
local Session = require("login.session")
local Input = Orvex.ZInput.ZInputManager.Instance
local Lang = Orvex.Module.StringPoolManager.Lang

-- The binding that waits for its new key.
local waiting

local function refresh() Z.Events.Send("SETTINGS_CHANGED") end

-- A key that has something to do already changes places with the old one.
local function listen(action, key)
    waiting = key
    Input:StartListening(Keys.SchemeOf(action), action.id, key.group, key.place, nil,
        function(conflict) Input:HandelConflict(conflict, true) end, nil, function()
            waiting = nil
            refresh()
        end, true)
    refresh()
end

local function current(action, isOnPad, place)
    return Keys.Of(action, isOnPad)[place]
end

local function rows(isOnPad)
    local result = {}
    for _, action in ipairs(Keys.Actions) do
        for place, key in ipairs(Keys.Of(action, isOnPad)) do
            table.insert(result, {
                name = key.group == 0 and key.name or function() return Lang("KeysAlso"):gsub("{0}", Lang(key.name)) .. "" end,
                button = function()
                    local now = current(action, isOnPad, place)
                    local isWaiting = waiting and Input:IsListening(Keys.SchemeOf(action), action.id, now.group, now.place)
                    return isWaiting and Lang("KeysPress") or Keys.WholeName(now)
                end,
                click = function() listen(action, key) end,
            })
        end
    end
    table.insert(result, {
        name = "KeysReset",
        button = function() return Lang("KeysResetNow") end,
        click = function()
            Input:ResetMapsAndSave()
            refresh()
        end,
    })
    return result
end

-- Each character has keys of its own.
return {
    isShown = function() return Session.IsIn() end,
    isWaiting = function() return waiting ~= nil end,
    rows = rows(false),
    of = rows,
}
