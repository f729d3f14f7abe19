-- What the player can do with body and face.
local Emotes = require("utility.table_manager").EmoteTableMgr
local Actions = Orvex.ZAnim.ZAnimActionPlayMgr.Instance
local ACTION = 1
local Gestures = {}

function Gestures.IsMove(id) return Emotes:GetRow(id).Type == ACTION end

-- Their numbers. Moves come first.
function Gestures.All()
    local all = {}
    for id in pairs(Emotes:GetDatas()) do table.insert(all, id) end
    table.sort(all, function(a, b)
        if Gestures.IsMove(a) ~= Gestures.IsMove(b) then return Gestures.IsMove(a) end
        return a < b
    end)
    return all
end

-- The chat takes it in small letters.
function Gestures.NameOf(id) return (Emotes:GetRow(id).Name:gsub("^%l", string.upper)) end

-- What is in the hand meanwhile; 0 for nothing.
function Gestures.ThingFor(id) return Emotes:GetRow(id).Accessory[1] or 0 end

function Gestures.Play(id)
    local faces = Emotes:GetRow(id).FaceDataId
    if Gestures.IsMove(id) then Actions:PlayAction(id, true, 0, -1, false, 0, false, false, Gestures.ThingFor(id)) end
    if #faces > 0 then Actions:PlayEmote(faces[1], true) end
end

return Gestures
