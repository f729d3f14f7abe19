-- Runs to the place that the player last chose, or else where the followed quest leads; the same key stops it.
local Ways, Goal = Orvex.ZGame.ZPathFindingMgr, Orvex.ZGame.EGoalPosType
local Input, JustPressed, PathFinding = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputActionEventType.ButtonJustPressed, 100
local Quests = require("data.quest_data")
local Entities, Guides, Time = Orvex.ZGame.ZEntityMgr.Instance, Orvex.ZGame.GoalGuideMgr, VeltEngine.Time
local Steering = Orvex.ZInput.PlayerInputController.Instance
local Attributes, Homes, Map = require("play.attributes"), require("play.homes"), require("vm.map")
local Mounts, Sight, Stones = require("play.mounts"), require("play.sight"), require("play.stones")
local Statuses, SWIMMING, DEAD = Orvex.ZGame.ZStatusSwitchMgr.Instance, 6, 9
-- Statuses that are over soon: blows and other skills, jumps, dashes, staggering and falls, on foot; then the same in the saddle.
local PASSING = { 2, 3, 4, 10, 14, 36, 37, 38 }
-- So far before an enemy one stands face to face with it, and so far before others one speaks with them.
local BEFORE, BESIDE = 5, 1.5
-- Metres: who is so much farther away has walked on; who has gone so far since he broke off a way is going elsewhere; who leaves a land
-- so near to a gate does it there.
local WALKED_ON, ELSEWHERE, AT_GATE = 3, 30, 10
-- Seconds: ways follow each other no faster, nobody waits longer until he can go, and then he stands.
local PAUSE, PATIENCE, SETTLED = 1, 10, 0.3
local MOVING, NOT_NOW, FROM_LAND = 3, 3203, 909
-- Tells how the character moves by itself. It does so only after the way stone.
local BY_ITSELF = Attributes.LOCAL | Orvex.ZGame.EAttrLocalType.EAutoMoveType

-- An aim has a scene, a place, maybe a goal, and the step of the quest that has it.
-- chosen: the one from the map, until he is there or goes elsewhere; aim: the one under way, which goes on behind a gate to which
-- it has led (isThrough), or waits until he has done with what he does (isDue)
local Way = {}

local function here() return Entities.PlayerEnt:GetLocalAttrVirtualPos() end

local function gap(from, to) return math.sqrt((from.x - to.x) ^ 2 + (from.z - to.z) ^ 2) end

local function isEnemy(aim) return aim.goal ~= nil and aim.goal.PosType == Goal.Monster end

local function distanceTo(aim) return isEnemy(aim) and BEFORE or BESIDE end

-- Enemies and people walk about.
local function hasWalkedOn(aim)
    return aim.goal ~= nil and (isEnemy(aim) or aim.goal.PosType == Goal.Npc) and gap(here(), Quests:GoalPlace(aim.goal)) > distanceTo(aim) + WALKED_ON
end

local function isSteered() return Steering.InputDir.x ~= 0 or Steering.InputDir.y ~= 0 end

-- So far before somebody that one stands well.
local function before(aim)
    local from, to = here(), Quests:GoalPlace(aim.goal)
    local share = distanceTo(aim) / math.max(gap(from, to), distanceTo(aim))
    return Vector3.New(to.x + (from.x - to.x) * share, to.y, to.z + (from.z - to.z) * share)
end

-- Homes are entered and left through their gates, other lands too as long as no way stone there is known.
local function goesByGate(from, to) return from ~= to and (Homes.IsHome(to) or Homes.IsHome(from) or not Stones.LeadTo(to)) end

-- What the client is to find the way to. A goal says more than its place: people are met from in front.
local function target(aim)
    local from, goal = Map.scene, aim.goal
    aim.isThrough = false
    aim.gate = goesByGate(from, aim.scene) and Guides.Instance:GetTpZoneUidBetweenScene(from, aim.scene) or 0
    if aim.gate ~= 0 then
        aim.gateAt = Orvex.ZGame.GoalPosInfo.New(0, from, aim.gate, Goal.Zone, 0).Pos
        return Goal.Zone, from, aim.gate, aim.place
    end
    if aim.scene == from and (aim.isFollowed or isEnemy(aim)) then return Goal.Position, from, 0, before(aim) end
    return goal and goal.PosType or Goal.Position, aim.scene, goal and goal.Uid or 0, aim.place
end

local function run(aim)
    Way.aim, aim.begun, aim.mount, aim.isDue = aim, Time.Now, Mounts.Ridden(), false
    local kind, scene, uid, place = target(aim)
    Ways.Instance:PathFinding(kind, scene, uid, place, nil)
end

-- Runs, or does something else, as soon as he can go. Who steers or falls meanwhile stays.
local function soon(aim, go)
    Way.aim = aim
    StartCoroutine(function()
        local function isWanted()
            if Way.aim == aim and (isSteered() or Statuses:GetStateActive(DEAD)) then Way.aim = nil end
            return Way.aim == aim
        end
        local latest = Time.Now + PATIENCE
        repeat
            WaitForSeconds(0.1)
            if not isWanted() then return end
        until Ways.Instance:LuaCheckEnable() == 0 and Time.Now > (aim.begun or 0) + PAUSE or Time.Now > latest
        -- The server has to hear of it, too.
        WaitForSeconds(SETTLED)
        if isWanted() and not Ways.Instance.IsPathFinding then go(aim) end
    end)
end

-- The client goes on by itself once he sits.
local function mount(aim)
    local kind, scene, uid, place = target(aim)
    Ways.Instance:SetPathFindingTarget(kind, scene, uid, place, nil)
    if not Mounts.Call(aim.mount) then run(aim) end
end

local function isBusy()
    for _, status in ipairs(PASSING) do
        if Statuses:GetStateActive(status) then return true end
    end
    return false
end

local function start(aim)
    aim.isDue = Mounts.EndAct() or isBusy()
    if aim.isDue then soon(aim, run) else run(aim) end
end

function Way.Run(scene, place, goal)
    -- Later, the end of the way before would be taken for that of the new one.
    Ways.Instance:StopPathFinding(false)
    Way.chosen = { scene = scene, place = place, goal = goal }
    start(Way.chosen)
end

local function hasGoneElsewhere(aim) return aim.left ~= nil and (aim.leftIn ~= Map.scene or gap(here(), aim.left) > ELSEWHERE) end

local function stepNow() return Quests.steps[Quests:Tracked()] end

local function toGoal()
    local goal = Quests.goal
    return { scene = goal.SceneId, place = goal.Pos, goal = goal, step = stepNow() }
end

-- Things that are asked for come into sight on the way to where they lie.
local function hasSeenMore(aim) return aim.step and Quests.goal and aim.step == stepNow() and Quests.goal.Uid ~= aim.goal.Uid end

local function press()
    if Ways.Instance.IsPathFinding or Way.aim and Way.aim.isDue then
        Way.aim = nil
        return Ways.Instance:StopPathFinding(false)
    end
    if Way.chosen and hasGoneElsewhere(Way.chosen) then Way.chosen = nil end
    if Way.chosen then
        start(Way.chosen)
    elseif Quests.goal then
        start(toGoal())
    else
        Z.UIMgr:Open("tips", { id = NOT_NOW })
    end
end

-- With the reins of a mount for two in his hands nobody can speak with people, and beside it he may stand too far from them.
local function getOff(aim)
    Mounts.GetOff()
    aim.isFollowed = true
    StartCoroutine(function()
        WaitForSeconds(PAUSE)
        if not Way.aim and not isSteered() and Ways.Instance:LuaCheckEnable() == 0 then run(aim) end
    end)
end

local function finish(_, hasArrived)
    local aim, player = Way.aim, Entities.PlayerEnt
    if Way.chosen then Way.chosen.left, Way.chosen.leftIn = player and here(), Map.scene end
    if not aim or not player then return end
    if aim.gate ~= 0 and not isSteered() then
        aim.isThrough = aim.isThrough or hasArrived
        if aim.isThrough then return end
    end
    if hasArrived and not aim.isFollowed and hasWalkedOn(aim) then
        aim.isFollowed = true
        return soon(aim, run)
    end
    if hasArrived and hasSeenMore(aim) then
        local next = toGoal()
        next.begun = aim.begun
        return soon(next, run)
    end
    -- Nobody swims by himself, but a way stone takes him out of the water.
    if not hasArrived and not isSteered() and Statuses:GetStateActive(SWIMMING) then Z.UIMgr:Open("tips", { id = FROM_LAND }) end
    if hasArrived and isEnemy(aim) or player:GetLuaIsInCombat() then Sight.Turn() end
    if hasArrived and aim == Way.chosen then Way.chosen = nil end
    Way.aim = nil
    if hasArrived and player.IsVehicleController and aim.goal and aim.goal.PosType == Goal.Npc then getOff(aim) end
end

-- A gate may take him before his last step, and before he gets there he may travel elsewhere.
local function leave()
    local aim = Way.aim
    if aim and aim.gate ~= 0 then aim.isThrough = (aim.isThrough or Ways.Instance.IsPathFinding) and gap(here(), aim.gateAt) < AT_GATE end
end

-- Behind a gate, or behind a way stone; no mount comes along. Who travelled somewhere else wants to be there.
local function goOn()
    local aim, ways = Way.aim, Ways.Instance
    if not aim then return end
    if aim.isThrough then
        aim.isThrough = false
        return soon(aim, aim.mount and not Homes.IsHome(Map.scene) and mount or run)
    end
    local isOnWay = ways.IsPathFinding and Attributes.Of(Entities.PlayerEnt, BY_ITSELF) == 0
    if isOnWay and not aim.mount then return end
    Way.aim = nil
    ways:StopPathFinding(false)
    if isOnWay then soon(aim, mount) else Way.chosen = nil end
end

local function forgetWithStep()
    local step = stepNow()
    if step ~= Way.step then Way.step, Way.chosen = step, nil end
end

function Way.Init()
    Input:AddInputEventDelegate(press, JustPressed, PathFinding)
    Z.Events.Add("PATHFINDING_STAGE_CHANGE", function(_, stage) Sight.Follow(stage == MOVING) end)
    Z.Events.Add("PATHFINDING_END", finish)
    Z.Events.Add("PATHFINDING_NO_WAY", function() Way.chosen = nil end)
    Z.Events.Add("OnLeaveScene", leave)
    Z.Events.Add("OnSceneSwitchComplete", goOn)
    Z.Events.Add("QUEST_CHANGED", forgetWithStep)
    Z.Events.Add("ON_LOGOUT", function() Way.aim, Way.chosen = nil, nil end)
end

return Way
