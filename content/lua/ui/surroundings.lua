-- The name of an area that the player walks into, and a flag where the followed quest leads.
local Areas = require("utility.table_manager").SceneAreaTableMgr
local Map = require("vm.map")
local Quests = require("data.quest_data")
local FADE, STAY = 0.6, 2.5
local Surroundings = class("Surroundings", require("ui.view"))

function Surroundings:OnOpen()
    self:GiveWay(self.ui.group)
    self.ui.motween_area.CanvasGroup.Alpha = 0
    self:On("ShowMapAreaName", self.ShowArea)
    self:On("QUEST_CHANGED", self.ShowGoal)
    self:ShowGoal()
end

function Surroundings:ShowGoal()
    local flag = self.ui.flag_goal
    if Quests.goal then flag:SetGoalPosInfo(Quests.goal) else flag:ClearAll() end
end

function Surroundings:ShowArea()
    local area = Areas:GetRow(Map.area)
    if not area then return end
    self.ui.lab_area.text = area.Name
    local tween, shown = self.ui.motween_area, {}
    self.shown = shown
    tween:DoCanvasGroup(1, FADE, false, function()
        self:After(STAY, function()
            if self.shown == shown then tween:DoCanvasGroup(0, FADE, false, nil) end
        end)
    end)
end

return Surroundings
