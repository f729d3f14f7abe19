-- Marks on a map, each a table with
--   id, type       as the map's flags have them
--   place          where on the land, or at which share of the picture for LAND; an entity's mark follows it
--   icon or name   what shows
--   waits          held at the rim of a round map while its place lies outside
local Bridge, Cancel, Entities = Orvex.LuaAsyncBridge, DAraz.ZCancelSource, Orvex.ZGame.ZEntityMgr.Instance
local Marks = class("Marks")
Marks.ENTITY, Marks.PLACE, Marks.LAND, Marks.OWN = 1, 2, 3, 6

-- all: those that are there or on their way, by id
function Marks:Init(view)
    self.ui, self.all = view.ui, {}
    view:OnEnd(function() self:Clear() end)
end

function Marks:Add(mark)
    self:Remove(mark.id)
    self.all[mark.id] = mark
    Bridge.CreateInstanceAsync("ui/parts/map_mark", Cancel.NeverCancelToken, function(node)
        if self.all[mark.id] ~= mark then return Bridge.ReleaseInstance(node) end
        local ui = UIBinderToLua(node)
        mark.node, mark.flag = node, ui.flag
        node.Transform:SetParent(self.ui.img_marks.Scenode.Transform, false)
        -- Who moves about covers no place.
        if mark.type == Marks.ENTITY then node.Transform:SetSiblingIndex(0) end
        ui.img_icon.Enabled = mark.icon ~= nil
        if mark.icon then ui.img_icon:SetImage(mark.icon) end
        ui.lab_name.text = mark.icon and "" or mark.name
        ui.flag.IsBorderLimit = mark.waits == true
        local entity = mark.type == Marks.ENTITY and Entities:GetEntity(mark.id)
        self.ui.map:AddMapFlag(mark.type, mark.id, 0, entity and entity:GetLocalAttrVirtualPos() or mark.place, ui.flag, false)
    end)
end

function Marks:Remove(id)
    local mark = self.all[id]
    self.all[id] = nil
    if not mark or not mark.node then return end
    self.ui.map:RemoveMapFlag(mark.type, id)
    Bridge.ReleaseInstance(mark.node)
end

function Marks:Clear()
    for id in pairs(self.all) do self:Remove(id) end
end

return Marks
