-- What people and things let the player do: the buttons for it, and what the client leaves to the scripts once one is pressed.
local Interactions, People = Orvex.ZGame.ZInteractionMgr.Instance, Orvex.ZGame.ZNpcBehaviourMgr.Instance
local Entities, Time = Orvex.ZGame.ZEntityMgr.Instance, VeltEngine.Time
local Tables = require("utility.table_manager")
local Flow = Weftwright.Logic.EPFlowFromLuaBridge
local NPC, COLLECTION = 2, 16
local TIP, FLOW, CUTSCENE, TALK, SCRIPT = 11, 17, 18, 51, 999
-- The kind of buttons that are answers: the data is what they say.
local ANSWER = 5
-- Seconds. Who leads a talk on with quick presses doesn't begin it anew at once.
local PATIENCE, GLANCE, PAUSE = 4, 0.1, 0.8
local Input, RISE = Orvex.ZInput.PlayerInputController.Instance, { uuid = 0, interactionCfgId = 0, btnId = 4 }

-- buttons: all that are offered, in their order; chosen: the place of the one for the key; work: a bar that runs; talk: the flow that somebody talks in; speaker: the last one who did; silentUntil: when he hears the key again
-- begin, abort: what is done, by kinds of actions. They get the host and the action's parameters, as texts.
local Deeds = { buttons = {}, chosen = 1, work = nil, talk = nil, silentUntil = 0, begin = {}, abort = {} }

-- The row of its kind's table; nil once the host is gone.
function Deeds.RowOf(uuid)
    local host = Entities:GetEntity(uuid)
    return host and host.BaseId
end

-- What an answer says; nil for all other buttons.
function Deeds.AnswerOf(button) return button.btnType == ANSWER and button.triggerData or nil end

-- The table of a host, and its column for names.
function Deeds.KindOf(uuid)
    local kind = uuid >> 6 & 31
    if kind == NPC then return Tables.NpcTableMgr, "Name" end
    if kind == COLLECTION then return Tables.CollectionTableMgr, "CollectionName" end
end

local function changed()
    Interactions:SetInteractionCount(#Deeds.buttons)
    Deeds.Show()
end

-- The view stays once it is there: in a crowd something is offered every few steps.
function Deeds.Show()
    if #Deeds.buttons > 0 or Deeds.work or Z.UIMgr.open.deeds then Z.UIMgr:Open("deeds") end
end

local function placeOf(data)
    for place, button in ipairs(Deeds.buttons) do
        if button.uuid == data.uuid and button.interactionCfgId == data.interactionCfgId and Deeds.AnswerOf(button) == Deeds.AnswerOf(data) then return place end
    end
end

-- What scripts offer comes last, so that the key does what it usually does here.
local function add(data)
    if not placeOf(data) then
        local place = #Deeds.buttons + 1
        while not data.press and place > 1 and Deeds.buttons[place - 1].press do place = place - 1 end
        table.insert(Deeds.buttons, place, data)
    end
    changed()
end

local function remove(data)
    local place = placeOf(data)
    if place then table.remove(Deeds.buttons, place) end
    changed()
end

-- Scripts can offer something themselves: { uuid = host, interactionCfgId = its number below 0, btnId = row of the button, host = name, press = function }
Deeds.Offer, Deeds.Withdraw = add, remove

-- Says why, if it cannot be done now.
local function check(button) Interactions:CheckCondition(button.uuid, button.interactionCfgId, true) end

local function begin(button)
    check(button)
    Interactions:BeginInteraction(button.uuid, button.interactionCfgId, button.templateId)
end

function Deeds.Press(place)
    local button = Deeds.buttons[place]
    if not button then return end
    if button.press then return button.press() end
    if button == RISE then return Input:EndInteractionAction() end
    if button.btnType == ANSWER then
        local answer = -1
        for i = 1, place do
            if Deeds.buttons[i].btnType == ANSWER then answer = answer + 1 end
        end
        return Flow.OnOptionSelected(answer)
    end
    if button.triggerData then
        local object, seat = button.triggerData:match("(%d+)|(%d+)")
        check(button)
        Interactions:BeginStaticInteraction(tonumber(object), tonumber(seat))
    elseif button.uuid >> 6 & 31 == NPC then
        -- From a saddle one would look over people's heads.
        require("play.mounts").Afoot(function() begin(button) end)
    else
        begin(button)
    end
end

Deeds.begin[TALK] = function(uuid)
    local person = Deeds.RowOf(uuid)
    local flow = person and require("play.talks").FlowOf(person)
    if not flow then return end
    Deeds.speaker = uuid
    People:BeginTalk(uuid)
    Deeds.talk = flow
    Flow.StartFlow(flow)
end

-- The player has been called away.
Deeds.abort[TALK] = function()
    if Deeds.talk then Flow.StopFlow(Deeds.talk) end
end

Deeds.begin[TIP] = function(_, tip) Z.Events.Send("SHOW_TIPS", tonumber(tip)) end

-- What only scripts can do, by its name in the table.
Deeds.scripts = {}
Deeds.begin[SCRIPT] = function(uuid, name) Deeds.scripts[name](uuid) end

Deeds.begin[FLOW] = function(_, flow) Flow.StartFlow(tonumber(flow)) end

Deeds.begin[CUTSCENE] = function(_, cutscene) Orvex.LuaAsyncBridge.PlayCutScene(tonumber(cutscene)) end

-- Who has just spoken with the player goes on by himself, as soon as the player can talk again. Who walks away meanwhile is left alone.
local function goOn(person)
    StartCoroutine(function()
        for _ = 1, PATIENCE / GLANCE do
            if Deeds.talk then return end
            for place, button in ipairs(Deeds.buttons) do
                if button.uuid == Deeds.speaker and not button.press and Deeds.RowOf(button.uuid) == person then return Deeds.Press(place) end
            end
            WaitForSeconds(GLANCE)
        end
    end)
end

local function endTalk()
    Deeds.talk, Deeds.silentUntil = nil, Time.Now + PAUSE
    People:EndTalk()
end

local function act(deeds)
    return function(uuid, _, _, action)
        local deed = deeds[action.Action]
        if deed then deed(uuid, table.unpack(action.Param or {})) end
    end
end

function Deeds.Init()
    local function on(event, action) Z.Events.Add(event, function(_, ...) action(...) end, Deeds) end
    on("ADD_INTERACTION", add)
    on("DELETE_INTERACTION", remove)
    on("TALK_GOES_ON", goOn)
    on("SELECT_INTERACTION", function(place)
        Deeds.chosen = place
        Deeds.Show()
    end)
    on("ONCLICK_INTERACTION", function(place)
        local button = Deeds.buttons[place]
        if button and (button.uuid ~= Deeds.speaker or Time.Now > Deeds.silentUntil) then Deeds.Press(place) end
    end)
    on("SHOW_INTERACTION_END_ACTION_BTN", function(isSeated) (isSeated and add or remove)(RISE) end)
    on("INTERACTION_UI_PROGRESS_BEGIN", function(work)
        Deeds.work = work
        Deeds.Show()
    end)
    on("INTERACTION_UI_PROGRESS_END", function()
        Deeds.work = nil
        Deeds.Show()
    end)
    on("DO_INTERACTION", act(Deeds.begin))
    on("DO_INTERACTION_ABORT", act(Deeds.abort))
    on("ON_LOGOUT", function() Deeds.buttons, Deeds.work = {}, nil end)
    on("ON_EPFLOW_STOP", function(flow)
        if flow == Deeds.talk then endTalk() end
    end)
end

return Deeds
