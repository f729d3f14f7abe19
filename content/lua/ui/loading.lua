-- A picture with a bar, which follows the client by itself.
local Loading = class("Loading", require("ui.view"))

-- The world is drawn behind it once the player is there.
function Loading:OnOpen()
    self:On("OnEnterScene", function() Z.UIMgr:Cover(self, "hud") end)
end

return Loading
