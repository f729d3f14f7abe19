-- Something that a story tells without anybody saying it: a row of StoryMessageTable. It goes away by a click or after its time.
local Messages = require("utility.table_manager").StoryMessageTableMgr
local STAY = 6
local StoryMessage = class("StoryMessage", require("ui.view"))

function StoryMessage:OnOpen()
    self.ui.btn_page:AddListener(function() self:Close() end)
end

function StoryMessage:OnShow(id)
    local row = Messages:GetRow(id)
    if not row then return self:Close() end
    self:Text(self.ui.lab_text, function() return Messages:GetRow(id).Content end)
    self.ui.motween_page:DoCanvasGroup(1, row.FadeInTime, false, nil)
    self:After(row.DurationTime > 0 and row.DurationTime or STAY, function()
        if self.argument == id then self:Close() end
    end)
end

-- The flow may wait for it. The name is spelled so on both sides.
function StoryMessage:OnClose() Weftwright.Logic.EPFlowFromLuaBridge.OnLuaFunctionCallback("StoryMeesageViewClose") end

return StoryMessage
