-- The quests that the player has, as the server leads them. Each has a flow with its steps; here they are entered, completed and
-- left. "QUEST_CHANGED" follows each change.
local Tables = require("utility.table_manager")
local Quests, Stories, Items = Tables.QuestTableMgr, Tables.PresentationEPFlowTableMgr, Tables.ItemTableMgr
local text, near = require("utility.text"), require("play.near")
local Flows, World = Orvex.ZGame.EPFlowGraph.QuestFlowManager.Instance, Orvex.ZGame.QuestMgr.Instance
local Talk, Sounds = Orvex.ZGame.ENpcQuestTalkState, Orvex.ZAdare.ZAdareMgr.Instance
local OFFERED, ASKED = "symbol_quest_new", "symbol_quest_done"
local BEGUN, DONE = { tip = 130101, sound = "UI_QuestBegun" }, { tip = 130102, sound = "UI_QuestDone" }
local Guides, Goal, Goals = Orvex.ZGame.GoalGuideMgr, Orvex.ZGame.GoalPosInfo, DAraz.Pool.Collections.ZList_Orvex_ZGame_GoalPosInfo
local ByTalk, ByQuest, NpcFlow, PickUp = 1, 1, 310, 107
-- Kinds of entities.
local MONSTER, NPC, THING = 1, 2, 16
local Places, Entities = Orvex.ZGame.EGoalPosType, Orvex.ZGame.ZEntityMgr.Instance

-- steps: the one that each quest has entered; old: those that the player came with
local Data = { steps = {}, loading = {}, marked = {}, shining = {}, tracked = 0 }

local function list() return Z.ContainerMgr.CharSerialize and Z.ContainerMgr.CharSerialize.questList end

-- What the server says of a quest that the player has.
function Data:Get(quest)
    local quests = list()
    return quests and quests.questMap.__data__[quest]
end

local function isFinished(quest)
    local quests = list()
    return quests and quests.finishQuest.__data__[quest] == true
end

-- The client asks this for what follows a step. 0 while nothing does.
function Data:GetNextStepId(quest, step)
    local data = self:Get(quest)
    return data and data.stepId ~= step and data.stepId or 0
end

function Data:StepOf(quest)
    return self.steps[quest] and Flows:GetStepNode(quest, self.steps[quest])
end

-- The quest that the player follows.
function Data:Tracked()
    local quests = list()
    return quests and quests.trackingId or 0
end

local function canAccept(row)
    if Data:Get(row.QuestId) or isFinished(row.QuestId) then return false end
    for _, before in ipairs(row.PreQuest or {}) do
        if not isFinished(before) then return false end
    end
    return row.AccpetType ~= nil and row.AccpetType[1] == ByTalk
end

-- The talk that somebody has for the player now: first for a quest that he is at, then for one that he could have.
function Data:FlowOf(npc)
    for quest in pairs(self.steps) do
        for _, talk in ipairs(self:TalksOf(quest)) do
            if talk.npcId == npc then return talk.flowId end
        end
    end
    for _, row in pairs(Quests:GetDatas()) do
        if canAccept(row) and row.AccpetType[2] == npc then return row.AccpetType[3] end
    end
    -- What somebody says at any other time.
    for id, flow in pairs(Stories:GetDatas()) do
        if flow.FlowType == "greeting " .. npc then return id end
    end
end

function Data:TalksOf(quest)
    local step, talks = self:StepOf(quest), {}
    local changes = step and step.stepRes.npcTalkChange
    for i = 0, changes and changes.Count - 1 or -1 do table.insert(talks, changes[i]) end
    return talks
end

local function mark(marked, npc, icon)
    if npc then marked[npc] = icon end
end

-- People with whom the step still asks for a talk.
function Data:Awaited(quest)
    local step, people = self:StepOf(quest), {}
    local goals, counts = step and step.stepRes.targetCompleteEvaluators, self:Get(quest).targetNum.__data__
    for i = 0, goals and goals.Count - 1 or -1 do
        local target = goals[i].targetRes
        if target.targetType == NpcFlow and (counts[i] or 0) < target.count then table.insert(people, goals[i].npcFlowRes.npcId) end
    end
    return people
end

-- Signs over the heads of those who have something to say.
function Data:Mark()
    local marked = {}
    for _, row in pairs(Quests:GetDatas()) do
        if canAccept(row) then mark(marked, row.AccpetType[2], OFFERED) end
    end
    for quest in pairs(self.steps) do
        for _, npc in ipairs(self:Awaited(quest)) do mark(marked, npc, ASKED) end
    end
    for npc in pairs(self.marked) do
        if not marked[npc] then
            World:SetNpcQuestIcon(npc, "")
            World:SetNpcQuestTalkState(npc, Talk.None)
        end
    end
    for npc, icon in pairs(marked) do
        if self.marked[npc] ~= icon then
            World:SetNpcQuestIcon(npc, icon)
            World:SetNpcQuestTalkState(npc, Talk.Have)
        end
    end
    self.marked = marked
end

-- All steps that are behind the player, in their order.
local function history(quest)
    local quests, steps = list(), {}
    local past = quests and quests.historyMap.__data__[quest]
    for step in pairs(past and past.stepHistory.__data__ or {}) do table.insert(steps, step) end
    table.sort(steps)
    return steps
end

local function tell(news, quest)
    local row, awards = Quests:GetRow(quest), {}
    for _, award in ipairs(row.AwardPreview or {}) do table.insert(awards, text("QuestAward", Items:GetRow(award[1]).Name, award[2])) end
    Sounds:Play(news.sound)
    Z.UIMgr:Open("tips", { id = news.tip, values = { [0] = row.QuestName, table.concat(awards, ", ") } })
end

function Data:Enter(quest)
    self.steps[quest] = self:Get(quest).stepId
    local row, step = Quests:GetRow(quest), self:StepOf(quest)
    if step then step:OnEnter() end
    if self.steps[quest] ~= row.QuestStep or self.old[quest] then return end
    tell(BEGUN, quest)
    -- Whoever gave it may have more to say at once.
    for _, npc in ipairs(self:Awaited(quest)) do
        if row.AccpetType[2] == npc then Z.Events.Send("TALK_GOES_ON", npc) end
    end
end

-- A quest that is given up ends without the end of its step.
function Data:Leave(quest, isGivenUp)
    local step = self:StepOf(quest)
    if step then
        if not isGivenUp then step:OnCompleted() end
        step:OnLeave()
    end
    self.steps[quest] = nil
end

function Data:End(quest)
    self:Leave(quest, not isFinished(quest))
    World:RemoveQuestDataByQuestId(quest)
    Flows:EndFlow(quest)
    if isFinished(quest) then tell(DONE, quest) end
end

-- People who have a quest to offer, as goals, with its name.
function Data:Offers()
    local offers = {}
    for _, row in pairs(Quests:GetDatas()) do
        for _, giver in ipairs(canAccept(row) and row.NpcMarkedByQuest or {}) do
            table.insert(offers, { name = row.QuestName, goal = Goal.New(ByQuest, giver[1], giver[2], Orvex.ZGame.EGoalPosType.Npc, 0) })
        end
    end
    return offers
end

-- Those people shine when the player comes near, and nobody else.
function Data:Shine(people)
    local lights = World:GetQuestTrackEffectComp()
    for person, of in pairs(self.shining) do
        if people[person] ~= of then lights:RemoveNeedTrackNpcEnt(of, person) end
    end
    for person, of in pairs(people) do lights:AddNeedTrackNpcEnt(of, person) end
    self.shining = people
end

-- The nearest thing that a goal asks to pick up; nil while none is in sight.
local function thingOf(target)
    local kinds = target and target.targetRes.targetType == PickUp and target.collectionRes.collectionIDList
    for _, uuid in ipairs(kinds and near(THING) or {}) do
        local thing = Entities:GetEntity(uuid)
        for i = 0, thing and kinds.Count - 1 or -1 do
            if kinds[i] == thing.BaseId then return thing end
        end
    end
end

local function goalOf(target, thing)
    local at = target.targetRes
    if thing then return Goal.New(ByQuest, at.sceneId, thing.EntId, Places.Position, thing:GetLocalAttrVirtualPos(), true, 0) end
    return Goal.New(ByQuest, at.sceneId, at.targetPosIdList[0], at.targetPosType, 0)
end

-- Who has come to where things lie is led from one to the next.
function Data:LookRound()
    local thing = thingOf(self.leading)
    if (thing and thing.Uuid) == self.thing then return end
    self:Guide()
    Z.Events.Send("QUEST_CHANGED")
end

-- Leads the player to what the followed quest still asks for. A goal names a place for each of its kind; self.goal is the first.
-- Who follows none finds somebody there who has one to offer.
function Data:Guide()
    local goals = Goals.Rent()
    local quest = self:Tracked()
    local step, data = self:StepOf(quest), self:Get(quest)
    local targets, people = step and data and step.stepRes.targetCompleteEvaluators, {}
    self.leading, self.thing = nil, nil
    for i = 0, targets and targets.Count - 1 or -1 do
        local target = targets[i].targetRes
        if (data.targetNum.__data__[i] or 0) < target.count and target.targetPosIdList.Count > 0 then
            local thing = thingOf(targets[i])
            if not self.leading then self.leading, self.thing = targets[i], thing and thing.Uuid end
            goals:Add(goalOf(targets[i], thing))
            if target.targetPosType == Places.Npc and target.sceneId == self.scene then people[target.targetPosIdList[0]] = quest end
        end
    end
    self:Shine(people)
    Guides.Instance:SetQuestGoalGuide(goals)
    local offer = quest == 0 and self:Offers()[1]
    self.goal = goals.Count > 0 and goals[0] or offer and offer.goal or nil
    goals:Recycle()
end

-- Where a goal is now: enemies and people walk about.
function Data:GoalPlace(goal)
    local isClients = goal.PosType == Places.Npc
    local who = (isClients or goal.PosType == Places.Monster) and Entities:GetEntity(isClients and NPC or MONSTER, goal.Uid, false, isClients)
    return who and who:GetLocalAttrVirtualPos() or goal.Pos
end

-- All that others can see of the quests.
function Data:State()
    local quests, parts = list(), {}
    for quest, step in pairs(self.steps) do
        table.insert(parts, ("%d %d"):format(quest, step))
        for goal, count in pairs(self:Get(quest).targetNum.__data__) do table.insert(parts, ("%d=%d"):format(goal, count)) end
    end
    for quest in pairs(quests.finishQuest.__data__) do table.insert(parts, tostring(quest)) end
    table.insert(parts, tostring(quests.trackingId))
    return table.concat(parts, ",")
end

function Data:Refresh()
    local quests = list()
    if not quests then return end
    if not self.old then
        self.old = {}
        for quest in pairs(quests.questMap.__data__) do self.old[quest] = true end
    end
    for quest in pairs(self.steps) do
        if not quests.questMap.__data__[quest] then self:End(quest) end
    end
    for quest, data in pairs(quests.questMap.__data__) do
        if not self.steps[quest] then
            if not self.loading[quest] then
                self.loading[quest] = true
                Flows:StartFlow(quest)
            end
        elseif self.steps[quest] ~= data.stepId then
            self:Leave(quest)
            self:Enter(quest)
        end
    end
    -- Much else changes every second.
    local state = self:State()
    if state == self.state then return end
    self.state = state
    if self.tracked ~= quests.trackingId then
        self.tracked = quests.trackingId
        World:OnTrackedQuestChanged(self.tracked)
    end
    self:Mark()
    self:Guide()
    Z.Events.Send("QUEST_CHANGED")
end

function Data:OnLoaded(quest)
    self.loading[quest] = nil
    if self.steps[quest] then return end
    if not self:Get(quest) then return Flows:EndFlow(quest) end
    Flows:RevertQuest(quest, history(quest))
    self:Enter(quest)
    self:Refresh()
end

-- In a new scene or layer nothing is there of what the steps have brought about.
function Data:Restore()
    for quest, step in pairs(self.steps) do
        local steps = history(quest)
        table.insert(steps, step)
        Flows:RevertQuest(quest, steps)
    end
end

function Data:OnSceneEntered(scene)
    self.scene = scene
    self:Restore()
    self.marked, self.shining, self.tracked, self.state = {}, {}, 0, nil
    self:Refresh()
end

function Data:Clear()
    for npc in pairs(self.marked) do World:SetNpcQuestIcon(npc, "") end
    World:ClearNpcQuestTalkState()
    for quest in pairs(self.steps) do Flows:EndFlow(quest) end
    self:Shine({})
    self.steps, self.loading, self.marked, self.tracked, self.old, self.state, self.goal = {}, {}, {}, 0, nil, nil, nil
    self.leading, self.thing = nil, nil
end

function Data.Init()
    Z.Events.Add("CHAR_DATA_CHANGED", Data.Refresh, Data)
    Z.Events.Add("ON_QUEST_FLOW_LOADED", Data.OnLoaded, Data)
    Z.Events.Add("OnEnterScene", Data.OnSceneEntered, Data)
    Z.Events.Add("ON_VISUAL_LAYER_CHANGED", Data.Restore, Data)
    Z.Events.Add("ON_LOGOUT", Data.Clear, Data)
end

return Data
