-- Runs to the place that the player last chose, or else to where his quest leads; the same key stops it.
local Ways, Goal = Orvex.ZGame.ZPathFindingMgr, Orvex.ZGame.EGoalPosType
local Input, JustPressed, PathFinding = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputActionEventType.ButtonJustPressed, 100
local Quests = require("data.quest_data")
local Way = {}

function Way.Run(scene, place)
    Way.scene, Way.place = scene, place
    Ways.Instance:PathFinding(Goal.Position, scene, 0, place, nil)
end

function Way.RunTo(goal)
    Way.place = nil
    Ways.Instance:PathFinding(goal.PosType, goal.SceneId, goal.Uid, goal.Pos, nil)
end

function Way.Init()
    Input:AddInputEventDelegate(function()
        if Ways.Instance.IsPathFinding then
            Ways.Instance:StopPathFinding(false)
        elseif Way.place then
            Way.Run(Way.scene, Way.place)
        elseif Quests:Goals()[1] then
            Way.RunTo(Quests:Goals()[1])
        end
    end, JustPressed, PathFinding)
    Z.Events.Add("PATHFINDING_END", function(_, hasArrived)
        if hasArrived then Way.place = nil end
    end)
end

return Way
