-- What is said nearby. "/wave" is no word but lets the character wave.
local tables = require("utility.table_manager")
local Emotes, Channels = tables.EmoteTableMgr, tables.ChannelTableMgr
local Speaking = require("play.speaking")
local Actions = Orvex.ZAnim.ZAnimActionPlayMgr.Instance
local Entities = Orvex.ZGame.ZEntityMgr.Instance
local Near, PLAYER = Orvex.ZGame.DamageDataMgr, 10
local ACTION, NEARBY = 1, 1
local Chat = class("Chat", require("ui.view"))

function Chat:OnOpen()
    local function send() self:Send() end
    self.ui.btn_close:AddListener(function() self:Close() end)
    self.ui.btn_send:AddListener(send)
    self.ui.input_text:AddSubmitListener(send)
    self.rows = self:Cells(self.ui.list_lines, nil, function(cell, line)
        cell.lab_text.text = type(line.text) == "function" and line.text() or line.text
        if cell.lab_name then cell.lab_name.text = line.name end
    end)
    self:Text(self.ui.lab_title, function() return Channels:GetRow(NEARBY).ChannelName end)
    self:On("CHAT_LINE", self.Refresh)
    self:On("LanguageChange", self.Refresh)
    self:Refresh()
    self.ui.input_text:Select()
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
    local near = Near.GetNearEntityByType(PLAYER)
    for i = 0, near.Count - 1 do
        local uuid = math.tointeger(near[i])
        if uuid ~= Entities.PlayerUuid then
            self:Close()
            Z.UIMgr:Open("figure", uuid)
            break
        end
    end
    return true
end

function Chat:Act(name)
    if name == "look" then return self:LookAtNearest() end
    for id, emote in pairs(Emotes:GetDatas()) do
        if emote.Name == name then
            if emote.Type == ACTION then Actions:PlayAction(id, true) end
            if #emote.FaceDataId > 0 then Actions:PlayEmote(emote.FaceDataId[1], true) end
            return true
        end
    end
end

return Chat
