-- What the player says, and what he hears. "CHAT_LINE" follows each line.
local Life, pb = require("net.player_life"), require("net.messages")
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

-- In a coroutine.
function Speaking.Say(line)
    local reply = Life:Call("Say", "Zlife.SayRequest", { Text = line }, "Zlife.SayReply")
    if not reply then return end
    if reply.Result ~= 0 then return Z.UIMgr:Open("tips", { id = reasons[reply.Result] }) end
    add({ kind = "own", text = line })
    Bridge.SetHudCharTalk(Entities.PlayerUuid, line)
end

function Speaking.Hear(data)
    local said = pb.decode("Zlife.SaidLine", data)
    Sounds:Play("UI_Message")
    add({ kind = "other", name = said.Name, text = said.Text })
    Bridge.SetHudCharTalk(said.Speaker, said.Text)
end

function Speaking.Init()
    begin()
    Z.Events.Add("ON_LOGOUT", begin)
end

return Speaking
