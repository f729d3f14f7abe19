-- What can be used in a fight, each with the key that it has now.
local Keys = require("play.keys")
local Device = Orvex.ZInput.EInputDeviceType
local DASH, LETTER = 4, 11
local Combat = class("Combat", require("ui.view"))

-- Slots of skills and the actions that use them.
local skills = { attack = { slot = 1, action = 7 }, first = { slot = 3, action = 8 }, second = { slot = 4, action = 9 } }

local function showKey(ui, action)
    local key = Keys.Of({ id = action, names = {} })[1]
    local isMouse = key ~= nil and key.device == Device.Mouse
    ui.img_cap.Enabled, ui.img_mouse.Enabled = key ~= nil and not isMouse, isMouse
    local name = key and not isMouse and Keys.NameOf(key.device, key.element) or ""
    ui.lab_key.text = name
    ui.img_cap.RectTransform.SizeDelta = { x = math.max(0, #name - 1) * LETTER, y = 0 }
end

function Combat:OnOpen()
    self.slots = {}
    for name, skill in pairs(skills) do
        local ui = self.ui[name]
        self.slots[name] = ui
        ui.slot:Init()
        ui.slot:SetSlotKey(skill.slot)
    end
    self.dash = self.ui.dash
    self:On("KEYS_CHANGED", self.ShowKeys)
    self:ShowKeys()
end

function Combat:ShowKeys()
    for name, skill in pairs(skills) do showKey(self.slots[name], skill.action) end
    showKey(self.dash, DASH)
end

function Combat:OnClose()
    for _, ui in pairs(self.slots) do ui.slot:UnInit() end
end

return Combat
