-- Shows what the server tells about the character, as it changes.
local Levels = require("utility.table_manager").PlayerLevelTableMgr
local Bag = require("data.bag")
local Character = class("Character", require("ui.view"))

function Character:OnOpen()
    self.ui.btn_settings:AddListener(function() Z.UIMgr:Open("settings") end)
    self.ui.btn_bag:AddListener(function() Z.UIMgr:Switch("bag") end)
    self.ui.btn_chat:AddListener(function() Z.UIMgr:Switch("chat") end)
    self.ui.btn_quick:AddListener(function() Z.UIMgr:Open("quick_choice") end)
    self:On("AT_HAND_CHANGED", self.ShowAtHand)
    self:On("CHAR_DATA_CHANGED", self.Refresh)
    self:ShowAtHand()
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
    self:Text(self.ui.lab_exp, "CharacterExp", level.curLevelExp, row.Exp)
end

return Character
