-- What the character carries. It changes while one looks.
local Items = require("data.bag")
-- Types of items behind the tabs; tab 0 shows all.
local TABS = { { 1, 2 }, { 3 }, { 4 } }
local LEAST_SLOTS = 42
local GEAR = 3
local Models, Invisible = Orvex.ZGame.ZModelManager, Orvex.Utility.ZLayerUtils.LAYER_INVISIBLE
local Bag = class("Bag", require("ui.view"))

function Bag:OnOpen()
    self.ui.btn_close:AddListener(function() self:Close() end)
    self.ui.btn_shop:AddListener(function() Z.UIMgr:Open("shop") end)
    self.slots = self:Cells(self.ui.grid_items, function(cell, slot)
        slot.OnPointClickEvent:AddListener(function() self:Choose(cell.item) end)
    end, function(cell, item)
        cell.img_chosen.Enabled = item ~= nil and item.id == self.chosen
        cell.lab_count.text = item and item.count > 1 and tostring(item.count) or ""
        Items.Show(item, cell)
    end)
    self.ui.tags_kind:AddListener(function(tab)
        self.types, self.chosen = TABS[tab], nil
        self:Refresh(true)
    end)
    self.ui.tags_kind:SetTags(0)
    self.ui.btn_keep:AddListener(function() Items.KeepAtHand(self.item) end)
    self:On("AT_HAND_CHANGED", self.Refresh)
    self:On("CHAR_DATA_CHANGED", self.Refresh)
    self:On("LanguageChange", self.Refresh)
end

function Bag:Choose(item)
    self.chosen = item and item.id
    self:Refresh()
end

function Bag:Refresh(fromStart)
    local items = Items.Items(self.types)
    self.slots:Show(items, fromStart, self.types and LEAST_SLOTS or Items.Capacity())
    local chosen
    for _, item in ipairs(items) do
        if item.id == self.chosen then chosen = item end
    end
    self.item = chosen
    self.ui.btn_keep.Scenode:SetActive(chosen ~= nil and Items.IsQuick(chosen) and chosen.id ~= Items.AtHand().id)
    self.ui.lab_name.text = chosen and chosen.row.Name or ""
    self.ui.lab_text.text = chosen and chosen.row.Description or ""
    self:ShowBody(chosen and chosen.row.Type == GEAR and chosen.row.DropModel or 0)
end

-- Gear can be turned by dragging.
function Bag:ShowBody(model)
    if model == self.body then return end
    self.body = model
    self.ui.uimodel_item:SetModel(model ~= 0 and Models.Instance:GenerateModelUI(model, Invisible, false) or nil)
end

return Bag
