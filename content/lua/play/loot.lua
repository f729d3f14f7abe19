-- Names what the player has picked up.
local Items = require("utility.table_manager").ItemTableMgr
local Sounds = Orvex.ZAdare.ZAdareMgr.Instance
local FOUND = 906
local Loot = {}

function Loot.Hear(found)
    Sounds:Play("UI_Item")
    Z.UIMgr:Open("tips", { id = FOUND, values = { [0] = Items:GetRow(found.Item).Name, found.Count } })
end

return Loot
