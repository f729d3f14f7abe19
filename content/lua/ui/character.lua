-- Shows what the server tells about the character, as it changes.
local Levels = require("utility.table_manager").PlayerLevelTableMgr
local Bag = require("data.bag")
local Lang = Orvex.Module.StringPoolManager.Lang
local Character = class("Character")

function Character:OnOpen()
    self.ui.btn_settings:AddListener(function() Z.UIMgr:Open("settings") end)
    self.ui.btn_bag:AddListener(function() Z.UIMgr:Switch("bag") end)
    self.ui.btn_chat:AddListener(function() Z.UIMgr:Switch("chat") end)
    self.ui.btn_quick:AddListener(function() Z.UIMgr:Open("quick_choice") end)
    self.atHand = nil
    Z.Events.Add("AT_HAND_CHANGED", self.ShowAtHand, self)
    self:ShowAtHand()
    Z.Events.Add("CHAR_DATA_CHANGED", self.Refresh, self)
    self:Refresh()
end

function Character:ShowAtHand()
    self.atHand = Bag.AtHand()
    Bag.Show(self.atHand, self.ui)
end

function Character:Refresh()
    local data = Z.ContainerMgr.CharSerialize
    if not data then return end
    if not self.atHand then self:ShowAtHand() end
    local level, row = data.roleLevel, Levels:GetRow(data.roleLevel.level)
    self.ui.lab_name.text = data.charBase.name
    self.ui.lab_level.text = tostring(level.level)
    self.ui.img_exp.FillAmount = level.curLevelExp / row.Exp
    self.ui.lab_exp.text = Lang("CharacterExp"):gsub("{0}", level.curLevelExp):gsub("{1}", row.Exp)
end

return Character
