-- What people say, and the player's answers. A click or the key for dealing with things shows a line in full, then the next one;
-- among answers the same key takes the one that the wheel or the arrows have chosen.
local KeyHint, Keys, Notices = require("ui.key_hint"), require("ui.keys"), require("ui.notices")
local Speech = require("play.speech")
local Speakers = require("ui.speakers")
local People = require("utility.table_manager").NpcTableMgr
local Flow, Bridge, Cancel = Weftwright.Logic.EPFlowFromLuaBridge, Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local Event = Orvex.ZInput.EInputActionEventType
local SETTINGS, NAVIGATE, CONFIRM = 36, 38, 104
local PLAYER, LETTERS = 0, 60
local ROW, OVER_LINE = 76, 276
local Sounds, VOICE, HUSH = Orvex.ZAdare.ZAdareMgr.Instance, "Vo_Story", 0.2
local PRESS, MOVE = "sys_general_click", "UI_Hover"

-- All that is open: a line, answers, whether the player may leave it out.
local talk = { mayBeSkipped = false }
local Talk = class("Talk", require("ui.view"))

-- Clears the stage. Whoever starts the flow of a talk may do it before the first line is there.
function Talk.Begin()
    if talk.isOpen then return end
    talk.isOpen = true
    -- The talk only hides what is open, and the camera's keys would keep its own from counting.
    Z.UIMgr:CloseScreens()
    Notices.SetTalk(true)
    Bridge.BeginTalk()
end

local function show()
    Talk.Begin()
    Z.UIMgr:Open("talk")
end

local function hush()
    if talk.voice then Sounds:StopPlayingEvent(talk.voice, HUSH) end
    talk.voice = nil
end

local function close()
    hush()
    talk.line, talk.answers, talk.scene = nil, nil, nil
    if not talk.isOpen then return end
    talk.isOpen = false
    Bridge.EndTalk()
    Z.UIMgr:Close("talk")
    Notices.SetTalk(false)
end

-- scene: who stands before the camera and says it, where the talk is face to face
local function say(line, scene)
    talk.line, talk.answers, talk.isFull, talk.scene = line, nil, false, scene
    hush()
    show()
end

-- choose: who hears the place of the player's answer, counted from 0
local function ask(answers, choose)
    talk.answers, talk.chosen, talk.choose = answers, 1, choose
    show()
end

local function contentsOf(options)
    local contents = {}
    for place, option in ipairs(options) do contents[place] = option.Content end
    return contents
end

function Talk.Init()
    local function on(event, action) Z.Events.Add(event, function(_, ...) action(...) end, Talk) end
    on("OPEN_COMMON_TALK", function(data)
        say(data.DialogData)
        Speech.Begin(data)
    end)
    on("OPEN_COMMON_TALK_DIALOG_UI", function(line) say(line) end)
    on("OPEN_MODEL_TALK", function(data) say(data.DialogData, data) end)
    on("CLOSE_COMMON_TALK", close)
    on("CLOSE_MODEL_TALK", function()
        close()
        Flow.OnModelTalkEnded()
    end)
    on("CLOSE_COMMON_TALK_DIALOG_UI", close)
    on("OPEN_TALK_OPTIONS_BY_FLOW", function(options) ask(options.OptionContentList, Flow.OnOptionSelected) end)
    on("OPEN_INTERROGATE_OPTIONS_BY_FLOW", function(options) ask(contentsOf(options.OptionContentList), Flow.OnOptionSelected) end)
    on("OPEN_CFTATION_TALK_OPTIONS_BY_FLOW", function(options) ask(contentsOf(options.Confrontation), Flow.OnConfrontationSelected) end)
    on("CLOSE_TALK_OPTIONS", function()
        talk.answers = nil
        if talk.line then show() else close() end
    end)
    -- It may have ended without a word. What is said now belongs to another.
    on("ON_EPFLOW_STOP", function()
        if not talk.line and not talk.answers then close() end
    end)
    on("SET_NODE_IS_ALLOW_SKIP", function(mayBeSkipped)
        talk.mayBeSkipped = mayBeSkipped
        if talk.isOpen then show() end
    end)
end

local function nameOf(line)
    if line.OverrideTalkerName ~= "" then return line.OverrideTalkerName end
    local names = {}
    for _, id in ipairs(line.NpcIdList) do
        local person = id ~= PLAYER and People:GetRow(id)
        table.insert(names, person and person.Name or id == PLAYER and Z.ContainerMgr.CharSerialize.charBase.name or nil)
    end
    return table.concat(names, ", ")
end

function Talk:OnOpen()
    local ui = self.ui
    ui.btn_on:AddListener(function() self:GoOn() end)
    ui.btn_skip:AddListener(function() self:OnBack() end)
    ui.lab_said:AddTyperCompleteListener(function() self:Told() end)
    local hints = { [ui] = CONFIRM, [ui.key_skip] = SETTINGS }
    self.rows = self:Cells(ui.list_answers, function(cell)
        cell.btn_answer:AddListener(function() self:Answer(cell.place) end)
        hints[cell] = CONFIRM
        KeyHint.Show(cell, CONFIRM)
    end, function(cell, answer, place)
        cell.place, cell.lab_answer.text = place, answer
        cell.img_row:SetImage(place == talk.chosen and "ui/parts/row_chosen" or "ui/parts/row")
        cell.img_mark.Enabled = place == talk.chosen
        cell.comp_key.Scenode:SetActive(place == talk.chosen)
    end)
    KeyHint.Follow(self, hints)
end

-- It ends by itself.
function Talk:OnBack()
    if talk.mayBeSkipped then Flow.SkipAllFlow() end
    return true
end

function Talk:OnShow()
    if talk.line ~= self.line then
        self.line, self.isTelling = talk.line, false
        self:Gather(talk.scene)
        if not self.speakers or self.speakers.isSeen then self:Tell() else self.ui.comp_line.Scenode:SetActive(false) end
    end
    self.ui.btn_skip.Scenode:SetActive(talk.mayBeSkipped)
    self:ShowAnswers()
end

-- Text and voice. Of those who talk face to face nobody is heard before he is seen, unless the player goes on.
function Talk:Tell()
    if self.isTelling then return end
    self.isTelling = true
    local ui, line = self.ui, self.line
    -- Where the flow itself speaks, a line may be a picture alone.
    local isOnlyHeard = line and (line.Content or "") == "" and line.NeedWaitVoiceEnd and (line.AudioPath or "") == ""
    ui.comp_line.Scenode:SetActive(not isOnlyHeard)
    ui.lab_speaker.text = line and nameOf(line) or ""
    ui.lab_said:DoTextByPreSec(line and line.Content or "", LETTERS, Cancel.NeverCancelToken)
    if line and (line.AudioPath or "") ~= "" then talk.voice = Sounds:PlayExternalVoice(line.AudioPath, VOICE, 0, nil, nil) end
end

function Talk:Gather(scene)
    if self.speakers and not scene then
        self.speakers:Leave()
        self.speakers = nil
    elseif scene then
        self.speakers = self.speakers or Speakers.New(self.ui.talk_stage, function() self:Tell() end)
        self.speakers:Show(scene)
    end
end

function Talk:OnClose() self:Gather() end

function Talk:ShowAnswers()
    local answers = talk.answers or {}
    self.ui.list_answers.Scenode:SetActive(#answers > 0)
    self.ui.comp_more.Scenode:SetActive(talk.isFull == true and #answers == 0)
    if #answers == 0 then return end
    -- Who skips a line has it before him all the same.
    if self.line and not talk.isFull then
        talk.isFull = true
        self:TellAll()
    end
    self.ui.list_answers.Scenode.Transform.AnchoredPosition = { x = 250, y = OVER_LINE + #answers * ROW }
    self.rows:Show(answers)
end

-- The line stands there in full. Answers may follow by themselves.
function Talk:Told()
    if talk.isFull or self.line ~= talk.line then return end
    talk.isFull = true
    self:ShowAnswers()
    Flow.OnTalkDialogShowEnd()
end

-- At once, whatever letters are still to come.
function Talk:TellAll()
    self:Tell()
    self.ui.lab_said.OpenTypewrite = false
    self.ui.lab_said:ForceMeshUpdate()
end

function Talk:GoOn()
    if talk.answers then return end
    Sounds:Play(PRESS)
    if talk.isFull then return Flow.OnTalkDialogClick() end
    self:TellAll()
    self:Told()
end

function Talk:Answer(place)
    if not talk.answers then return end
    Sounds:Play(PRESS)
    talk.answers = nil
    self:ShowAnswers()
    Speech.Gesture({ "nod" })
    talk.choose(place - 1)
end

function Talk:Choose(way)
    if not talk.answers then return end
    Sounds:Play(MOVE)
    talk.chosen = (talk.chosen - 1 + way) % #talk.answers + 1
    self:ShowAnswers()
end

Keys.While("talk", Event.ButtonJustPressed, CONFIRM, function(view)
    if talk.answers then view:Answer(talk.chosen) else view:GoOn() end
end)
Keys.While("talk", Event.AxisJustChanged, NAVIGATE, function(view, wheel) view:Choose(wheel:GetAxis() > 0 and -1 or 1) end)

return Talk
