-- What can be used in a fight, each with the key that it has now.
local KeyHint = require("ui.key_hint")
local DASH = 4
local Combat = class("Combat", require("ui.view"))

-- Slots of skills and the actions that use them.
local skills = { attack = { slot = 1, action = 7 }, first = { slot = 3, action = 8 }, second = { slot = 4, action = 9 } }

function Combat:OnOpen()
    local hints = { [self.ui.dash] = DASH }
    for name, skill in pairs(skills) do
        local ui = self.ui[name]
        hints[ui] = skill.action
        ui.slot:Init()
        ui.slot:SetSlotKey(skill.slot)
    end
    KeyHint.Follow(self, hints)
    self:GiveWay(self.ui.group)
end

function Combat:OnClose()
    for name in pairs(skills) do self.ui[name].slot:UnInit() end
end

return Combat
