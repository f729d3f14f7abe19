using VeltEngine.Timeline;

namespace Weftwright.Logic;

/// <summary>Leads the pace of a cutscene to another one, where it stays. There is no clock to change around other nodes.</summary>
public partial class EPFlowActionTimelineScale
{
    /// <summary>A timeline that stood still would never get on to the action's end.</summary>
    const float LeastScale = 0.001f;

    EPFlowNodeCutscene? cutSceneNode;
    float sourceScale, currentTime;

    /// <summary>The root of the timeline, unless another action has taken over or nothing plays.</summary>
    Playable Root => cutSceneNode?.lastTimeScaleActionId == actionRes!.id && cutSceneNode.MasterDirector is { } director ? director.Graph.Root(0) : default;

    public override void OnEnter()
    {
        base.OnEnter();
        currentTime = 0;
        cutSceneNode = node as EPFlowNodeCutscene;
        if (cutSceneNode?.MasterDirector?.Graph.IsValid() == true)
        {
            cutSceneNode.lastTimeScaleActionId = actionRes!.id;
            sourceScale = (float)Root.Speed;
        }
        else
        {
            cutSceneNode = null;
            SetToFinish();
        }
    }

    public override void OnTick(float deltaTime)
    {
        currentTime += deltaTime;
        var way = actionRes!.duration > 0 ? Math.Min(currentTime / actionRes.duration, 1) : 1;
        SetScale(float.Lerp(sourceScale, TimelineScaleRes!.targetScale, way));
    }

    public override void OnLeave()
    {
        base.OnLeave();
        SetScale(TimelineScaleRes!.targetScale);
        cutSceneNode = null;
    }

    void SetScale(float scale)
    {
        var root = Root;
        if (root.IsValid())
            root.Speed = Math.Max(scale, LeastScale);
    }
}
