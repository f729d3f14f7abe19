-- Talking aloud with all who are in the same scene. The player hears them from the start; his microphone is off at first.
-- "VOICE_CHANGED" follows whatever happens.
local Service, Speaking = require("net.service"), require("play.speaking")
local Attributes = require("play.attributes")
local text = require("utility.text")
local Talk, Land = Orvex.SDK.Wrap.ZVoice, require("vm.map")
local Entities, playersNear, Time = Orvex.ZGame.ZEntityMgr.Instance, require("play.near"), VeltEngine.Time
local WORLD = 1
-- Seconds after which a message was long enough, however late the microphone opened.
local LONG = 2
-- Seconds between two tries to come back into a room, and the code of a report that has arrived.
local RETRY, REPORTED = 5, 24577
local server = Service.New("Voice", 78137950, { Enter = 1 })

-- speakers: those whose microphones are open, with id and isMuted
local Voice = { speakers = {}, isOpen = false }
local muted = {}
local room, hasJoined, isMissed, wanted, begun, wayBack

local function change() Z.Events.Send("VOICE_CHANGED") end

-- The server's number of somebody is that of his character, who may come into sight long after his voice.
function Voice.NameOf(speaker)
    if speaker.name then return speaker.name end
    for _, uuid in ipairs(playersNear()) do
        local entity = uuid >> 16 == speaker.id and Entities:GetEntity(uuid)
        if entity then speaker.name = Attributes.Of(entity, Attributes.NAME) end
    end
    return speaker.name or text("VoiceSomebody")
end

local function remove(id)
    for i, speaker in ipairs(Voice.speakers) do
        if speaker.id == id then table.remove(Voice.speakers, i) end
    end
    change()
end

local function leave()
    if room then Talk.QuitRoot(room) end
    Talk.CloseMic()
    room, hasJoined, wayBack, Voice.isOpen, Voice.speakers = nil, false, nil, false, {}
    change()
end

-- Enters the room of the scene, unless the player is there.
function Voice.Listen()
    if room or not Quilmet.ZRpc.ZRpcCtrl.Instance:IsConnected(WORLD) then return end
    room = "scene " .. Land.scene
    StartCoroutine(function()
        local reply = server:Call("Enter", "Zvoice.EnterVoiceRequest", {}, "Zvoice.EnterVoiceReply")
        if not room then return end
        if reply and Talk.Init(reply.Ticket) then Talk.JoinRoom(room) else room = nil end
    end)
end

-- Tries until the player is in the room again, or the scene ends. The line may stand still for long.
local function comeBack()
    local way = {}
    wayBack = way
    StartCoroutine(function()
        while wayBack == way do
            Voice.Listen()
            WaitForSeconds(RETRY)
        end
    end)
end

-- Who has no microphone hears of it once.
local function hasMicrophone()
    if Talk.IsMicEnable() then return true end
    if not isMissed then Speaking.Note("VoiceNoMicrophone") end
    isMissed = true
    return false
end

function Voice.Switch()
    if not hasJoined then
        Voice.Listen()
        return Speaking.Note("VoiceClosed")
    end
    if Voice.isOpen then
        Talk.CloseMic()
        Voice.isOpen = false
    else
        Voice.isOpen = hasMicrophone() and Talk.OpenMic()
    end
    change()
end

function Voice.Mute(speaker)
    speaker.isMuted = not speaker.isMuted
    muted[speaker.id] = speaker.isMuted
    Talk.BlockPlayerVoice(speaker.id, speaker.isMuted, room)
    change()
end

function Voice.Report(speaker) Talk.ReportPlayer({ tostring(speaker.id) }, Voice.NameOf(speaker)) end

-- A message for those who see the player.
function Voice.Record()
    if not hasJoined or not hasMicrophone() then return end
    Voice.isRecording, begun = true, Time.Now
    Talk.StartRecording(nil)
    change()
end

function Voice.EndRecord()
    if not Voice.isRecording then return end
    Voice.isRecording = false
    local path = Talk.StopRecording()
    if path then Talk.UploadRecord(path) else Speaking.Note(Time.Now < begun + LONG and "VoiceTooShort" or "VoiceNotKept") end
    change()
end

function Voice.Play(record)
    wanted = record
    if not Talk.DownloadRecord(record) then Speaking.Note("VoiceLost") end
end

function Voice.Init()
    local function on(event, action) Z.Events.Add(event, function(_, ...) action(...) end) end
    on("Voice_JoinRoom", function(joined, member)
        if joined ~= room then return end
        -- Nobody has the number 0.
        hasJoined = member ~= 0
        if hasJoined then
            wayBack = nil
            Talk.OpenSpeaker()
        else
            room = nil
        end
        change()
    end)
    on("Voice_RoomOffline", function(lost)
        if lost ~= room then return end
        leave()
        comeBack()
    end)
    on("Voice_MemberOpenMic", function(_, id)
        table.insert(Voice.speakers, { id = id, isMuted = muted[id] })
        if muted[id] then Talk.BlockPlayerVoice(id, true, room) end
        change()
    end)
    on("Voice_MemberCloseMic", function(_, id) remove(id) end)
    on("Voice_MemberQuitRoom", function(_, id) remove(id) end)
    on("Voice_RecordUploaded", function(isSent, _, id)
        if isSent then StartCoroutine(Speaking.Say, "", id) else Speaking.Note("VoiceLost") end
    end)
    on("Voice_RecordDownloaded", function(isThere, path, id)
        if id ~= wanted then return end
        if not isThere or not Talk.PlaybackRecording(path) then Speaking.Note("VoiceLost") end
    end)
    on("Voice_ReportPlayer", function(code)
        if code == REPORTED then Speaking.Note("VoiceReported") end
    end)
    on("OnLeaveScene", leave)
    on("OnSceneSwitchComplete", Voice.Listen)
    on("ON_LOGOUT", leave)
end

return Voice
