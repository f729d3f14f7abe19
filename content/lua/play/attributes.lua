-- Attributes of entities by their numbers, for views that show them.
local Entities = Orvex.ZGame.ZEntityMgr.Instance

-- LOCAL marks the numbers of those that only the client knows.
local Attributes = { NAME = 1, MONSTER = 1, ID = 10, COMBAT = 104, FACE = 183, EQUIPMENT = 200, CLOTHES = 201, LEVEL = 10000, HP = 11310, MAX_HP = 11320, LOCAL = 0x80000000 }

function Attributes.Of(entity, number)
    local attribute = entity:GetLuaAttr(number)
    return attribute and attribute.Value or 0
end

-- Calls show(view, entity) now, if the entity is there, and after each change of one of the attributes, as long as the view is open.
function Attributes.Follow(view, uuid, numbers, show)
    local token = Entities:BindEntityLuaAttrWatcher(uuid, numbers, function(entity) show(view, entity) end)
    view:OnEnd(function() Entities:UnbindEntityLuaAttrWater(uuid, token) end)
end

-- The same for the player, who becomes known with the first scene.
function Attributes.FollowPlayer(view, numbers, show)
    local known = 0
    local function follow()
        if Entities.PlayerUuid == known then return end
        known = Entities.PlayerUuid
        Attributes.Follow(view, known, numbers, show)
    end
    view:On("OnEnterScene", follow)
    follow()
end

return Attributes
