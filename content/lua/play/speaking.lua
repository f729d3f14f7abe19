-- What the player says, and what he hears. "CHAT_LINE" follows each line.
local Life = require("net.player_life")
local text = require("utility.text")
local Emotes = require("utility.table_manager").EmoteTableMgr
local Sounds = Orvex.ZAdare.ZAdareMgr.Instance
local Bridge, Entities = Orvex.LuaAsyncBridge, Orvex.ZGame.ZEntityMgr.Instance
local MOST = 100
-- Rows of MessageTable by the server's answers.
local reasons = { 904, 905, 3203 }
local Speaking = {}

local function emotes()
    local names = {}
    for _, emote in pairs(Emotes:GetDatas()) do table.insert(names, "/" .. emote.Name) end
    table.sort(names)
    return text("ChatEmotes") .. " " .. table.concat(names, " ")
end

-- A function gives what the client says itself, in the language of the moment. That stays for whoever plays next.
local notes = {
    { kind = "note", text = function() return text("ChatAlone") end },
    { kind = "note", text = emotes },
}

local function begin() Speaking.lines = { table.unpack(notes) } end

local function add(line)
    local lines = Speaking.lines
    table.insert(lines, line)
    if #lines > MOST then table.remove(lines, #notes + 1) end
    Z.Events.Send("CHAT_LINE")
end

-- What the client has to tell in between.
function Speaking.Note(key) add({ kind = "note", text = function() return text(key) end }) end

-- Spoken messages have no words.
local function wordsOf(line, record) return record == "" and line or text("VoiceMessage") end

-- In a coroutine.
function Speaking.Say(line, record)
    record = record or ""
    local reply = Life:Call("Say", "Zlife.SayRequest", { Text = line, Record = record }, "Zlife.SayReply")
    if not reply then return end
    if reply.Result ~= 0 then return Z.UIMgr:Open("tips", { id = reasons[reply.Result] }) end
    add({ kind = "own", text = wordsOf(line, record), record = record })
    Bridge.SetHudCharTalk(Entities.PlayerUuid, wordsOf(line, record))
end

function Speaking.Hear(said)
    Sounds:Play("UI_Message")
    local line = wordsOf(said.Text, said.Record)
    add({ kind = "other", name = said.Name, text = line, record = said.Record })
    Bridge.SetHudCharTalk(said.Speaker, line)
end

function Speaking.Init()
    begin()
    Z.Events.Add("ON_LOGOUT", begin)
end

return Speaking
