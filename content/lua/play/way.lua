-- Runs to the place that the player last chose; the same key stops it.
local Ways, Goal = Orvex.ZGame.ZPathFindingMgr, Orvex.ZGame.EGoalPosType
local Input, JustPressed, PathFinding = Orvex.ZInput.ZInputManager.Instance, Orvex.ZInput.EInputActionEventType.ButtonJustPressed, 100
local Way = {}

function Way.Run(scene, place)
    Way.scene, Way.place = scene, place
    Ways.Instance:PathFinding(Goal.Position, scene, 0, place, nil)
end

function Way.Init()
    Input:AddInputEventDelegate(function()
        if Ways.Instance.IsPathFinding then
            Ways.Instance:StopPathFinding(false)
        elseif Way.place then
            Way.Run(Way.scene, Way.place)
        end
    end, JustPressed, PathFinding)
end

return Way
