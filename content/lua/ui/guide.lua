-- Shows beginners in their first fights what they can do, one thing after the other, until they have done each once.
local Rows = require("utility.table_manager").GuideTableMgr
local Attributes = require("play.attributes")
local Device, Scope, Time = Orvex.Utility.LocalUserDataManager, 0, VeltEngine.Time
local Guide = class("Guide", require("ui.view"))
local BEAT = 0.5
-- Skills begin fights: those of the last seconds before count, too.
local SKILL, OPENING = 11, 3

local function keyOf(row) return "GUIDE_" .. row.Id end

local function finish(row) Device.SetBoolByLua(Scope, keyOf(row), true) end

-- What the player has not done yet, first what comes first.
local function nextRow()
    local best
    for _, row in pairs(Rows:GetDatas()) do
        if not Device.GetBoolByLua(Scope, keyOf(row)) and (not best or row.Priority < best.Priority) then best = row end
    end
    return best
end

function Guide:OnOpen()
    self.steer, self.opened = Orvex.ZUi.SteerMgr.Instance, {}
    self.ui.frame:AddListener(function(isSeen) self.ui.group.Alpha = isSeen and 1 or 0 end)
    self.ui.motween_frame:DoCanvasGroupYoyo(0.35, BEAT, false)
    self:On("GUIDE_INPUT_EVENT", self.OnInput)
    Attributes.FollowPlayer(self, { Attributes.COMBAT }, function(_, player)
        self.isFighting = player:GetLuaIsInCombat()
        self:Listen(function(kind) return self.isFighting or kind == SKILL end)
        if not self.isFighting then return self:Hide() end
        for row, time in pairs(self.opened) do
            if Time.Now < time + OPENING then finish(row) end
        end
        self.opened = {}
        self:ShowNext()
    end)
end

-- What the player does by himself he needn't be told later.
function Guide:Listen(isMeant)
    for _, row in pairs(Rows:GetDatas()) do
        local kind = tonumber(row.CompletionConditionType)
        if isMeant(kind) then self.steer:OnRegEventByTypeId(kind) else self.steer:OnUnregEventByTypeId(kind) end
    end
end

function Guide:ShowNext()
    if self.row then return end
    self.row = nextRow()
    if not self.row then return self:Close() end
    self.ui.frame:SetSteerId(self.row.Id)
    self.steer:AddSteerById(self.row.Id)
end

function Guide:Hide()
    if self.row then self.steer:RemoveSteerById(self.row.Id) end
    self.row = nil
end

function Guide:OnInput(input)
    for _, row in pairs(Rows:GetDatas()) do
        if tostring(input) == row.CompletionConditionValue then
            if self.isFighting then finish(row) else self.opened[row] = Time.Now end
        end
    end
    if self.row and Device.GetBoolByLua(Scope, keyOf(self.row)) then
        self:Hide()
        self:ShowNext()
    end
end

function Guide:OnClose()
    self:Hide()
    self:Listen(function() return false end)
end

return Guide
