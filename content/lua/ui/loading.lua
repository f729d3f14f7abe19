-- A picture with a bar, which follows the client by itself.
local Loading = class("Loading")

function Loading:OnOpen() end

return Loading
