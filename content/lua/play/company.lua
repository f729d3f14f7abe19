-- What the player does with others, and the character by itself.
local Deeds, Service = require("play.deeds"), require("net.service")
local Input, Actions, Minds = Orvex.ZInput.PlayerInputController.Instance, Orvex.ZAnim.ZAnimActionPlayMgr.Instance, Orvex.ZGame.ZAIMgr.Instance
local Entities, Company = Orvex.ZGame.ZEntityMgr.Instance, Orvex.ZGame.ZMultActionMgr.Instance
local Attributes, playersNear = require("play.attributes"), require("play.near")
local DANCE, CALL = 16, 25
local PLAYER, PLAYED = 10, 1 << 26
-- Numbers of what the server says, and of buttons; metres at which hands are offered, seconds between two looks round.
local NOTHING, ASKED, ACCEPTED, TOGETHER = 0, 1, 2, 3
local TAKE, GO_ALONG = 401, 402
local REACH, HEED, STEP, NOT_NOW = 1.2, 0.5, 0.1, 3203
local hands = Service.New("Company", 78137000, { Ask = 1, Answer = 2, End = 3 })

local Hands = { stage = NOTHING }

-- Joins those who do it already.
Deeds.begin[DANCE] = function(_, action) Actions:PlayAction(tonumber(action), true, 0, -1, false, 0, true) end

Deeds.begin[CALL] = function(uuid, event) Minds:SendEvent(uuid, tonumber(event)) end

local function tell(method, request)
    StartCoroutine(function()
        local reply = hands:Call(method, "Zcompany." .. method .. "Request", request, "Zcompany.CompanyReply")
        if not reply or reply.Result ~= 0 then Z.UIMgr:Open("tips", { id = NOT_NOW }) end
    end)
end

local function withdraw()
    if Hands.button then Deeds.Withdraw(Hands.button) end
    Hands.button = nil
end

-- Another button gives way to it.
local function offer(uuid, deed, press)
    if Hands.button and Hands.button.uuid == uuid and Hands.button.btnId == deed then return end
    withdraw()
    local entity = Entities:GetEntity(uuid)
    Hands.button = { uuid = uuid, interactionCfgId = -deed, btnId = deed, host = entity and Attributes.Of(entity, Attributes.NAME) or "", press = press }
    Deeds.Offer(Hands.button)
end

local function isWithin(here, there, metres)
    return (here.x - there.x) ^ 2 + (here.y - there.y) ^ 2 + (here.z - there.z) ^ 2 < metres ^ 2
end

-- Where those near the player stood when he last looked round, and he himself.
local places = {}

-- Only who stays beside the player is offered, both on their own feet, and where nothing else is to be done: in a crowd people pass all the time.
local function lookRound()
    if Hands.stage ~= NOTHING or not Entities.PlayerEnt then return end
    local before, here, found = places, Entities.PlayerEnt:GetLocalAttrVirtualPos(), nil
    places = {}
    local function stays(uuid, place)
        places[uuid] = place
        return before[uuid] and isWithin(before[uuid], place, STEP)
    end
    local isFree = stays(Entities.PlayerUuid, here) and not Entities.PlayerEnt.IsRiding and #Deeds.buttons == (Hands.button and 1 or 0)
    for _, uuid in ipairs(playersNear()) do
        local entity = uuid ~= Entities.PlayerUuid and uuid & PLAYED == 0 and Entities:GetEntity(uuid)
        local place = entity and not entity.IsRiding and entity:GetLocalAttrVirtualPos()
        if place and isWithin(here, place, REACH) and stays(uuid, place) and not found and Company:GetCheckCode(uuid >> 16) == 0 then found = uuid end
    end
    if not found or not isFree then return withdraw() end
    offer(found, TAKE, function() tell("Ask", { CharId = found >> 16 }) end)
end

-- Until the player leaves.
local isLooking = false
local function keepLooking()
    if isLooking then return end
    isLooking = true
    StartCoroutine(function()
        repeat
            lookRound()
            WaitForSeconds(HEED)
        until not Entities.PlayerEnt
        isLooking = false
    end)
end

function Hands.Refresh()
    local data = Z.ContainerMgr.CharSerialize
    local now = data and data.interaction or {}
    local stage, me = now.interactionStage or NOTHING, data and data.charId
    if stage == Hands.stage then return end
    Hands.stage = stage
    withdraw()
    local asker, asked = now.originatorId, now.inviteeId
    if stage == NOTHING then
        Company:EndAction()
        if Hands.asker then Company:RemoveBeInviteId(Hands.asker) end
        Hands.asker = nil
    elseif stage == ASKED and asked == me then
        Hands.asker = asker
        Company:SetBeInviteId(asker, now.actionId)
        offer(asker << 16 | PLAYER << 6, GO_ALONG, function() tell("Answer", { IsAccepted = true }) end)
    elseif stage == ACCEPTED and asker == me then
        -- It begins once both stand beside each other.
        Company:SetInvite(asked, now.actionId)
    elseif stage == TOGETHER and Hands.asker then
        Company:RemoveBeInviteId(Hands.asker)
    end
end

local function finish()
    if Hands.stage ~= NOTHING then tell("End", {}) end
end

function Hands.Init()
    local function on(event, action) Z.Events.Add(event, function(_, ...) action(...) end, Hands) end
    on("CHAR_DATA_CHANGED", Hands.Refresh)
    on("CancelMulAction", finish)
    -- Who has asked has gone away.
    on("ON_MULTACTION_INFO", finish)
    -- The key switches the automatic battle on by itself, but not off.
    on("AutoBattleChange", function(isOn)
        if not isOn then Input:FlagSkill(0, false) end
    end)
    on("OnEnterScene", keepLooking)
end

return Hands
