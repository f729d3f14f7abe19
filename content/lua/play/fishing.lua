-- Lets the player fish. The server says what bites; how it fights stands in FishingTemplateTable. "FISHING_CHANGED" tells of each stage.
local Service, Tables = require("net.service"), require("utility.table_manager")
local Statuses, Inputs, Input = Orvex.ZGame.ZStatusSwitchMgr.Instance, Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.PlayerInputController.Instance
local Modes, Mode, Press = Orvex.ZInput.ZInputMapModeMgr.Instance, Orvex.ZInput.EInputMode, Orvex.ZInput.EInputActionEventType
local Scope, Clock = Orvex.ZGame.DI.DIScopeManager.Instance, VeltEngine.Time
local CLICK, LEAVE, FISHING, WEAPONS = 92, 18, 7, 10
local MIDDLE, TIGHT, START, NOT_NOW = 2, 100, 25, 3203
-- Seconds: how long a line holds at its tightest, a catch is shown at most, and a loss takes.
local HOLDS, SHOWN, LOSS = 1, 8, 1.7
local server = Service.New("Fishing", 78137150, { Cast = 1 })
local world = require("net.world")

-- stage: nil, "ready", "cast", "wait", "dive", "bite", "fight", "caught", "lost"
-- fish: its row, size: centimetres; progress, tension: hundredths; fishSide, rodSide: 1 to 3
local Fishing = { stage = nil, progress = 0, tension = 0, fishSide = MIDDLE, rodSide = MIDDLE, isPulling = false }

local function line() return Scope.LuaBridgeService.FishingService end

local function become(stage)
    Fishing.stage, Fishing.shownFor = stage, 0
    Z.Events.Send("FISHING_CHANGED")
end

local function between(range) return range[1] + math.random() * (range[2] - range[1]) end

local function cast()
    become("cast")
    StartCoroutine(function()
        local bite = server:Call("Cast", "Zfishing.CastRequest", {}, "Zfishing.CastReply")
        if Fishing.stage ~= "cast" then return end
        if not bite or bite.Result ~= 0 then
            Z.UIMgr:Open("tips", { id = NOT_NOW })
            return become("ready")
        end
        Fishing.fish, Fishing.size = Tables.FishingTableMgr:GetRow(bite.Fish), bite.Size
        local fight = Tables.FishingTemplateTableMgr:GetRow(Fishing.fish.FishingTemplateId[1])
        Fishing.fight = fight
        line():CastingFishingRod(bite.Fish, bite.WaitMs, between(fight.FishSpeed), between(fight.FishPathInterval), between(fight.BiteTime), between(fight.FishStayInterval))
    end)
end

local function lose(how, why)
    Fishing.lost = why
    become("lost")
    line()[how](line())
end

local function land()
    line():FishingQTEEnd()
    line():FishingSuccess(Fishing.size)
    become("caught")
end

local function strike()
    local fight = Fishing.fight
    Fishing.speeds = {}
    for _, name in ipairs({ "DrawSpeed", "OffSpeed", "SameDirectionSpeedWithDraw", "SameDirectionSpeedWithoutDraw", "DiffDirectionSpeedWithDraw", "DiffDirectionSpeedWithoutDraw", "OffTime", "OffHookTime" }) do
        Fishing.speeds[name] = between(fight[name])
    end
    Fishing.progress, Fishing.tension, Fishing.tightFor, Fishing.slackFor, Fishing.farFor = START, START, 0, 0, 0
    Fishing.fishSide, Fishing.rodSide = MIDDLE, MIDDLE
    line():FishingProgressChange(START)
    line():HarvestingFishingRod()
    become("fight")
end

-- How long something has been so.
local function lasting(seconds, isSo, step) return isSo and seconds + step or 0 end

local function struggle(step)
    local speeds, isSame = Fishing.speeds, Fishing.fishSide == Fishing.rodSide
    local pull = speeds[(isSame and "Same" or "Diff") .. "DirectionSpeed" .. (Fishing.isPulling and "With" or "Without") .. "Draw"]
    Fishing.tension = math.min(math.max(Fishing.tension + pull * step, 0), TIGHT)
    Fishing.progress = math.min(math.max(Fishing.progress + (Fishing.isPulling and speeds.DrawSpeed or -speeds.OffSpeed) * step, 0), 100)
    Fishing.tightFor = lasting(Fishing.tightFor, Fishing.tension == TIGHT, step)
    Fishing.slackFor = lasting(Fishing.slackFor, Fishing.tension == 0, step)
    Fishing.farFor = lasting(Fishing.farFor, Fishing.progress == 0, step)
    line():FishingRodTensionChange(Fishing.tension)
    line():FishingProgressChange(Fishing.progress // 1)
    if Fishing.progress == 100 then return land() end
    if Fishing.tightFor > HOLDS then return lose("FishingRodBreak", "FishingLineBroke") end
    if Fishing.slackFor > speeds.OffHookTime or Fishing.farFor > speeds.OffTime then lose("FishingRunAway", "FishingRanAway") end
end

local function showEnds()
    line():FishingSuccessShowEnd()
    become("ready")
end

local function press()
    Fishing.isPulling = true
    Input:Fishing(true)
    local stage = Fishing.stage
    if stage == "ready" then cast()
    elseif stage == "bite" then strike()
    elseif stage == "wait" or stage == "dive" then lose("FishingCancel", stage == "dive" and "FishingTooSoon" or "FishingReeledIn")
    elseif stage == "caught" and Fishing.shownFor > 1 then showEnds() end
end

local function release()
    Fishing.isPulling = false
    Input:Fishing(false)
end

-- Whatever has ended it: the player, a blow, another scene.
local function leave()
    become(nil)
    Fishing.isPulling = false
    Modes.GamePlayDefaultMode = Mode.Player
    if Modes.InputMode == Mode.Fishing then Modes:ChangeInputMode(Mode.Player, false) end
    Z.UIMgr:Close("fishing")
end

local function begin()
    local isNew = not Fishing.stage
    become("ready")
    if not isNew then return end
    Modes.GamePlayDefaultMode = Mode.Fishing
    if Modes.InputMode == Mode.Player then Modes:ChangeInputMode(Mode.Fishing, false) end
    line():SetEntityShow(WEAPONS, false)
    Z.UIMgr:Open("fishing")
    StartCoroutine(function()
        repeat
            WaitForSeconds(0)
            -- A screen that has taken the keys hears of the button's end.
            if Fishing.isPulling and Modes.InputMode ~= Mode.Fishing then release() end
            if Fishing.stage == "fight" then
                struggle(Clock.DeltaTime)
            elseif Fishing.stage == "caught" or Fishing.stage == "lost" then
                Fishing.shownFor = Fishing.shownFor + Clock.DeltaTime
                if Fishing.stage == "caught" and Fishing.shownFor > SHOWN then showEnds() end
                if Fishing.stage == "lost" and Fishing.shownFor > LOSS then become("ready") end
            end
        until not Statuses:GetStateActive(FISHING)
        leave()
    end)
end

function Fishing.Leave()
    StartCoroutine(function() world:Call("FishingExit", "Zservice.Nothing", {}) end)
end

function Fishing.Init()
    local function on(event, action) Z.Events.Add(event, function(_, ...) action(...) end, Fishing) end
    on("FISHING_VM_OPEN", begin)
    on("FISHING_WAIT_BITE", function() become("wait") end)
    on("FISHING_BUOY_DIVE", function() become("dive") end)
    on("FISHING_BITE_HOOK", function(isBiting)
        if not isBiting then Fishing.lost = "FishingTooLate" end
        become(isBiting and "bite" or "lost")
    end)
    on("FISHING_FISH_DIR", function(side) Fishing.fishSide = side end)
    on("FISHING_PLAYER_DIR", function(side) Fishing.rodSide = side end)
    Inputs:AddInputEventDelegate(function() if Fishing.stage then press() end end, Press.ButtonJustPressed, CLICK)
    Inputs:AddInputEventDelegate(function() if Fishing.stage then release() end end, Press.ButtonJustReleased, CLICK)
    Inputs:AddInputEventDelegate(function() if Fishing.stage then Fishing.Leave() end end, Press.ButtonJustPressed, LEAVE)
end

return Fishing
