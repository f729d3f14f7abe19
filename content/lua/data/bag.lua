-- The items that the character carries, with their rows in the table.
local Items = require("utility.table_manager").ItemTableMgr
local RARITIES = { "common", "fine", "rare", "epic", "legendary" }
local PACKAGE = 1

-- QuickTypes are those of the items for quick use.
local Bag = { QuickTypes = { 1, 2 } }

-- Numbers of the items, by character.
local chosen = {}

local function package() return Z.ContainerMgr.CharSerialize.itemPackage.packages.__data__[PACKAGE] end

function Bag.Capacity() return package().maxCapacity end

-- Those of some types, or all of them, in the order of the table.
function Bag.Items(types)
    local wanted, found = {}, {}
    for _, type in ipairs(types or {}) do wanted[type] = true end
    for id, item in pairs(package().items.__data__) do
        local row = Items:GetRow(item.configId)
        if row and (not types or wanted[row.Type]) then table.insert(found, { id = id, row = row, count = item.count }) end
    end
    table.sort(found, function(a, b) return a.row.Id < b.row.Id end)
    return found
end

function Bag.IsQuick(item)
    for _, type in ipairs(Bag.QuickTypes) do
        if item.row.Type == type then return true end
    end
    return false
end

-- The item for quick use: the first one until the player chooses. "AT_HAND_CHANGED" follows each choice.
function Bag.AtHand()
    local data = Z.ContainerMgr.CharSerialize
    if not data then return end
    local items = Bag.Items(Bag.QuickTypes)
    for _, item in ipairs(items) do
        if item.id == chosen[data.charId] then return item end
    end
    return items[1]
end

function Bag.KeepAtHand(item)
    chosen[Z.ContainerMgr.CharSerialize.charId] = item and item.id
    Z.Events.Send("AT_HAND_CHANGED")
end

-- Puts the pictures of an item into a slot ("ui/parts/slot"), or takes them out of it.
function Bag.Show(item, slot)
    if item then
        slot.img_back:SetImage("ui/items/rarity_" .. RARITIES[item.row.Quality])
        slot.img_item:SetImage(item.row.Icon)
        return
    end
    for _, image in ipairs({ slot.img_back, slot.img_item }) do
        image:ClearAll()
        image.Enabled = false
    end
end

return Bag
