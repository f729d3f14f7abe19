-- Chooses what lies ready to hand. Seven objects show as many of the items as there are, one after the other, without an end.
local Bag = require("data.bag")
local OBJECTS, SIDE = 7, 3
local Choice = class("QuickChoice", require("ui.view"))

function Choice:OnOpen()
    self.items, self.cells, self.at = Bag.Items(Bag.QuickTypes), {}, 0
    local row, ui = self.ui.row_items, self.ui
    for i = 0, OBJECTS - 1 do
        self.cells[i] = UIBinderToLua(row:GetItemScenodeByIndex(i))
        self:Fill(i, i <= SIDE and i or i - OBJECTS)
    end
    row:AddMoveCallBack(function(object)
        -- It came to the end that the row moves away from.
        local way = (object - row.SelectItemIndex) % OBJECTS == SIDE and 1 or -1
        self.at = self.at + way
        self:Fill(object, way * SIDE)
        self:Describe()
    end)
    ui.btn_last:AddListener(function() row:MoveLast() end)
    ui.btn_next:AddListener(function() row:MoveNext() end)
    ui.btn_away:AddListener(function() self:Close() end)
    ui.btn_take:AddListener(function()
        Bag.KeepAtHand(self:ItemAt(0))
        self:Close()
    end)
    self:Describe()
end

-- So many places to the right of the middle. Nil when there is nothing to choose from.
function Choice:ItemAt(place) return #self.items > 0 and self.items[(self.at + place) % #self.items + 1] or nil end

function Choice:Fill(object, place) Bag.Show(self:ItemAt(place), self.cells[object]) end

function Choice:Describe()
    local item = self:ItemAt(0)
    self.ui.lab_name.text = item and item.row.Name or ""
end

return Choice
