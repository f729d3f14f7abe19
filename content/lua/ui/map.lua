-- The map of a land: drag it, zoom with the wheel, click a place or the goal of a quest to run there. From anywhere one may travel to a
-- way stone. One map shows all lands; a click opens one.
local tables = require("utility.table_manager")
local Areas, Points, Scenes, Transfers = tables.SceneAreaTableMgr, tables.ScenePointInfoGlobalTableMgr, tables.SceneTableMgr, tables.TransferTableMgr
local Maps = tables.MapInfoTableMgr
local Bridge, Transform = Orvex.LuaAsyncBridge, ZTransformUtility
local Player, Way, Quests, Marks = require("vm.map"), require("play.way"), require("data.quest_data"), require("ui.marks")
local Stones, Fog, text = require("play.stones"), require("ui.fog"), require("utility.text")
local World, QuestRows = Orvex.ZGame.MiniMapManager, tables.QuestTableMgr
local IDS_PER_SCENE, IDS_PER_AREA, ROOM, SMALLEST, LARGEST, STEP = 10000000, 10000, 1, 1, 6, 1.25
-- The marks of the place that the player chose, and of the goal.
local OWN, GOAL = 6, -1
-- How near to the middle of a mark a click meets it.
local REACH = 28
local Map = class("Map", require("ui.view"))

function Map:OnOpen()
    local ui = self.ui
    self.marks, self.zoom = Marks.New(self), SMALLEST
    ui.btn_close:AddListener(function() self:Close() end)
    ui.btn_run:AddListener(function() self:Run() end)
    ui.btn_travel:AddListener(function() self:Travel() end)
    ui.btn_other:AddListener(function() self:ShowWorld() end)
    ui.trig_map.onScroll:AddListener(function(_, pointer) self:Zoom(pointer.ScrollDelta.y, pointer.Position) end)
    -- The end of a drag is a click, too.
    ui.trig_map.onClick:AddListener(function(_, pointer)
        if not pointer.Dragging then self:Click(pointer) end
    end)
    self.rows = self:Cells(ui.list_places, function(cell)
        cell.btn_place:AddListener(function() self:Choose(cell.item) end)
    end, function(cell, mark)
        if not mark then return end
        cell.lab_name.text = mark.name
        cell.img_icon:SetImage(mark.icon or "ui/map/village")
        cell.img_row:SetImage(mark == self.chosen and "ui/parts/row_chosen" or "ui/parts/row")
    end)
    self:On("MapResLoaded", function(_, isMiniMap)
        if not isMiniMap then self:Place() end
    end)
    ui.flag_goal:Init()
    self:OnEnd(function() ui.flag_goal:UnInit() end)
    self:On("QUEST_CHANGED", self.MarkGoals)
    self:On("STONES_CHANGED", self.AddStones)
    -- Whoever came through an arch with the map in his hands.
    self:On("OnEnterScene", self.Show)
    self:Show(Player.scene)
end

-- Rooms have no map.
function Map:Show(scene)
    if not Maps:GetDatas()[scene] then return self:ShowWorld() end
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
    self:MarkStones()
    for _, area in pairs(Areas:GetDatas()) do
        if area.Id // IDS_PER_AREA == self.scene and area.RegionType ~= ROOM then
            self:Mark({ id = area.Id, type = Marks.PLACE, name = area.Name, position = area.NamePosition })
        end
    end
    self:MarkGoals()
    self:ShowFog()
end

-- That of a stone which was found since the last look lifts now.
function Map:ShowFog()
    local found = Stones.found
    if not found or found.MapId ~= self.scene then return Fog.Show(self, self.scene) end
    Stones.found = nil
    local stone = Points:GetRow(found.MapId * IDS_PER_SCENE + found.ScenePoint).Position
    Fog.Show(self, self.scene, found, self.ui.map:GetMapPos(table.unpack(stone)))
end

-- Found while the map is open. Before the picture is there, all marks are still to come.
function Map:AddStones()
    if not self.scene or not self.ui.rimg_map.Texture then return end
    self:MarkStones()
    self:ShowFog()
    self:Refresh()
end

function Map:MarkStones()
    for _, transfer in pairs(Transfers:GetDatas()) do
        local point = transfer.MapId == self.scene and Stones.IsOpen(transfer) and Points:GetRow(self.scene * IDS_PER_SCENE + transfer.ScenePoint)
        if point then
            self:Mark({ id = transfer.Id, type = Marks.PLACE, name = transfer.Name, icon = "ui/map/way_stone", position = point.Position, transfer = transfer.Id })
        end
    end
end

function Map:PlaceLands()
    self.ui.group_picture.Alpha = 1
    for id, map in pairs(Maps:GetDatas()) do
        if map.IsShowMainMap then
            local at = map.WorldMapCenterPos
            self:Mark({ id = id, type = Marks.LAND, name = Scenes:GetRow(id).Name, position = { at[1], at[2], 0 }, land = id })
        end
    end
    self:Refresh()
end

-- Where the followed quest leads, and who has one to offer.
function Map:MarkGoals()
    for mark = GOAL, self.lastGoal or GOAL, -1 do self.marks:Remove(mark) end
    self.lastGoal = GOAL
    local quest = Quests:Tracked()
    if Quests.goal and quest ~= 0 then self:MarkGoal(Quests.goal, QuestRows:GetRow(quest).QuestName, "ui/map/quest_goal") end
    for _, offer in ipairs(Quests:Offers()) do self:MarkGoal(offer.goal, offer.name, "ui/hud/sprites/symbol_quest_new") end
    self:HoldGoal()
    self:Refresh()
end

-- Who drags the map away still sees where it is.
function Map:HoldGoal()
    local ui, goal = self.ui, Quests.goal
    local isHere = goal ~= nil and goal.SceneId == self.scene and Quests:Tracked() ~= 0
    ui.img_goal.Scenode:SetActive(isHere)
    if not isHere then return end
    local at = ui.map:GetMapPos(goal.Pos.x, goal.Pos.y, goal.Pos.z)
    ui.flag_goal:ResetLocalPos(at.x, at.y)
end

function Map:MarkGoal(goal, name, icon)
    if goal.SceneId ~= self.scene then return end
    local at = goal.Pos
    self:Mark({ id = self.lastGoal, type = Marks.PLACE, name = name, icon = icon, position = { at.x, at.y, at.z }, goal = goal })
    self.lastGoal = self.lastGoal - 1
end

function Map:Mark(mark)
    mark.place = Vector3.New(table.unpack(mark.position))
    self.marks:Add(mark)
end

function Map:Clear()
    self.marks:Clear()
    self.fogLoad, self.ui.group_picture.Alpha = nil, 0
    self.ui.img_goal.Scenode:SetActive(false)
    self.chosen, self.under, self.own = nil, nil, nil
end

-- What lies under the pointer stays there.
function Map:Zoom(notches, pointer)
    local picture, last = self.ui.rimg_map.Transform, self.zoom
    local _, under = Transform.ScreenPointToLocalPointInRectangle(picture, pointer, nil)
    self.zoom = math.max(SMALLEST, math.min(LARGEST, last * STEP ^ notches))
    local at, growth = picture.AnchoredPosition, self.zoom / last - 1
    self.ui.map:LuaUpdateWhenSlide(self.zoom)
    picture.AnchoredPosition = { x = at.x - under.x * growth, y = at.y - under.y * growth }
    self:HoldGoal()
end

-- The mark that it meets, or else the place itself: where on the land, from where on the picture.
function Map:Click(pointer)
    local isOn, at = Transform.ScreenPointToLocalPointInRectangle(self.ui.rimg_map.Transform, pointer.Position, nil)
    if not isOn then return end
    if not self.scene then return self:ClickLand(at) end
    local corner, scale = self.ui.map:GetMapPos(0, 0, 0), self.ui.map:GetMapPos(1, 0, 1)
    local x, z = (at.x - corner.x) / (scale.x - corner.x), (at.y - corner.y) / (scale.y - corner.y)
    self.own = { id = OWN, type = Marks.OWN, name = text("MapPlace"), icon = "ui/map/own", place = Vector3.New(x, 0, z) }
    local met
    met, self.under = self:Under(at)
    self:Choose(met or self.own)
end

-- The mark at a place on the picture, and the ids of all that lie around it; nil where there is none.
function Map:Under(at)
    local nearest, distance = nil, REACH
    for id, mark in pairs(self.marks.all) do
        local place = id ~= OWN and mark.flag and mark.flag.UIPos
        local away = place and math.sqrt((place.x - at.x) ^ 2 + (place.y - at.y) ^ 2)
        if away and away < distance then nearest, distance = id, away end
    end
    if not nearest then return nil end
    local under, around = {}, self.ui.map:GetAroundList(nearest)
    for i = 0, around.Count - 1 do under[around[i]] = true end
    return self.marks.all[nearest], under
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
    -- It would cover the mark that was met.
    local pin = mark == self.own and mark or nil
    if pin ~= self.marks.all[OWN] then
        if pin then self.marks:Add(pin) else self.marks:Remove(OWN) end
    end
    self:Refresh()
end

local function rank(mark) return mark.id == OWN and 0 or mark.goal and 1 or mark.transfer and 2 or 3 end

-- First what was clicked, then the goal of the quest, then way stones, then other places by their names: those under the pointer,
-- and where it met none all of the land.
function Map:Refresh()
    local places = { self.own }
    for id, mark in pairs(self.marks.all) do
        if id ~= OWN and (not self.under or self.under[id]) then table.insert(places, mark) end
    end
    table.sort(places, function(a, b)
        if rank(a) ~= rank(b) then return rank(a) < rank(b) end
        return a.name < b.name
    end)
    self.rows:Show(places)
    local chosen = self.chosen
    self.ui.btn_run.Interactable = chosen ~= nil
    self.ui.btn_travel.Interactable = chosen ~= nil and chosen.transfer ~= nil
    self:Text(self.ui.lab_hint, chosen and (chosen.transfer and "" or "MapTravelHint") or self.scene and "MapHint" or "MapWorldHint")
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
