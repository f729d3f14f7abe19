-- Counts the blows in a row. The client counts from the second on.
local Cancel = DAraz.ZCancelSource
local BattleHit = class("BattleHit", require("ui.view"))

function BattleHit:OnOpen() self:Text(self.ui.lab_word, "ComboBlows") end

function BattleHit:OnShow(data)
    local count = data and tonumber(data.hitNumber)
    if count then self:Count(count) end
end

function BattleHit:Count(count)
    self.leaving = nil
    self.ui.combo:PlayEnterAim(count + 1)
end

-- It fades, unless another blow comes meanwhile.
function BattleHit:OnLeave()
    local leaving = {}
    self.leaving = leaving
    self.ui.combo:AsyncPlayEndAnim(Cancel.NeverCancelToken, function()
        if self.leaving == leaving then self:Close() end
    end, nil)
    return true
end

return BattleHit
