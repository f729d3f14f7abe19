-- What the character carries. It changes while one looks.
local Items = require("data.bag")
-- Types of items behind the tabs; tab 0 shows all.
local TABS = { { 1, 2 }, { 3 }, { 4 } }
local LEAST_SLOTS = 42
local Bag = class("Bag")

function Bag:OnOpen()
    self.cells = {}
    self.ui.btn_close:AddListener(function() Z.UIMgr:Close("bag") end)
    self.ui.grid_items:InitGridView(0, function(grid, index) return self:Fill(grid:NewListViewItem("cell"), self.items[index + 1]) end)
    self.ui.tags_kind:AddListener(function(tab)
        self.types = TABS[tab]
        self:Show(true)
    end)
    self.ui.tags_kind:SetTags(0)
    Z.Events.Add("CHAR_DATA_CHANGED", self.Show, self)
end

function Bag:OnClose() self.ui.grid_items:UnInitGridView() end

function Bag:Show(fromStart)
    self.items = Items.Items(self.types)
    local grid = self.ui.grid_items
    if fromStart then
        grid:ClearAllSelect(true)
        self:Describe(nil)
    end
    grid:SetListItemCount(self.types and LEAST_SLOTS or Items.Capacity(), fromStart == true)
    grid:RefreshAllShownItem()
end

-- An empty slot has no item.
function Bag:Fill(slot, item)
    local cell = self.cells[slot] or self:NewCell(slot)
    cell.item, slot.CanSelected = item, item ~= nil
    cell.img_chosen.Enabled = slot.IsSelected
    cell.lab_count.text = item and item.count > 1 and tostring(item.count) or ""
    Items.Show(item, cell)
    return slot
end

function Bag:NewCell(slot)
    local cell = UIBinderToLua(slot.Scenode)
    self.cells[slot] = cell
    slot.OnSelectEvent:AddListener(function(isSelected)
        cell.img_chosen.Enabled = isSelected
        if isSelected then self:Describe(cell.item) end
    end)
    return cell
end

function Bag:Describe(item)
    self.ui.lab_name.text = item and item.row.Name or ""
    self.ui.lab_text.text = item and item.row.Description or ""
end

return Bag
