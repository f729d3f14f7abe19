-- How somebody looks who speaks: the face, the lips and what the hands do meanwhile.
local People, Entities = Orvex.ZGame.ZNpcBehaviourMgr.Instance, Orvex.ZGame.ZEntityMgr.Instance
local Player, PLAYER = Orvex.ZGame.QuestMgr.Instance, 0
local LETTERS = 15

local Speech = {}

-- The player's own hands are free only while he stands.
function Speech.Gesture(clips)
    if clips and #clips > 0 and Player:CheckPlayerCanPlayTalkingAnims() then Player:PlayerPlayAnims(clips) end
end

-- data: a line as "OPEN_COMMON_TALK" brings it. Only the player and whom he talks with take part.
function Speech.Begin(data)
    if data.DialogData.CameraTemplateId > 0 then People:SetDialogCameraByConfigId(data.DialogData.CameraTemplateId, 0) end
    local speaker = data.SpeakerList and data.SpeakerList[1]
    if speaker and speaker.SpeakerId == PLAYER then return Speech.Gesture(speaker.AnimList) end
    local person = Entities:GetEntity(People.CurInteractiveId)
    if not speaker or not person or not person.Model then return end
    People:ChangeTalkingEmote(speaker.NewEmotionId)
    if speaker.ActionId > 0 then People:ChangeTalkingAction(speaker.ActionId) end
    if speaker.AnimList and #speaker.AnimList > 0 then People:TalkingNpcPlayAnims(speaker.AnimList) end
    local line = data.DialogData
    if line.IsDisableLip then return end
    -- Without a record of its voice the mouth moves as long as one would speak.
    local isRecorded = line.LipId and line.LipId > 0
    person.Model:SetLuaAttrLipData(isRecorded and 0 or utf8.len(line.Content) / LETTERS, isRecorded and tostring(line.LipId) or "", false)
end

return Speech
