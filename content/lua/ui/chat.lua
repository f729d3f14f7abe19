-- What is said nearby. "/wave" is no word but lets the character wave.
local tables, text = require("utility.table_manager"), require("utility.text")
local Emotes, Channels = tables.EmoteTableMgr, tables.ChannelTableMgr
local Speaking, Voice = require("play.speaking"), require("play.voice")
local Entities = Orvex.ZGame.ZEntityMgr.Instance
local playersNear, Gestures = require("play.near"), require("play.gestures")
local NEARBY = 1
local ON, OFF, RECORDING = Color.New(0.55, 0.9, 0.62, 1), Color.New(0.91, 0.93, 1, 1), Color.New(1, 0.5, 0.45, 1)
local Chat = class("Chat", require("ui.view"))

function Chat:OnOpen()
    local function send() self:Send() end
    self.ui.btn_close:AddListener(function() self:Close() end)
    self.ui.btn_send:AddListener(send)
    self.ui.input_text:AddSubmitListener(send)
    -- Later, or the same press would open the settings.
    self.ui.input_text:AddEscCancelListener(function() self:After(0, self.Close) end)
    -- Who clicks into the world wants to play on, and the field has lost the keys.
    self.ui.press_check.PointGoEvent:AddListener(function(meetsScreen)
        if not meetsScreen then self:After(0, self.Close) end
    end)
    self.ui.press_check:StartCheck()
    self.rows = self:Cells(self.ui.list_lines, function(cell)
        if cell.btn_play then cell.btn_play:AddListener(function() self:Play(cell.item) end) end
    end, function(cell, line)
        cell.lab_text.text = type(line.text) == "function" and line.text() or line.text
        if cell.lab_name then cell.lab_name.text = line.name end
    end)
    self:Text(self.ui.lab_title, function() return Channels:GetRow(NEARBY).ChannelName end)
    self:On("CHAT_LINE", self.Refresh)
    self:On("LanguageChange", self.Refresh)
    self:Refresh()
    self:ShowVoice()
    self.ui.input_text:Select()
end

-- A click lets the player speak to all, a press records what he says.
function Chat:ShowVoice()
    local button = self.ui.btn_voice
    button:AddListener(Voice.Switch)
    button:AddPressListener(Voice.Record)
    button.OnPointUpEvent:AddListener(Voice.EndRecord)
    self:OnEnd(Voice.EndRecord)
    self.speakers = self:Cells(self.ui.list_speakers, function(cell)
        cell.btn_mute:AddListener(function() Voice.Mute(cell.item) end)
        cell.btn_report:AddListener(function() Voice.Report(cell.item) end)
    end, function(cell, speaker)
        cell.lab_name.text = Voice.NameOf(speaker)
        cell.lab_mute.text = text(speaker.isMuted and "VoiceUnmute" or "VoiceMute")
        cell.lab_report.text = text("VoiceReport")
    end)
    local function refresh()
        self.ui.img_voice.color = Voice.isRecording and RECORDING or Voice.isOpen and ON or OFF
        self.speakers:Show(Voice.speakers)
    end
    self:On("VOICE_CHANGED", refresh)
    refresh()
    Voice.Listen()
end

function Chat:Play(line)
    if line.record and line.record ~= "" then Voice.Play(line.record) end
end

function Chat:Refresh()
    self.rows:Show(Speaking.lines)
    self.ui.list_lines:MovePanelToItemIndex(#Speaking.lines - 1, 0)
end

function Chat:Send()
    local typed = self.ui.input_text.text:match("^%s*(.-)%s*$")
    if typed == "" then return self:Close() end
    self.ui.input_text.text = ""
    self.ui.input_text:Select()
    if self:Act(typed:match("^/(.+)$")) then return end
    StartCoroutine(function() Speaking.Say(typed) end)
end

-- Shows who of the other players is nearest.
function Chat:LookAtNearest()
    for _, uuid in ipairs(playersNear()) do
        if uuid ~= Entities.PlayerUuid then
            Z.UIMgr:Switch("figure", uuid)
            break
        end
    end
    return true
end

function Chat:Act(name)
    if name == "look" then return self:LookAtNearest() end
    for id, emote in pairs(Emotes:GetDatas()) do
        if emote.Name == name then
            Gestures.Play(id)
            return true
        end
    end
end

return Chat
