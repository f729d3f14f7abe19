-- Lets the player leave out what he need not see: a cutscene, or something that his character is busy with.
local Bridge, Flow, Interactions = Orvex.LuaAsyncBridge, Weftwright.Logic.EPFlowFromLuaBridge, Orvex.ZGame.ZInteractionMgr.Instance
local Rows = require("utility.table_manager").CutsceneTableMgr
local ASK_ROW, YES = -1, 1
local Skip = class("Skip", require("ui.view"))

-- The running cutscenes that may be left out, by number; those of flows, which say so themselves; and whether the player is busy.
local cutscenes, told, flowMay, isBusy = {}, {}, false, false

local function refresh()
    if isBusy or next(cutscenes) or flowMay and next(told) then Z.UIMgr:Open("skip") else Z.UIMgr:Close("skip") end
end

function Skip.Listen()
    local function on(event, action)
        Z.Events.Add(event, function(_, ...)
            action(...)
            refresh()
        end, Skip)
    end
    on("ON_PLAY_CUTSCENE", function(id, isOfFlow, may)
        if isOfFlow then
            told[id] = true
            return
        end
        local row = Rows:GetRow(id)
        if may == nil or may == ASK_ROW then may = row and row.CanSkip or 0 end
        cutscenes[id] = may == YES or nil
    end)
    on("ON_STOP_CUTSCENE", function(id) cutscenes[id], told[id] = nil, nil end)
    on("SET_NODE_IS_ALLOW_SKIP", function(may) flowMay = may end)
    on("SHOW_INTERACTION_SKIP_VIEW", function() isBusy = true end)
    on("CLOSE_INTERACTION_SKIP_VIEW", function() isBusy = false end)
end

function Skip:OnOpen() self.ui.btn_skip:AddListener(function() self:Leave() end) end

function Skip:OnBack()
    self:Leave()
    return true
end

function Skip:Leave()
    if flowMay and next(told) then Flow.SkipAllFlow() elseif next(cutscenes) then Bridge.SkipCutScene() end
    if isBusy then Interactions:AbortInteractionByUI() end
end

return Skip
