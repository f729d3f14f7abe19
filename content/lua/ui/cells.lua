-- The cells of a list or grid. View:Cells makes them.
local Cells = class("Cells")

-- Lists that ask for the cell of each item when it comes near: a copy of the object "cell", or of that which item.kind names.
local function asking(init, uninit)
    return {
        start = function(cells, list)
            list[init](list, 0, function(_, index)
                local item = cells.items[index + 1]
                local node = list:NewListViewItem(item and item.kind or "cell")
                cells:Fill(node, index + 1)
                return node
            end)
        end,
        show = function(list, count, fromStart)
            list:SetListItemCount(count, fromStart)
            list:RefreshAllShownItem()
        end,
        stop = function(list, nodes)
            list[uninit](list)
            for node in pairs(nodes) do node:ClearItemData() end
        end,
    }
end

-- Lists that bring cells and tell which item each has.
local telling = {
    start = function(cells, list)
        list.OnAddItemChangedEvent:AddListener(function(node)
            node.OnRefreshEvent:AddListener(function() cells:Fill(node, node.Index + 1) end)
        end)
    end,
    show = function(list, count, fromStart)
        if fromStart or count ~= list.TotalCount then list:UpdateCount(count) else list:RefreshCells() end
    end,
    stop = function(list) list:ClearCells() end,
}

local kinds = {
    ZLoopGridView = asking("InitGridView", "UnInitGridView"),
    ZLoopListView = asking("InitListView", "UnInitListView"),
    ZLoopVerticalScrollRect = telling,
    ZLoopHorizontalScrollRect = telling,
}

function Cells:Init(list, new, fill)
    self.list, self.new, self.fill = list, new, fill
    self.items, self.cells = {}, {}
    self.kind = kinds[getmetatable(list).__name:match("%w+$")]
    self.kind.start(self, list)
end

-- Goes back to the first item when it is told to. A count beyond the items leaves cells without one.
function Cells:Show(items, fromStart, count)
    self.items = items
    self.kind.show(self.list, count or #items, fromStart == true)
end

function Cells:Fill(node, place)
    local cell = self.cells[node]
    if not cell then
        cell = UIBinderToLua(node.Scenode)
        self.cells[node] = cell
        if self.new then self.new(cell, node) end
    end
    cell.item = self.items[place]
    self.fill(cell, cell.item, place)
end

function Cells:End() self.kind.stop(self.list, self.cells) end

return Cells
