-- The client calls these by name.
local Game = {}

-- Everything is loaded.
function Game.LateInit()
    Z.ContainerMgr.Init()
    Z.UIMgr:Open("sign_in")
end

function Game.OnApplicationFocus(focused)
    Z.Events.Send("APPLICATION_FOCUS", focused)
end

return Game
