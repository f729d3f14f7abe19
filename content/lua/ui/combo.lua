-- The longest row of blows, when it is over.
local Combo = class("Combo", require("ui.view"))

function Combo:OnOpen() self:Text(self.ui.lab_word, "ComboBest") end

function Combo:OnShow(data)
    local count = data and tonumber(data.comboNumber)
    if count then self.ui.combo:PlayEnterAim(count + 1) end
end

return Combo
