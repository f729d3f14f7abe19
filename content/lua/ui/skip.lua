-- Lets the player leave out the rest of what he watches: a cutscene, a part of a story, or something that his character does.
local Facade, Flow, Interactions = Orvex.LuaAsyncBridge, Weftwright.Logic.EPFlowFromLuaBridge, Orvex.ZGame.ZInteractionMgr.Instance
local Cutscenes = require("utility.table_manager").CutsceneTableMgr
local KeyHint = require("ui.key_hint")
local SETTINGS, TALK = 36, "talk"

local offers = {}
local Skip = class("Skip", require("ui.view"))

-- A talk has a button of its own. What the player watches now goes before the story around it.
local function offered()
    return offers.interaction or offers.cutscene or not Z.UIMgr.open[TALK] and offers.flow or nil
end

local function refresh()
    if offered() then Z.UIMgr:Open("skip") else Z.UIMgr:Close("skip") end
end

-- who: -1 leaves it to the row
local function mayBeSkipped(id, who)
    local row = Cutscenes:GetRow(id)
    if who and who >= 0 then return who > 0 end
    return row and row.CanSkip > 0 and (not row.ValidateSkip or Facade.GetCutsceneIsPlayedOnce(id))
end

function Skip.Init()
    local function on(event, kind, action)
        Z.Events.Add(event, function(_, ...)
            offers[kind] = action and action(...) or nil
            refresh()
        end, Skip)
    end
    on("ON_PLAY_CUTSCENE", "cutscene", function(id, _, who) return mayBeSkipped(id, who) and Facade.SkipCutScene end)
    on("ON_STOP_CUTSCENE", "cutscene")
    on("SET_NODE_IS_ALLOW_SKIP", "flow", function(isAllowed) return isAllowed and Flow.SkipAllFlow end)
    on("ON_EPFLOW_STOP", "flow")
    on("SHOW_INTERACTION_SKIP_VIEW", "interaction", function() return function() Interactions:AbortPlayerInteraction() end end)
    on("CLOSE_INTERACTION_SKIP_VIEW", "interaction")
end

function Skip:OnOpen()
    self.ui.btn_skip:AddListener(function() self:OnBack() end)
    KeyHint.Follow(self, { [self.ui] = SETTINGS })
end

-- It stays until there is nothing left to skip.
function Skip:OnBack()
    local leave = offered()
    if leave then leave() end
    return true
end

return Skip
