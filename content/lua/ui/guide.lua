-- Shows beginners in their first fights what they can do, one thing after the other, until they have done each once.
local Rows = require("utility.table_manager").GuideTableMgr
local Attributes = require("play.attributes")
local Device, Scope = Orvex.Utility.LocalUserDataManager, 0
local Guide = class("Guide", require("ui.view"))
local BEAT = 0.5

local function keyOf(row) return "GUIDE_" .. row.Id end

-- What the player has not done yet, first what comes first.
local function nextRow()
    local best
    for _, row in pairs(Rows:GetDatas()) do
        if not Device.GetBoolByLua(Scope, keyOf(row)) and (not best or row.Priority < best.Priority) then best = row end
    end
    return best
end

function Guide:OnOpen()
    self.steer = Orvex.ZUi.SteerMgr.Instance
    self.ui.frame:AddListener(function(isSeen) self.ui.group.Alpha = isSeen and 1 or 0 end)
    self.ui.motween_frame:DoCanvasGroupYoyo(0.35, BEAT, false)
    self:On("GUIDE_INPUT_EVENT", self.OnInput)
    Attributes.FollowPlayer(self, { Attributes.COMBAT }, function(_, player)
        if player:GetLuaIsInCombat() then self:ShowNext() else self:Finish() end
    end)
end

function Guide:ShowNext()
    if self.row then return end
    self.row = nextRow()
    if not self.row then return self:Close() end
    self.ui.frame:SetSteerId(self.row.Id)
    self.steer:AddSteerById(self.row.Id)
    self.steer:OnRegEventByTypeId(tonumber(self.row.CompletionConditionType))
end

function Guide:Finish()
    if not self.row then return end
    self.steer:RemoveSteerById(self.row.Id)
    self.steer:OnUnregEventByTypeId(tonumber(self.row.CompletionConditionType))
    self.row = nil
end

function Guide:OnInput(input)
    if not self.row or tostring(input) ~= self.row.CompletionConditionValue then return end
    Device.SetBoolByLua(Scope, keyOf(self.row), true)
    self:Finish()
    self:ShowNext()
end

function Guide:OnClose() self:Finish() end

return Guide
