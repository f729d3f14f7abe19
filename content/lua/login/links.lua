-- Links that open the game. Anybody may have written them: they open a screen that shows something, and do nothing else.
local Links, SCREENS = Orvex.SDK.ZDeepLinkUtil, { news = true, settings = true }

local function follow(link)
    Links.MarkTokenLinkDealFalg()
    local screen = link:match("[?&]screen=(%l+)")
    if SCREENS[screen] then Z.UIMgr:Open(screen) end
end

return {
    Init = function()
        Links.RigistTokenLink(follow)
        -- One that started the game came before there were scripts.
        if Links.NeedDealTokenLink then follow(Orvex.Core.Wrap.GameContext.CommandLineParams or "") end
    end,
}
