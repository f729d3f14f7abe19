-- Hides how the player comes to another place of the scene.
local Shade = class("Shade")

function Shade:OnOpen() end

return Shade
