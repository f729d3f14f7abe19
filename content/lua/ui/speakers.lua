-- People who talk face to face with the player: bodies of their own before the camera, which sees nothing of the world meanwhile.
--   local speakers = Speakers.New(stage, onSeen)     the Orvex.ZUi.ZModelTalk of a view; what happens once they are there
--   speakers:Show(line)                              as "OPEN_MODEL_TALK" brings it
--   speakers:Leave()
local People = require("utility.table_manager").NpcTableMgr
local Entities, Helper, Cameras = Orvex.ZGame.ZEntityMgr.Instance, Orvex.ZGame.ZModelHelper, Orvex.ZGame.CameraManager.Instance
local Moves, Clips, Attr, Idle = Orvex.ZGame.AnimBaseData, DAraz.Pool.Collections.ZList_string, Orvex.ZGame.EAttrModelType, Orvex.ZAnim.EAnimBase.EIdle
local Cancel, Bridge = DAraz.ZCancelSource, Orvex.LuaAsyncBridge
-- Pictures that somebody without a pose is waited for: a clip may be missing.
local PLAYER, FADE, LETTERS, PATIENCE = 0, 0.2, 15, 30
-- What a line changes, where the camera goes, and where eyes go.
local TEXT_ONLY, USUAL, CHANGED, AT_SPEAKER, AT_PLACE, AWAY, AT_CAMERA = 1, 1, 2, 0, 1, 2, 3

-- The view behind them, from such an hour on.
local VIEWS = { { 0, "stages/talk_view_night" }, { 5.5, "stages/talk_view" }, { 17.5, "stages/talk_view_evening" }, { 20, "stages/talk_view_night" } }

local function viewNow()
    local hour, view = Orvex.Utility.ZServerTime.Instance:GetWeatherCurTime(), nil
    for _, entry in ipairs(VIEWS) do
        if hour >= entry[1] then view = entry[2] end
    end
    return view
end

-- The speakers, or the world.
local function see(stage, areSpeakers)
    stage:SetTalkCullingMaskActive(areSpeakers)
    stage:SetTalkCameraParamActive(areSpeakers)
end

local Speakers = class("Speakers")

function Speakers:Init(stage, onSeen)
    self.stage, self.onSeen, self.bodies = stage, onSeen, {}
    stage:Init()
    see(stage, false)
    Bridge.CreateInstanceAsync(viewNow(), Cancel.NeverCancelToken, function(node)
        if self.isLeft then return Bridge.ReleaseInstance(node) end
        self.view = node
        -- It brings a light of its own, which the world must not be seen in.
        node:SetActive(false)
        node.Transform:SetParent(Cameras.MainCamTrans, false)
        -- One that was used before comes from far below.
        node.Transform.LocalPosition = Vector3.New(0, 0, 0)
        self:Appear()
    end)
end

-- The world is seen until all of the first line stand there.
function Speakers:Appear()
    if self.isSeen or not self.view or not self.line then return end
    for _, body in pairs(self.bodies) do
        if body.model and not body.isThere then return end
    end
    self.isSeen = true
    self.view:SetActive(true)
    see(self.stage, true)
    -- Where they stand depends on the lens.
    for _, speaker in ipairs(self.line.SpeakerList) do self:Act(speaker) end
    for id in pairs(self.bodies) do self:Speak(id) end
    self.onSeen()
end

function Speakers:Leave()
    self.isLeft = true
    if self.view then Bridge.ReleaseInstance(self.view) end
    self.stage:UnInit()
end

function Speakers:Show(line)
    if line.CameraChangeType == USUAL then
        self.stage:ResetCameraTrans()
    elseif line.CameraChangeType == CHANGED then
        self.stage:SetCameraTrans(line.CameraPos, Quaternion.Euler(line.CameraRotEuler))
    end
    self.line = line
    if line.DialogChangeType ~= TEXT_ONLY then
        self:Gather(line.SpeakerList)
        for _, speaker in ipairs(line.SpeakerList) do self:Act(speaker) end
    end
    for id in pairs(self.bodies) do self:Speak(id) end
    self:Appear()
end

-- Who has no part in the line goes.
function Speakers:Gather(list)
    local stays = {}
    for _, speaker in ipairs(list) do stays[speaker.SpeakerId] = true end
    for id, body in pairs(self.bodies) do
        if not stays[id] then
            if body.model then self.stage:RemoveModel(body.model) end
            self.bodies[id] = nil
        end
    end
    for id in pairs(stays) do
        if not self.bodies[id] then self:Call(id) end
    end
end

function Speakers:Call(id)
    local body = {}
    self.bodies[id] = body
    local function isWanted() return not self.isLeft and self.bodies[id] == body end
    local function arrive()
        for _ = 1, PATIENCE do
            if not isWanted() or self.stage:HasPose(body.model) then break end
            WaitForSeconds(0)
        end
        if not isWanted() then return end
        body.isThere = true
        -- How somebody stands, and who looks there, is known only now.
        for _, speaker in ipairs(self.line.SpeakerList) do self:Act(speaker) end
        self:Speak(id)
        self:Appear()
    end
    -- A body that is known already is there before it has been handed over.
    local function come()
        if body.model and body.isLoaded then StartCoroutine(arrive) end
    end
    local function load()
        body.isLoaded = true
        come()
    end
    if id == PLAYER then
        body.model = self.stage:CloneModelByLua(Entities.PlayerEnt.Model, nil, load, nil)
    else
        -- Nobody stands there for a number without a row.
        local person = People:GetRow(id)
        body.model = person and self.stage:GenModelByLua(person.ModelID, nil, load, nil)
    end
    come()
end

function Speakers:Act(speaker)
    local body = self.bodies[speaker.SpeakerId]
    if not body or not body.isThere then return end
    local model = body.model
    self.stage:SetModelRotation(model, speaker.SpeakerPosId)
    self.stage:SetModelPos(model, speaker.SpeakerPosId, { x = speaker.SpeakerPosOffset, y = speaker.SpeakerHeightOffset, z = 0 }, speaker.SpeakerPosFade and body.acts ~= nil, Cancel.NeverCancelToken)
    self:Look(model, speaker)
    -- Others have come since.
    if body.acts == speaker then return end
    body.acts = speaker
    if speaker.IdleAnimation ~= "" then model:SetLuaAttr(Attr.EModelAnimOverrideByName, Moves.Rent(speaker.IdleAnimation, Idle, FADE)) end
    if speaker.NewEmotionId > 0 then model:SetLuaAttrEmoteInfo(speaker.NewEmotionId, -1, true, false, 0, false, true) end
    if #speaker.ActionList == 0 then return end
    local clips = Clips.Rent()
    for _, clip in ipairs(speaker.ActionList) do clips:Add(clip) end
    model:SetLuaAnimBase(Moves.Rent(clips, FADE, -1, nil, false, speaker.SpeakerId == PLAYER))
end

function Speakers:Look(model, speaker)
    local other = self.line.SpeakerList[speaker.LookAtSpeakerIndex]
    local seen = other and self.bodies[other.SpeakerId]
    if speaker.LookAtType == AT_SPEAKER and seen and seen.isThere and speaker.LookAtPointName ~= "" then
        Helper.SetLookAtModel(model, seen.model.ModelUuid, speaker.LookAtPointName, false)
    elseif speaker.LookAtType == AT_PLACE then
        Helper.SetLookAtPos(model, speaker.LookAtPos, true)
    elseif speaker.LookAtType == AT_CAMERA then
        Helper.SetLookAtTransform(model, Cameras.MainCamTrans, false, true)
    elseif speaker.LookAtType == AWAY then
        Helper.ResetLookAt(model, false)
    end
end

-- Lips move for as long as one would speak.
function Speakers:Speak(id)
    local body, said = self.bodies[id], self.line.DialogData
    if not self.isSeen or not body.isThere then return end
    local speaks = false
    for _, talker in ipairs(said.NpcIdList) do speaks = speaks or talker == id end
    body.model:SetLuaAttrLipData(speaks and not said.IsDisableLip and utf8.len(said.Content) / LETTERS or 0, "", false)
end

return Speakers
