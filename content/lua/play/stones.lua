-- Way stones, which take those anywhere who have been there. "STONES_CHANGED" follows when the player has found one, with its row.
local Transfers = require("utility.table_manager").TransferTableMgr
local Sounds = Orvex.ZAdare.ZAdareMgr.Instance
local FOUND = 130103
-- found: the row of the latest, until the map has shown it
local Stones = { found = nil }

-- By the numbers under which the server keeps them; nil before it has told of them.
local known

local function pivots()
    local data = Z.ContainerMgr.CharSerialize
    return data and data.pivot and data.pivot.pivots.__data__ or {}
end

-- transfer: its row
function Stones.IsOpen(transfer) return transfer.IsOn and (transfer.PivotId == 0 or pivots()[transfer.PivotId] ~= nil) end

-- Whether one leads to that land.
function Stones.LeadTo(scene)
    for _, transfer in pairs(Transfers:GetDatas()) do
        if transfer.MapId == scene and Stones.IsOpen(transfer) then return true end
    end
    return false
end

local function refresh()
    local isFirst, isNew = known == nil, false
    known = known or {}
    for _, transfer in pairs(Transfers:GetDatas()) do
        local pivot = transfer.PivotId
        if pivot ~= 0 and not known[pivot] and pivots()[pivot] then
            known[pivot], isNew = true, true
            if not isFirst then
                Stones.found = transfer
                Sounds:Play("UI_Message")
                Z.UIMgr:Open("tips", { id = FOUND, values = { [0] = transfer.Name } })
            end
        end
    end
    if isNew then Z.Events.Send("STONES_CHANGED", Stones.found) end
end

function Stones.Init()
    Z.Events.Add("CHAR_DATA_CHANGED", refresh)
    Z.Events.Add("ON_LOGOUT", function() known, Stones.found = nil, nil end)
end

return Stones
