-- What lies on the player: how often, and for how long.
local Rows = require("utility.table_manager").BuffTableMgr
local Attributes = require("play.attributes")
local Clock, Local = Orvex.Utility.ZServerTime.Instance, Orvex.ZGame.EAttrLocalType
local MOST, MS = 6, 1000
local Buffs = class("Buffs", require("ui.view"))

function Buffs:OnOpen()
    Attributes.FollowPlayer(self, { Attributes.LOCAL | Local.EShowBuffList }, self.Refresh)
end

function Buffs:Refresh(player)
    local list = player:GetLuaLocalAttr(Local.EShowBuffList)
    list = list and list.Value
    for place = 1, MOST do
        local buff = list and place <= list.Count and list[place - 1]
        self:Show(self.ui["buff_" .. place], buff, buff and Rows:GetRow(buff.BuffBaseId))
    end
end

function Buffs:Show(slot, buff, row)
    slot.comp_buff.Scenode:SetActive(row ~= nil and row ~= false)
    if not row then return end
    slot.img_sign:SetImage(row.Icon)
    slot.lab_layers.text = buff.Layer > 1 and tostring(buff.Layer) or ""
    local left = (buff.CreateTime + buff.Duration - Clock:GetServerTime()) / MS
    if buff.Duration > 0 and left > 0 then
        slot.bar_left:Play(math.min(left * MS / buff.Duration, 1), 0, left, nil, 0)
    else
        slot.bar_left:Stop()
        slot.img_left.FillAmount = 0
    end
end

return Buffs
