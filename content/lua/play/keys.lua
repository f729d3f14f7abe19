-- The keys that the player has now, and their names.
local Input = Orvex.ZInput.ZInputManager.Instance
local Device = Orvex.ZInput.EInputDeviceType
local Lang = Orvex.Module.StringPoolManager.Lang

local F1, F12, KEYPAD_0, KEYPAD_9 = 282, 293, 256, 265

-- Schemes of keys.
local Keys = { PLAYING = 1, SCREENS = 2, PHOTOS = 3, FISHING = 5 }

-- Numbers of the actions. A direction has one key for each of its sides. Newcomers hear of the first ones.
-- staysOnMouse: no key of the keyboard does it, and the left mouse button can't be chosen again
Keys.Actions = {
    { id = 1, names = { "KeysForward", "KeysLeft", "KeysRight", "KeysBack" }, onPad = "KeysRun" },
    { id = 3, names = { "KeysJump" } },
    { id = 4, names = { "KeysDash" } },
    { id = 7, names = { "KeysAttack" }, staysOnMouse = true },
    { id = 23, names = { "KeysDeal" } },
    { id = 100, names = { "KeysWay" } },
    { id = 37, names = { "KeysPointer" } },
    { id = 36, names = { "KeysSettings" } },
    { id = 8, names = { "KeysFirstSkill" } },
    { id = 9, names = { "KeysSecondSkill" } },
    { id = 17, names = { "KeysTarget" } },
    { id = 2, names = { "KeysWalk" } },
    { id = 99, names = { "KeysAutoRun" } },
    { id = 30, names = { "KeysFigure" } },
    { id = 26, names = { "KeysMap" } },
    { id = 32, names = { "KeysBag" } },
    { id = 13, names = { "KeysConsume" } },
    { id = 44, names = { "KeysQuickChoice" } },
    { id = 29, names = { "KeysChat" } },
    { id = 73, names = { "KeysGestures" } },

    -- Riding
    { id = 62, names = { "KeysMounts" } },

    -- Company
    { id = 10, names = { "KeysFox" } },
    { id = 71, names = { "KeysAutoBattle" } },
    { id = 18, names = { "KeysLetGo" } },

    -- Homes and fishing
    { id = 98, names = { "KeysHomeEditor" } },
    { id = 92, names = { "KeysFishing" } },

    -- Photos
    { id = 56, names = { "KeysPhoto" } },
}

-- Of actions that have their keys elsewhere.
local schemes = { [92] = Keys.FISHING, [57] = Keys.PHOTOS, [58] = Keys.PHOTOS, [59] = Keys.PHOTOS, [97] = Keys.PHOTOS, [104] = Keys.SCREENS }

function Keys.SchemeOf(action) return action.scheme or schemes[action.id] or Keys.PLAYING end

function Keys.NameOf(device, id)
    if device == Device.Mouse then return Lang("Mouse" .. id) end
    if device == Device.Joystick then return Lang("Pad" .. id) end
    if id >= F1 and id <= F12 then return "F" .. id - F1 + 1 end
    if id >= KEYPAD_0 and id <= KEYPAD_9 then return Lang("KeyNumber") .. " " .. id - KEYPAD_0 end
    return Input:GetKeyName(id) or Lang("Key" .. id)
end

-- Buttons of gamepads by the flags of those that can be held, and the key that can be.
local HOLDS, CTRL = { [1] = 17, [2] = 18, [4] = 5, [8] = 6 }, 306

-- What has to be held meanwhile; nil for nothing.
local function heldFor(key)
    if key.DeviceType == Device.Joystick then return HOLDS[Input:GetGamePadModifierIdByIndex(key.Modifier)] end
    return key.Modifier == 1 and CTRL or nil
end

-- Of a button that can be held for others, by its flag.
function Keys.NameOfHeld(flag) return HOLDS[flag] and Keys.NameOf(Device.Joystick, HOLDS[flag]) or "-" end

-- All keys of an action on keyboard and mouse, or on gamepads: { name, group, place, device, element, modifier, held }
function Keys.Of(action, isOnPad)
    local result, bindings, sides = {}, Input:GetInputBindingList(Keys.SchemeOf(action), action.id), {}
    for i = 0, bindings.Count - 1 do
        local group = bindings[i].GroupIndex
        local elements = isOnPad and bindings[i].GamePadElements or bindings[i].KeyBoardElements
        if elements.Count > 0 then sides[group] = (sides[group] or 0) + 1 end
        for j = 0, elements.Count - 1 do
            local key = elements[j]
            table.insert(result, {
                name = isOnPad and action.onPad or action.names[sides[group]], group = group, place = key.BindingIndex, device = key.DeviceType, element = key.ElementId,
                modifier = key.Modifier, held = heldFor(key),
            })
        end
    end
    return result
end

-- "Ctrl + Z"
function Keys.WholeName(key)
    local name = Keys.NameOf(key.device, key.element)
    return key.held and Keys.NameOf(key.device == Device.Joystick and key.device or Device.Keyboard, key.held) .. " + " .. name or name
end

function Keys.IsOnPad() return Input.InputDeviceType == Device.Joystick end

-- On the device that is used now: "W A S D" for a direction, as the keys lie.
function Keys.Names(action)
    local names = {}
    for _, key in ipairs(Keys.Of(action, Keys.IsOnPad())) do
        if key.group == 0 then table.insert(names, math.min(#names + 1, 3), Keys.WholeName(key)) end
    end
    return table.concat(names, " ")
end

-- {action62} in a text stands for the keys of that action.
function Keys.Fill(text)
    return (text:gsub("{action(%d+)}", function(id) return Keys.Names({ id = tonumber(id), names = {} }) end))
end

-- "A D", for the rod, which only moves to the left and right.
function Keys.Sides()
    local left, right
    local action = { id = 1, names = Keys.Actions[1].names, scheme = Keys.FISHING }
    -- A stick has all sides.
    if Keys.IsOnPad() then return Keys.Names(action) end
    for _, key in ipairs(Keys.Of(action)) do
        if key.group == 0 and key.name == "KeysLeft" then left = left or Keys.WholeName(key) end
        if key.group == 0 and key.name == "KeysRight" then right = right or Keys.WholeName(key) end
    end
    return (left or "") .. " " .. (right or "")
end

return Keys
