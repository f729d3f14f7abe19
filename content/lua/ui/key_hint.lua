-- Shows which key does something ("ui/parts/key_hint"): as it is bound now, for the device that was used last.
local Keys = require("play.keys")
local Device = Orvex.ZInput.EInputDeviceType
local LETTER, PICTURES = 11, "ui/parts/"
local KeyHint = {}

-- By the numbers of buttons and wheels; what has no picture shows its name.
local pictures = {
    [Device.Mouse] = { [0] = "mouse_left", [1] = "mouse_right", [2] = "mouse_wheel", [7] = "mouse_wheel" },
    [Device.Joystick] = {
        [5] = "pad_trigger_left", [6] = "pad_trigger_right", [7] = "pad_south", [8] = "pad_east", [10] = "pad_west", [11] = "pad_north",
        [13] = "pad_view", [14] = "pad_menu", [17] = "pad_shoulder_left", [18] = "pad_shoulder_right", [19] = "pad_stick_left", [20] = "pad_stick_right",
        [23] = "pad_cross_up", [24] = "pad_cross_down", [25] = "pad_cross_left", [26] = "pad_cross_right",
    },
}

-- scheme: where the key counts, if not in play
function KeyHint.Show(ui, action, scheme)
    local key = Keys.Of({ id = action, names = {}, scheme = scheme }, Keys.IsOnPad())[1]
    local picture = key and pictures[key.device] and pictures[key.device][key.element]
    local name = key and not picture and Keys.NameOf(key.device, key.element) or ""
    local held = key and key.held and pictures[key.device] and pictures[key.device][key.held]
    ui.img_cap.Enabled, ui.img_key.Enabled, ui.lab_key.text = name ~= "", picture ~= nil, name
    ui.img_cap.RectTransform.SizeDelta = { x = math.max(0, (utf8.len(name) or #name) - 1) * LETTER, y = 0 }
    ui.img_held.Enabled = held ~= nil
    -- One that is still on its way would show when it comes.
    if held then ui.img_held:SetImage(PICTURES .. held) else ui.img_held:ClearAll() end
    if picture then ui.img_key:SetImage(PICTURES .. picture) else ui.img_key:ClearAll() end
end

-- A text that names keys as {62}, by their actions.
function KeyHint.Say(words)
    return (words:gsub("{(%d+)}", function(action)
        local key = Keys.Of({ id = tonumber(action), names = {} }, Keys.IsOnPad())[1]
        return key and Keys.WholeName(key) or "–"
    end))
end

-- hints: the numbers of actions by the parts that show their keys; more may be added later
function KeyHint.Follow(view, hints, scheme)
    local function refresh()
        for ui, action in pairs(hints) do KeyHint.Show(ui, action, scheme) end
    end
    view:On("SETTINGS_CHANGED", refresh)
    view:On("ON_DEVICE_TYPE_CHANGE", refresh)
    view:On("LanguageChange", refresh)
    refresh()
end

return KeyHint
