-- Attributes of entities by their numbers, for views that show them.
local Entities = Orvex.ZGame.ZEntityMgr.Instance
local Attributes = { FACE = 183, EQUIPMENT = 200, CLOTHES = 201, HP = 11310, MAX_HP = 11320 }

function Attributes.Of(entity, number)
    local attribute = entity:GetLuaAttr(number)
    return attribute and attribute.Value or 0
end

-- Calls show(view, entity) now, if the entity is there, and after each change of one of the attributes, as long as the view is open.
function Attributes.Follow(view, uuid, numbers, show)
    local token = Entities:BindEntityLuaAttrWatcher(uuid, numbers, function(entity) show(view, entity) end)
    view:OnEnd(function() Entities:UnbindEntityLuaAttrWater(uuid, token) end)
end

return Attributes
