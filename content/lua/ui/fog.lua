-- Fog on a map over the parts of a land whose way stones the player has not found. The land's pictures in "regions" are numbered as its stones are.
local Stones, tables = require("play.stones"), require("utility.table_manager")
local Transfers, Scenes = tables.TransferTableMgr, tables.SceneTableMgr
local Regions, Screen = DAraz.Pool.Collections.ZList_int, VeltEngine.Screen
local Fog = {}

-- The garden lies in the land of the village, and under its fog.
local function stonesOf(land)
    local stones, resource = {}, Scenes:GetRow(land).SceneResourceId
    for _, transfer in pairs(Transfers:GetDatas()) do
        if transfer.PivotId ~= 0 and Scenes:GetRow(transfer.MapId).SceneResourceId == resource then table.insert(stones, transfer) end
    end
    table.sort(stones, function(one, other) return one.Id < other.Id end)
    return stones
end

-- found: a stone whose fog lifts just now; at: where that begins, from the middle of the view that the picture lies in
function Fog.Show(view, land, found, at)
    local opening, hidden, open = Regions.Rent(), Regions.Rent(), Regions.Rent()
    for place, stone in ipairs(stonesOf(land)) do
        (stone == found and opening or Stones.IsOpen(stone) and open or hidden):Add(place - 1)
    end
    -- Where the picture is hidden until then, only the last load shows it.
    local load = {}
    view.fogLoad = load
    local function uncover()
        local picture = view.ui.group_picture
        if picture and view.fogLoad == load and not view.isClosed then picture.Alpha = 1 end
    end
    local hasFog = opening.Count + hidden.Count > 0
    if hasFog or view.hasFog == land then
        view.ui.map:SetMapMask(land, opening, hidden, open, function()
            uncover()
            if not found or view.isClosed then return end
            view.ui.map:PlayMapMaskAnim({ x = Screen.Width / 2 + at.x, y = Screen.Height / 2 + at.y }, false, function() Fog.Show(view, land) end)
        end, uncover)
    else
        uncover()
    end
    -- Another land's map comes without it.
    view.hasFog = hasFog and land
    for _, regions in ipairs({ opening, hidden, open }) do regions:Recycle() end
end

return Fog
