-- The small scene behind a view, with a camera of its own. "ui.views" says of such a view that it covers "stage".
--   Stage.Open(view, "stages/room", function(stage) ... end)   the scene is there; stage is Orvex.ZUi.ZUnrealSceneMgr
-- It ends with the view. A second view that opens one takes it over.
local Manager = Orvex.ZUi.ZUnrealSceneMgr.Instance
local Stage = {}
local owner

local function leave(view)
    if owner ~= view then return end
    owner = nil
    Manager:ResetAfterLightingParam()
    Manager:DeActive()
    Z.UIMgr:Refresh()
end

function Stage.Open(view, path, show)
    if owner then leave(owner) end
    owner = view
    view:OnEnd(function() leave(view) end)
    -- Whoever has to look at the world sees it.
    view:On("OnDead", view.Close)
    view:On("OnLeaveScene", view.Close)
    Manager:Active()
    local function isWanted() return owner == view end
    Manager:AsyncLoadUnrealSceneConfig(path .. "_view", function()
        if not isWanted() then return end
        Manager:AsyncLoadUnrealScene(path, function()
            if not isWanted() then return end
            Manager:InitSceneCamera(true)
            Z.UIMgr:Refresh()
            show(Manager)
        end, function() end)
    end)
end

return Stage
