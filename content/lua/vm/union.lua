-- What the client asks about the player's guild.
local Union = {}

-- Everybody here may see the photos that hang out.
function Union.IsUnionPhotoWallOpen() return true end

return Union
