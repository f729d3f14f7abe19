-- What is said nearby. So far the server carries no words, so that only an echo answers. "/wave" is no word but lets the character wave.
local Emotes = require("utility.table_manager").EmoteTableMgr
local text = require("utility.text")
local Actions = Orvex.ZAnim.ZAnimActionPlayMgr.Instance
local Bridge, Entities = Orvex.LuaAsyncBridge, Orvex.ZGame.ZEntityMgr.Instance
local Near, PLAYER = Orvex.ZGame.DamageDataMgr, 10
local ECHO_DELAY = 1
local ACTION = 1
local Chat = class("Chat", require("ui.view"))

local function emotes()
    local names = {}
    for _, emote in pairs(Emotes:GetDatas()) do table.insert(names, "/" .. emote.Name) end
    table.sort(names)
    return text("ChatEmotes") .. " " .. table.concat(names, " ")
end

-- They outlast the view, but not the player's visit. A function gives what the client says itself, in the language of the moment.
local lines
local function begin()
    lines = {
        { kind = "note", text = function() return text("ChatAlone") end },
        { kind = "note", text = emotes },
    }
end
begin()
Z.Events.Add("ON_LOGOUT", begin, Chat)

-- What the client says itself stays for whoever comes next.
Z.Events.Add("ON_LOGOUT", function()
    for i = #lines, 1, -1 do
        if lines[i].kind ~= "note" then table.remove(lines, i) end
    end
end)

function Chat:OnOpen()
    local function send() self:Send() end
    self.ui.btn_close:AddListener(function() self:Close() end)
    self.ui.btn_send:AddListener(send)
    self.ui.input_text:AddSubmitListener(send)
    self.rows = self:Cells(self.ui.list_lines, nil, function(cell, line)
        cell.lab_text.text = type(line.text) == "function" and line.text() or line.text
        if cell.lab_name then self:Text(cell.lab_name, line.name) end
    end)
    self:On("CHAT_LINE", self.Refresh)
    self:On("LanguageChange", self.Refresh)
    self:Refresh()
    self.ui.input_text:Select()
end

function Chat:Refresh()
    self.rows:Show(lines)
    self.ui.list_lines:MovePanelToItemIndex(#lines - 1, 0)
end

local function add(line)
    table.insert(lines, line)
    Z.Events.Send("CHAT_LINE")
end

function Chat:Send()
    local typed = self.ui.input_text.text:match("^%s*(.-)%s*$")
    if typed == "" then return self:Close() end
    self.ui.input_text.text = ""
    self.ui.input_text:Select()
    if self:Act(typed:match("^/(.+)$")) then return end
    add({ kind = "own", text = typed })
    Bridge.SetHudCharTalk(Entities.PlayerUuid, typed)
    local visit = lines
    StartCoroutine(function()
        WaitForSeconds(ECHO_DELAY)
        if lines ~= visit then return end
        add({ kind = "other", name = "ChatEcho", text = typed:match("%S+$") .. "..." })
    end)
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
