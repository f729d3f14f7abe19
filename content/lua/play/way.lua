-- Runs to the place that the player last chose, or else where the followed quest leads; the same key stops it.
local Ways, Goal = Orvex.ZGame.ZPathFindingMgr, Orvex.ZGame.EGoalPosType
local Input, JustPressed, PathFinding = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputActionEventType.ButtonJustPressed, 100
local Quests = require("data.quest_data")
local Entities, Guides = Orvex.ZGame.ZEntityMgr.Instance, Orvex.ZGame.GoalGuideMgr
local Homes, Map = require("play.homes"), require("vm.map")
-- So far from an enemy one stands face to face with it.
local BEFORE = 5
local NOT_NOW = 3203
local Way = {}

-- A goal says more than its place: people are met from in front. Homes are entered and left through their gates.
local function run(scene, place, goal)
    local here = Map.scene
    local gate = scene ~= here and (Homes.IsHome(scene) or Homes.IsHome(here)) and Guides.Instance:GetTpZoneUidBetweenScene(here, scene) or 0
    if gate ~= 0 then return Ways.Instance:PathFinding(Goal.Zone, here, gate, place, nil) end
    Ways.Instance:PathFinding(goal and goal.PosType or Goal.Position, scene, goal and goal.Uid or 0, place, nil)
end

local function runToEnemy(place)
    local player = Entities.PlayerEnt:GetLocalAttrVirtualPos()
    local x, z = player.x - place.x, player.z - place.z
    local share = BEFORE / math.max(math.sqrt(x * x + z * z), BEFORE)
    run(Quests.goal.SceneId, Vector3.New(place.x + x * share, place.y, place.z + z * share))
end

function Way.Run(scene, place, goal)
    Way.scene, Way.place, Way.goal = scene, place, goal
    run(scene, place, goal)
end

function Way.Init()
    Input:AddInputEventDelegate(function()
        if Ways.Instance.IsPathFinding then
            Ways.Instance:StopPathFinding(false)
        elseif Way.place then
            run(Way.scene, Way.place, Way.goal)
        elseif Quests.goal then
            local place, isEnemy = Quests:GoalPlace()
            if isEnemy then return runToEnemy(place) end
            run(Quests.goal.SceneId, Quests.goal.Pos, Quests.goal)
        else
            Z.UIMgr:Open("tips", { id = NOT_NOW })
        end
    end, JustPressed, PathFinding)
    Z.Events.Add("PATHFINDING_END", function(_, hasArrived)
        if hasArrived then Way.place = nil end
    end)
    Z.Events.Add("ON_LOGOUT", function() Way.place = nil end)
end

return Way
