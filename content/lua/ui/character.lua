-- Shows what the server tells about the character, as it changes.
local Levels = require("utility.table_manager").PlayerLevelTableMgr
local Lang = Orvex.Module.StringPoolManager.Lang
local Character = class("Character")

function Character:OnOpen()
    self.ui.btn_settings:AddListener(function() Z.UIMgr:Open("settings") end)
    Z.Events.Add("CHAR_DATA_CHANGED", self.Refresh, self)
    self:Refresh()
end

function Character:Refresh()
    local data = Z.ContainerMgr.CharSerialize
    if not data then return end
    local level, row = data.roleLevel, Levels:GetRow(data.roleLevel.level)
    self.ui.lab_name.text = data.charBase.name
    self.ui.lab_level.text = tostring(level.level)
    self.ui.img_exp.FillAmount = level.curLevelExp / row.Exp
    self.ui.lab_exp.text = Lang("CharacterExp"):gsub("{0}", level.curLevelExp):gsub("{1}", row.Exp)
end

return Character
