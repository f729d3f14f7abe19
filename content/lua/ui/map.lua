-- The map of a land: drag it, zoom with the wheel, click a place or the goal of a quest to run there. From anywhere one may travel to a
-- way stone. One map shows all lands; a click opens one.
local tables = require("utility.table_manager")
local Areas, Points, Scenes, Transfers = tables.SceneAreaTableMgr, tables.ScenePointInfoGlobalTableMgr, tables.SceneTableMgr, tables.TransferTableMgr
local Maps = tables.MapInfoTableMgr
local Bridge, Cancel, Transform = Orvex.LuaAsyncBridge, DAraz.ZCancelSource, ZTransformUtility
local Player, Way, Quests = require("vm.map"), require("play.way"), require("data.quest_data")
local World, QuestRows = Orvex.ZGame.MiniMapManager, tables.QuestTableMgr
local IDS_PER_SCENE, IDS_PER_AREA, SMALLEST, LARGEST, STEP = 10000000, 10000, 1, 6, 1.25
-- Kinds of marks. Those of lands lie at shares of the picture.
local PLACE, LAND, OWN = 2, 3, 6
local GOAL = -1
local Map = class("Map", require("ui.view"))

function Map:OnOpen()
    local ui = self.ui
    self.marks, self.zoom = {}, SMALLEST
    ui.btn_close:AddListener(function() self:Close() end)
    ui.btn_run:AddListener(function() self:Run() end)
    ui.btn_travel:AddListener(function() self:Travel() end)
    ui.btn_other:AddListener(function() self:ShowWorld() end)
    ui.scroll_map.OnScrollEvent:AddListener(function(notches) self:Zoom(notches) end)
    ui.trig_map.onClick:AddListener(function(_, pointer) self:Click(pointer) end)
    self.rows = self:Cells(ui.list_places, function(cell)
        cell.btn_place:AddListener(function() self:Choose(cell.item) end)
    end, function(cell, mark)
        if not mark then return end
        cell.lab_name.text = mark.name
        cell.img_icon:SetImage(mark.icon)
        cell.img_row:SetImage(mark == self.chosen and "ui/parts/row_chosen" or "ui/parts/row")
    end)
    self:On("MapResLoaded", function(_, isMiniMap)
        if not isMiniMap then self:Place() end
    end)
    self:On("QUEST_CHANGED", self.MarkGoals)
    self:Show(Player.scene)
end

function Map:OnClose() self:Clear() end

function Map:Show(scene)
    self:Clear()
    self.scene, self.zoom = scene, SMALLEST
    self:Text(self.ui.lab_title, function() return Scenes:GetRow(scene).Name end)
    self.ui.img_player.Scenode:SetActive(scene == Player.scene)
    self.ui.btn_other.Interactable = true
    self.ui.map:SwitchSceneMap(scene)
    self:Choose()
end

function Map:ShowWorld()
    self:Clear()
    self.scene, self.zoom = nil, SMALLEST
    self:Text(self.ui.lab_title, "MapWorld")
    self.ui.img_player.Scenode:SetActive(false)
    self.ui.btn_other.Interactable = false
    self.ui.map:SwitchWorldMap()
    self:Choose()
end

-- The picture is there.
function Map:Place()
    self.ui.map:LuaUpdateWhenSlide(self.zoom)
    self.ui.rimg_map.Transform.AnchoredPosition = { x = 0, y = 0 }
    if not self.scene then return self:PlaceLands() end
    for _, transfer in pairs(Transfers:GetDatas()) do
        local point = transfer.MapId == self.scene and transfer.IsOn and Points:GetRow(self.scene * IDS_PER_SCENE + transfer.ScenePoint)
        if point then
            self:Mark({ id = transfer.Id, type = PLACE, name = transfer.Name, icon = "ui/map/way_stone", position = point.Position, transfer = transfer.Id })
        end
    end
    for _, area in pairs(Areas:GetDatas()) do
        if area.Id // IDS_PER_AREA == self.scene then
            self:Mark({ id = area.Id, type = PLACE, name = area.Name, icon = "ui/map/village", position = area.NamePosition, isNamed = true })
        end
    end
    self:MarkGoals()
end

function Map:PlaceLands()
    for id, map in pairs(Maps:GetDatas()) do
        if map.IsShowMainMap then
            local at = map.WorldMapCenterPos
            self:Mark({ id = id, type = LAND, name = Scenes:GetRow(id).Name, icon = "ui/map/village", position = { at[1], at[2], 0 }, isNamed = true, land = id })
        end
    end
    self:Refresh()
end

-- Where the followed quest leads, and who has one to offer.
function Map:MarkGoals()
    for _, mark in pairs(self.marks) do
        if mark.goal then self:Unmark(mark) end
    end
    if Quests.goal then self:MarkGoal(GOAL, Quests.goal, QuestRows:GetRow(Quests:Tracked()).QuestName, "ui/map/quest_goal") end
    for place, offer in ipairs(Quests:Offers()) do self:MarkGoal(GOAL - place, offer.goal, offer.name, "ui/hud/sprites/symbol_quest_new") end
    self:Refresh()
end

function Map:MarkGoal(id, goal, name, icon)
    local at = goal.Pos
    if goal.SceneId == self.scene then self:Mark({ id = id, type = PLACE, name = name, icon = icon, position = { at.x, at.y, at.z }, goal = goal }) end
end

function Map:Mark(mark)
    local scene = self.scene
    mark.place = Vector3.New(mark.position[1], mark.position[2], mark.position[3])
    self.marks[mark.id] = mark
    Bridge.CreateInstanceAsync("ui/parts/map_mark", Cancel.NeverCancelToken, function(node)
        if self.isClosed or self.scene ~= scene or self.marks[mark.id] ~= mark then return Bridge.ReleaseInstance(node) end
        local ui = UIBinderToLua(node)
        mark.node, mark.flag = node, ui.flag
        node.Transform:SetParent(self.ui.img_marks.Scenode.Transform, false)
        ui.img_icon.Enabled = not mark.isNamed
        if not mark.isNamed then ui.img_icon:SetImage(mark.icon) end
        ui.lab_name.text = mark.isNamed and mark.name or ""
        self.ui.map:AddMapFlag(mark.type, mark.id, 0, mark.place, ui.flag, false)
    end)
end

function Map:Unmark(mark)
    if not mark then return end
    self.marks[mark.id] = nil
    if not mark.node then return end
    self.ui.map:RemoveMapFlag(mark.type, mark.id)
    Bridge.ReleaseInstance(mark.node)
end

function Map:Clear()
    for _, mark in pairs(self.marks) do self:Unmark(mark) end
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
    if not self.scene then return self:ClickLand(at) end
    local corner, scale = self.ui.map:GetMapPos(0, 0, 0), self.ui.map:GetMapPos(1, 0, 1)
    local x, z = (at.x - corner.x) / (scale.x - corner.x), (at.y - corner.y) / (scale.y - corner.y)
    self:Unmark(self.marks[OWN])
    local own = { id = OWN, type = OWN, name = "", icon = "ui/map/own", position = { x, 0, z } }
    self:Text(self.ui.lab_hint, "MapPlace")
    own.name = self.ui.lab_hint.text
    self:Mark(own)
    self:Choose(own)
end

function Map:ClickLand(at)
    local size = self.ui.rimg_map.Transform.SizeDelta
    local isOn, area = World.Instance:GetWorldMapBitIndex(at.x / size.x + 0.5, at.y / size.y + 0.5)
    for id, map in pairs(Maps:GetDatas()) do
        if isOn and map.IsShowMainMap and map.AreaId == area then return self:Show(id) end
    end
end

function Map:Choose(mark)
    if mark and mark.land then return self:Show(mark.land) end
    self.chosen = mark
    self:Refresh()
end

local function rank(mark) return mark.id == OWN and 0 or mark.goal and 1 or mark.transfer and 2 or 3 end

-- First what was clicked, then the goal of the quest, then way stones, then all other places of the land by their names.
function Map:Refresh()
    local places = {}
    for _, mark in pairs(self.marks) do table.insert(places, mark) end
    table.sort(places, function(a, b)
        if rank(a) ~= rank(b) then return rank(a) < rank(b) end
        return a.name < b.name
    end)
    self.rows:Show(places)
    local chosen = self.chosen
    self.ui.btn_run.Interactable = chosen ~= nil
    self.ui.btn_travel.Interactable = chosen ~= nil and chosen.transfer ~= nil
    self:Text(self.ui.lab_hint, chosen and "" or self.scene and "MapHint" or "MapWorldHint")
end

function Map:Run()
    local mark, scene = self.chosen, self.scene
    self:Close()
    Way.Run(scene, mark.place, mark.goal)
end

function Map:Travel()
    local mark = self.chosen
    self:Close()
    Bridge.ClientReqSwitchSceneByTransfer(self.scene, mark.transfer)
end

return Map
