-- One line that tells why something does not work, or what has happened: a row of MessageTable, and the values for its text. The next
-- one takes its place; those of one moment, or of a film, show one after the other.
local tables = require("utility.table_manager")
local text = require("utility.text")
local Keys, Notices = require("play.keys"), require("ui.notices")
local FADE, STAY = 0.2, 3
local Tips = class("Tips", require("ui.view"))
local waiting, frame = {}, nil

function Tips.Tell(id, values)
    local now, tip = VeltEngine.Time.FrameCount, { id = id, values = values }
    if now == frame then return table.insert(waiting, tip) end
    frame = now
    Z.UIMgr:Open("tips", tip)
end

-- A flow may wait for it.
local function release() Weftwright.Logic.EPFlowFromLuaBridge.OnLuaFunctionCallback("MessageViewClosed") end

function Tips:OnShow(tip)
    if Notices.MustWait() then
        self.tip = nil
        table.insert(waiting, tip)
        return release()
    end
    local row = tables.MessageTableMgr:GetRow(tip.id)
    self:Text(self.ui.lab_text, function()
        -- Servers have reasons that the table does not know.
        if not row then return text("NotNow") end
        return (Keys.Fill(tables.MessageTableMgr:GetRow(tip.id).Content):gsub("{(%w+)}", function(name) return tip.values and tip.values[tonumber(name) or name] end))
    end)
    self.tip = tip
    local tween = self.ui.motween_note
    tween:DoCanvasGroup(1, FADE, false, nil)
    self:After(row and row.DurationTime > 0 and row.DurationTime or STAY, function()
        if self.tip ~= tip then return end
        if #waiting > 0 then return self:OnShow(table.remove(waiting, 1)) end
        tween:DoCanvasGroup(0, FADE, false, function() self:Leave(tip) end)
    end)
end

function Tips:Leave(tip)
    if self.tip == tip then self:Close() end
end

function Tips:Hold(isHeld)
    if not isHeld then return self:OnShow(table.remove(waiting, 1)) end
    -- Another one to the clock that still runs for it.
    if self.tip then table.insert(waiting, 1, { id = self.tip.id, values = self.tip.values }) end
    self.tip = nil
    self.ui.motween_note:DoCanvasGroup(0, 0, false, nil)
end

function Tips:OnClose()
    waiting = {}
    release()
end

return Tips
