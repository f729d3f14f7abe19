-- The section of the keys, and what gamepads share with it.
local Keys = require("play.keys")
local Session = require("login.session")
local Input, Gamepad = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputDeviceType.Joystick
local Lang = Orvex.Module.StringPoolManager.Lang

-- The binding that waits for its new key.
local waiting

local function refresh() Z.Events.Send("SETTINGS_CHANGED") end

-- What talks and the camera call an action of play.
local SAME = { [104] = 23, [58] = 1 }

-- Who types keeps his keys, or a letter would end that.
local ELSEWHERE = { Keys.SCREENS, Keys.PHOTOS, Keys.FISHING }

-- Whether one of the places in another scheme is that of an action which has the key in play, too.
local function isShared(there, here)
    for i = 0, there.Count - 1 do
        for j = 0, here.Count - 1 do
            if (SAME[there[i].ActionId] or there[i].ActionId) == here[j].ActionId then return true end
        end
    end
    return false
end

-- Wherever an action has the same key as in play, old and new key change places, too.
local function carryOver(key, device, element)
    local function old(scheme) return Input:FindBindings(scheme, key.device, key.element, key.modifier) end
    local function new(scheme) return Input:FindBindings(scheme, device, element, key.modifier) end
    for _, scheme in ipairs(ELSEWHERE) do
        local olds, news = old(scheme), new(scheme)
        if isShared(olds, old(Keys.PLAYING)) or isShared(news, new(Keys.PLAYING)) then
            for i = 0, olds.Count - 1 do Input:ChangeBinding(olds[i], device, element) end
            for i = 0, news.Count - 1 do Input:ChangeBinding(news[i], key.device, key.element) end
        end
    end
end

-- Whether the button of a gamepad that was just chosen is still down. As it comes up it clicks on the row under the pointer.
local isDown = false

local function waitFor(button)
    isDown = true
    while Input.InputDeviceService:GetButton(Gamepad, button) do WaitForSeconds(0) end
    WaitForSeconds(0)
    isDown = false
end

-- A key that has something to do already changes places with the old one.
local function listen(action, key)
    if isDown then return end
    Input:StartListening(Keys.SchemeOf(action), action.id, key.group, key.place,
        function(pressed)
            if Keys.SchemeOf(action) == Keys.PLAYING then carryOver(key, pressed.DeviceType, pressed.ElementId) end
            if pressed.DeviceType == Gamepad then StartCoroutine(waitFor, pressed.ElementId) end
            return true
        end,
        function(conflict) Input:HandelConflict(conflict, true) end, nil, function()
            waiting = nil
            refresh()
        end, true)
    -- Only now: it has ended the last wait.
    waiting = key
    refresh()
end

local function current(action, isOnPad, place)
    return Keys.Of(action, isOnPad)[place]
end

local function rows(isOnPad)
    local result = {}
    for _, action in ipairs(Keys.Actions) do
        local keys = (isOnPad or not action.staysOnMouse) and Keys.Of(action, isOnPad) or {}
        for place, key in ipairs(keys) do
            table.insert(result, {
                name = key.group == 0 and key.name or function() return Lang("KeysAlso"):gsub("{0}", Lang(key.name)) .. "" end,
                button = function()
                    local now = current(action, isOnPad, place)
                    local isWaiting = waiting and Input:IsListening(Keys.SchemeOf(action), action.id, now.group, now.place)
                    return isWaiting and Lang("KeysPress") or Keys.WholeName(now)
                end,
                click = function() listen(action, current(action, isOnPad, place)) end,
            })
        end
    end
    table.insert(result, {
        name = "KeysReset",
        button = function() return Lang("KeysResetNow") end,
        click = function()
            Input:StopListening()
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
