-- The round map: people, monsters, way stones and camps around the player, and the way to his goals.
local tables = require("utility.table_manager")
local Points, Zones, Tags, Transfers = tables.ScenePointInfoGlobalTableMgr, tables.ZoneEntityGlobalTableMgr, tables.SceneTagTableMgr, tables.TransferTableMgr
local Entities = Orvex.ZGame.ZEntityMgr.Instance
local Land, Quests, Marks = require("vm.map"), require("data.quest_data"), require("ui.marks")
local Stones, Fog = require("play.stones"), require("ui.fog")
local IDS_PER_SCENE, GOAL = 10000000, 0
local Minimap = class("Minimap", require("ui.view"))

-- By kind of entity.
local MONSTER, icons = 1, { "ui/map/monsters", "ui/map/person", [10] = "ui/map/companion" }

function Minimap:OnOpen()
    self:GiveWay(self.ui.group)
    self.marks, self.places = Marks.New(self), {}
    self:On("MapResLoaded", function(_, isRound) if isRound then self:Place() end end)
    self:On("MAP_ENTITY_CHANGED", self.ShowEntity)
    self:On("QUEST_CHANGED", self.ShowGoal)
    self:On("STONES_CHANGED", self.Place)
    -- Who was near a goal finds it at the rim again.
    self:On("MapOutRangeChange", function(_, id)
        local mark = self.marks.all[id]
        if mark and mark.waits then mark.flag.IsBorderLimit = true end
    end)
    for entity in pairs(Land.entities) do self:ShowEntity(entity, true) end
    self.ui.map:ChangeMapTex()
end

function Minimap:ShowEntity(id, isThere)
    local entity = isThere and id ~= Entities.PlayerUuid and Entities:GetEntity(id)
    local kind = entity and entity.EntType
    if not kind or not icons[kind] then return self.marks:Remove(id) end
    self.marks:Add({ id = id, type = Marks.ENTITY, icon = kind == MONSTER and entity.IsBoss and "ui/map/boss" or icons[kind], place = Vector3.New() })
end

-- The picture of the land is there.
function Minimap:Place(found)
    self.ui.map.MapSize = self.ui.map.OriginSize
    for _, id in ipairs(self.places) do self.marks:Remove(id) end
    self.places = {}
    for _, transfer in pairs(Transfers:GetDatas()) do
        if Stones.IsOpen(transfer) then self:ShowPlace(transfer.Id, transfer.MapId, Points, transfer.ScenePoint, "ui/map/way_stone") end
    end
    for _, tag in pairs(Tags:GetDatas()) do
        local scene, zone = tag.Param:match("(%d+) (%d+)")
        if tag.MiniShow > 0 then self:ShowPlace(-tag.Id, tonumber(scene), Zones, tonumber(zone), tag.Icon1) end
    end
    self:ShowGoal()
    -- It lifts from where the player stands, who is always in the middle.
    Fog.Show(self, Land.scene, found, { x = 0, y = 0 })
end

function Minimap:ShowPlace(id, scene, rows, uid, icon)
    local row = scene == Land.scene and rows:GetRow(scene * IDS_PER_SCENE + uid)
    if not row then return end
    table.insert(self.places, id)
    self.marks:Add({ id = id, type = Marks.PLACE, icon = icon, place = Vector3.New(table.unpack(row.Position)) })
end

function Minimap:ShowGoal()
    local goal = Quests.goal
    if not goal or goal.SceneId ~= Land.scene then return self.marks:Remove(GOAL) end
    self.marks:Add({ id = GOAL, type = Marks.PLACE, icon = "ui/map/quest_goal", place = goal.Pos, waits = true })
end

return Minimap
