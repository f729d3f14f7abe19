-- The longest row of blows, when it is over.
local LEAST = 3
local Combo = class("Combo", require("ui.battle_hit"))

function Combo:OnOpen() self:Text(self.ui.lab_word, "ComboBest") end

function Combo:OnShow(data)
    local count = data and tonumber(data.comboNumber)
    if not count then return end
    if count + 1 < LEAST then return self:Close() end
    self:Count(count)
end

return Combo
