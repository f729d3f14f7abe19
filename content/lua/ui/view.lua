-- The base of all views:
--   local Mail = class("Mail", require("ui.view"))
--   function Mail.Init() ... end              once in a game, for a view that opens by itself: its line in "game" calls it
--   function Mail:OnOpen() ... end            once, when the template is there: self.ui has the parts that are bound in it
--   function Mail:OnShow(argument) ... end    after that, and again when the view is opened while it is open
--   function Mail:OnBack() ... end            on Escape, where "ui.views" lets that close the view; true keeps it open
--   function Mail:OnLeave() ... end           when the client no longer needs the view, or a talk begins; true keeps it open, and it closes by itself
--   function Mail:OnClose() ... end
-- What a view asks for here ends with it.
local Cells = require("ui.cells")
local text = require("utility.text")
local View = class("View")

function View:OnOpen() end
function View:OnShow() end
function View:OnBack() end
function View:OnLeave() end
function View:OnClose() end

function View:Close()
    if not self.isClosed then Z.UIMgr:Close(self.name) end
end

-- Calls a method, or any function with the view as its first argument, at each such event.
function View:On(event, action) Z.Events.Add(event, action, self) end

-- Calls it once, unless the view is closed by then.
function View:After(seconds, action)
    StartCoroutine(function()
        WaitForSeconds(seconds)
        if not self.isClosed then action(self) end
    end)
end

-- Calls it when the view is over, at once if it is already.
function View:OnEnd(action)
    if self.isClosed then action() else table.insert(self.ends, action) end
end

-- Hides what lies on the right side of the HUD while a view lies over it.
function View:GiveWay(group)
    local function refresh() group.Alpha, group.Interactable = Z.UIMgr.coversRight and 0 or 1, not Z.UIMgr.coversRight end
    self:On("RIGHT_COVERED", refresh)
    refresh()
end

-- Shows the text of a key, with values for its {0}, {1} and so on, and follows the player's language. A function gives texts
-- that are made in another way; nothing empties the part.
function View:Text(part, key, ...)
    if not next(self.texts) then self:On("LanguageChange", self.RefreshTexts) end
    self.texts[part] = { key or "", ... }
    self:RefreshText(part)
end

function View:RefreshTexts()
    for part in pairs(self.texts) do self:RefreshText(part) end
end

function View:RefreshText(part)
    local say = self.texts[part]
    if type(say[1]) == "function" then
        part.text = say[1]()
    else
        part.text = say[1] == "" and "" or text(table.unpack(say))
    end
end

-- Shows items in a list or grid: self.rows = self:Cells(self.ui.list, new, fill), then self.rows:Show(items).
--   new(cell, node)             optional, once for each cell: a table of the parts that are bound in it, and the object of the list
--   fill(cell, item, place)     whenever the cell gets an item; cell.item keeps it
function View:Cells(list, new, fill)
    local cells = Cells.New(list, new, fill)
    table.insert(self.lists, cells)
    return cells
end

-- For the manager of the views.
function View:End()
    for _, cells in ipairs(self.lists) do cells:End() end
    for _, action in ipairs(self.ends) do action() end
end

return View
