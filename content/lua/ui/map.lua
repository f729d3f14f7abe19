-- The map of a land: drag it, zoom with the wheel, click a place to run there. From anywhere one may travel to a way stone.
local tables = require("utility.table_manager")
local Areas, Points, Scenes, Transfers = tables.SceneAreaTableMgr, tables.ScenePointInfoGlobalTableMgr, tables.SceneTableMgr, tables.TransferTableMgr
local Maps = tables.MapInfoTableMgr
local Bridge, Transform = Orvex.LuaAsyncBridge, ZTransformUtility
local Player, Way, Marks = require("vm.map"), require("play.way"), require("ui.marks")
local IDS_PER_SCENE, IDS_PER_AREA, SMALLEST, LARGEST, STEP = 10000000, 10000, 1, 6, 1.25
-- The mark that the player sets.
local OWN = 6
local Map = class("Map", require("ui.view"))

function Map:OnOpen()
    local ui = self.ui
    self.marks, self.zoom = Marks.New(self), SMALLEST
    ui.btn_close:AddListener(function() self:Close() end)
    ui.btn_run:AddListener(function() self:Run() end)
    ui.btn_travel:AddListener(function() self:Travel() end)
    ui.btn_other:AddListener(function() self:Show(self:Next()) end)
    ui.scroll_map.OnScrollEvent:AddListener(function(notches) self:Zoom(notches) end)
    ui.trig_map.onClick:AddListener(function(_, pointer) self:Click(pointer) end)
    self.rows = self:Cells(ui.list_places, function(cell)
        cell.btn_place:AddListener(function() self:Choose(cell.item) end)
    end, function(cell, mark)
        if not mark then return end
        cell.lab_name.text = mark.name
        cell.img_icon:SetImage(mark.icon or "ui/map/village")
        cell.img_row:SetImage(mark == self.chosen and "ui/parts/row_chosen" or "ui/parts/row")
    end)
    self:On("MapResLoaded", function(_, isRound) if not isRound then self:Place() end end)
    self:Show(Player.scene)
end

-- The lands that have a map, in their order.
function Map:Next()
    local ids = {}
    for id, map in pairs(Maps:GetDatas()) do
        if map.IsShowMainMap then table.insert(ids, id) end
    end
    table.sort(ids)
    for at, id in ipairs(ids) do
        if id == self.scene then return ids[at % #ids + 1] end
    end
    return ids[1]
end

function Map:Show(scene)
    self:Clear()
    self.scene, self.zoom = scene, SMALLEST
    self.ui.lab_title.text = Scenes:GetRow(scene).Name
    self.ui.img_player.Scenode:SetActive(scene == Player.scene)
    self.ui.map:SwitchSceneMap(scene)
    self:Choose()
end

-- The picture is there.
function Map:Place()
    self.ui.map:LuaUpdateWhenSlide(self.zoom)
    self.ui.rimg_map.Transform.AnchoredPosition = { x = 0, y = 0 }
    for _, transfer in pairs(Transfers:GetDatas()) do
        local point = transfer.MapId == self.scene and transfer.IsOn and Points:GetRow(self.scene * IDS_PER_SCENE + transfer.ScenePoint)
        if point then
            self:Mark({ id = transfer.Id, type = Marks.PLACE, name = transfer.Name, icon = "ui/map/way_stone", position = point.Position, transfer = transfer.Id })
        end
    end
    for _, area in pairs(Areas:GetDatas()) do
        if area.Id // IDS_PER_AREA == self.scene then
            self:Mark({ id = area.Id, type = Marks.PLACE, name = area.Name, position = area.NamePosition })
        end
    end
    self:Refresh()
end

function Map:Mark(mark)
    mark.place = Vector3.New(table.unpack(mark.position))
    self.marks:Add(mark)
end

function Map:Clear()
    self.marks:Clear()
    self.chosen = nil
end

-- The point in the middle of the view stays there.
function Map:Zoom(notches)
    local picture, last = self.ui.rimg_map.Transform, self.zoom
    self.zoom = math.max(SMALLEST, math.min(LARGEST, last * STEP ^ notches))
    local at, share = picture.AnchoredPosition, self.zoom / last
    self.ui.map:LuaUpdateWhenSlide(self.zoom)
    picture.AnchoredPosition = { x = at.x * share, y = at.y * share }
end

-- Where on the land, from where on the picture.
function Map:Click(pointer)
    local isOn, at = Transform.ScreenPointToLocalPointInRectangle(self.ui.rimg_map.Transform, pointer.Position, nil)
    if not isOn then return end
    local corner, scale = self.ui.map:GetMapPos(0, 0, 0), self.ui.map:GetMapPos(1, 0, 1)
    local x, z = (at.x - corner.x) / (scale.x - corner.x), (at.y - corner.y) / (scale.y - corner.y)
    local own = { id = OWN, type = Marks.GOAL, name = "", icon = "ui/map/own", position = { x, 0, z } }
    self:Text(self.ui.lab_hint, "MapPlace")
    own.name = self.ui.lab_hint.text
    self:Mark(own)
    self:Choose(own)
end

function Map:Choose(mark)
    self.chosen = mark
    self:Refresh()
end

local function rank(mark) return mark.id == OWN and 0 or mark.transfer and 1 or 2 end

-- First what was clicked, then way stones, then all other places of the land by their names.
function Map:Refresh()
    local places = {}
    for _, mark in pairs(self.marks.all) do table.insert(places, mark) end
    table.sort(places, function(a, b)
        if rank(a) ~= rank(b) then return rank(a) < rank(b) end
        return a.name < b.name
    end)
    self.rows:Show(places)
    local chosen = self.chosen
    self.ui.btn_run.Interactable = chosen ~= nil
    self.ui.btn_travel.Interactable = chosen ~= nil and chosen.transfer ~= nil
    self:Text(self.ui.lab_hint, chosen and "" or "MapHint")
end

function Map:Run()
    local mark, scene = self.chosen, self.scene
    self:Close()
    Way.Run(scene, mark.place)
end

function Map:Travel()
    local mark = self.chosen
    self:Close()
    Bridge.ClientReqSwitchSceneByTransfer(self.scene, mark.transfer)
end

return Map
