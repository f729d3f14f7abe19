-- The quest that the player follows, with what its step asks for.
local Quests = require("data.quest_data")
local Rows = require("utility.table_manager").QuestTableMgr
local Land, text = require("vm.map"), require("utility.text")
local KeyHint = require("ui.key_hint")
local Bridge, Places = Orvex.LuaAsyncBridge, Orvex.ZGame.EGoalPosType
local DONE, WAY = "#9CCB86", 100
local WIDTH, HEIGHT = 420, 129
local GLANCE = 0.5
local QuestCard = class("QuestCard", require("ui.view"))

function QuestCard:OnOpen()
    self:On("QUEST_CHANGED", self.Refresh)
    self:On("LanguageChange", self.Refresh)
    self:On("SETTINGS_CHANGED", self.Refresh)
    self:On("ON_DEVICE_TYPE_CHANGE", self.Refresh)
    KeyHint.Follow(self, { [self.ui.key_way] = WAY })
    self:Refresh()
    self:Glance()
end

-- Who is in the area that is meant looks round there himself.
function QuestCard:ShowWay()
    local goal = Quests.goal
    self.ui.comp_way.Scenode:SetActive(goal ~= nil and not (goal.PosType == Places.Zone and goal.SceneId == Land.scene and Bridge.IsPlayerInZone(goal.Uid)))
end

function QuestCard:Glance()
    Quests:LookRound()
    self:ShowWay()
    if Quests.goal and Quests.goal.SceneId == Land.scene then
        local place = Quests:GoalPlace(Quests.goal)
        self.ui.goal:SetGoalPos(place.x, place.y, place.z)
    end
    self:After(GLANCE, self.Glance)
end

function QuestCard:Refresh()
    local quest = Quests:Tracked()
    local data, step = Quests:Get(quest), Quests:StepOf(quest)
    self.ui.comp_card.Scenode:SetActive(data ~= nil and step ~= nil)
    if not data or not step then return end
    self.ui.lab_name.text = Rows:GetRow(quest).QuestName
    self.ui.lab_step.text = step.stepRes.mainTitleProperty or ""
    local goals = {}
    for i = 0, step.stepRes.targetCompleteEvaluators.Count - 1 do
        local target = step.stepRes.targetCompleteEvaluators[i].targetRes
        local now, most = data.targetNum.__data__[i] or 0, data.targetMaxNum.__data__[i] or 1
        local goal = KeyHint.Say(target.targetInfoProperty or "")
        if most > 1 then goal = text("QuestCount", goal, now, most) end
        table.insert(goals, now >= most and ("<color=%s>%s</color>"):format(DONE, goal) or goal)
    end
    self.ui.lab_goals.text = table.concat(goals, "\n")
    self.ui.comp_card.Scenode.Transform.SizeDelta = { x = WIDTH, y = HEIGHT + self.ui.lab_goals.preferredHeight }
    local place = Quests.goal
    self:ShowWay()
    if place and place.SceneId == Land.scene then
        self.ui.goal:SetGoalPos(place.Pos.x, place.Pos.y, place.Pos.z)
    else
        self.ui.goal:ClearGoal()
        self.ui.lab_distance.text = ""
    end
end

return QuestCard
