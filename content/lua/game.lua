-- The client calls these by name.
local Bridge, Cancel = Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local Root, Layer = Orvex.ZUi.ZUiRoot, Orvex.ZUi.EUiLayer
local Quality = Orvex.Utility.Quality.QualityGradeSetting
local Game = {}

-- They begin in this order.
local modules = {
    "data.container_mgr", "vm.map",
    "play.way", "play.stones", "play.food", "play.winds", "play.weather", "play.gates", "play.fishers", "play.speaking", "play.voice",
    "net.player_life", "play.flight", "play.leaps", "play.hum", "play.first_walk",
    "ui.boss", "ui.results", "ui.danger", "ui.target", "ui.cutscene", "ui.fallen", "ui.new_level", "ui.skip", "ui.keys", "ui.notices", "ui.prompts", "ui.person",
    "play.deeds", "play.company", "play.gardens", "play.mounts", "play.homes", "play.tunnels", "play.photos", "play.reports", "play.fishing", "play.developer",
    "ui.main_screens", "ui.talk", "data.quest_data", "settings.speeds", "settings.sound", "ui.sign_in", "login.links", "login.role",
}

-- Everything is loaded.
function Game.LateInit()
    for _, name in ipairs(modules) do require(name).Init() end
    -- Stars fly where the player presses a screen. For who has been away for minutes few frames do.
    Bridge.CreateInstanceAsync("ui/effects/touch", Cancel.NeverCancelToken, function(node)
        local detector = UIBinderToLua(node).detector
        detector:AddInactivityDetectedListener(function() Quality.IsSavePowerMode = true end)
        detector:AddDetectedListener(function() Quality.IsSavePowerMode = false end)
        detector:StartDetection(true)
        Root.Instance:SetLayerTrans(node, Layer.UILayerSystem)
        Root.Instance:ResetViewTrans(node)
    end)
end

function Game.OnApplicationFocus(focused)
    Z.Events.Send("APPLICATION_FOCUS", focused)
end

-- Covers a change of scene: 0 takes long, 3 needs no cover.
function Game.OpenLoading(kind)
    if kind ~= 3 then Z.UIMgr:Open(kind == 0 and "loading" or "shade") end
end

function Game.CloseLoading()
    Z.UIMgr:Close("loading")
    Z.UIMgr:Close("shade")
end

-- Whoever wants to know the rest listens to the events of the same names.
for _, name in ipairs({
    "OnEnterGame", "OnPrepareSwitchScene", "OnLeaveScene", "OnLeaveStage", "OnEnterStage", "OnPlayerInited", "OnSceneResLoadFinish",
    "OnEnterScene", "OnEndSwitchScene", "OnSceneSwitchComplete",
    "OnDead", "OnResurrection", "OnResurrectionEnd",
}) do
    Game[name] = function(...) Z.Events.Send(name, ...) end
end

return Game
