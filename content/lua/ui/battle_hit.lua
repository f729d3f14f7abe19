-- Counts the blows in a row. The client counts from the second on.
local BattleHit = class("BattleHit", require("ui.view"))

function BattleHit:OnOpen() self:Text(self.ui.lab_word, "ComboBlows") end

function BattleHit:OnShow(data)
    local count = data and tonumber(data.hitNumber)
    if count then self.ui.combo:PlayEnterAim(count + 1) end
end

return BattleHit
