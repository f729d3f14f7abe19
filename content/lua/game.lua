-- The client calls these by name.
local Bridge, Cancel = Orvex.LuaAsyncBridge, DAraz.ZCancelSource
local Root, Layer = Orvex.ZUi.ZUiRoot, Orvex.ZUi.EUiLayer
local Game = {}

-- Everything is loaded.
function Game.LateInit()
    Z.ContainerMgr.Init()
    require("vm.map").Init()
    require("play.way").Init()
    require("play.stones").Init()
    require("play.food").Init()
    require("play.winds").Init()
    require("play.weather").Init()
    require("play.gates").Init()
    require("play.fishers").Init()
    require("play.speaking").Init()
    require("play.voice").Init()
    require("net.player_life").Listen({ require("play.speaking").Hear, require("play.loot").Hear })
    require("play.flight").Init()
    require("play.leaps").Init()
    require("play.first_walk").Init()
    require("ui.boss").Listen()
    require("ui.danger").Listen()
    require("ui.target").Listen()
    require("ui.cutscene").Listen()
    require("ui.fallen").Listen()
    require("ui.new_level").Listen()
    require("ui.skip").Listen()
    require("ui.keys"):Init()
    require("ui.notices").Init()
    require("ui.prompts").Listen()
    require("play.deeds").Init()
    require("play.company").Init()
    require("play.gardens")
    require("play.mounts").Init()
    require("play.homes").Init()
    require("play.tunnels").Init()
    require("play.photos").Init()
    -- From now on errors are kept for whoever reports one.
    require("play.reports")
    require("play.fishing").Init()
    require("play.developer").Init()
    require("ui.main_screens")
    require("ui.talk").Listen()
    require("data.quest_data"):Init()
    require("settings.camera").Listen()
    Z.UIMgr:Open("sign_in")
    require("login.links").Init()
    -- Stars fly where the player presses a screen.
    Bridge.CreateInstanceAsync("ui/effects/touch", Cancel.NeverCancelToken, function(node)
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
