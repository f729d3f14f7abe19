using Orvex.ZGame;
using VeltEngine;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Acts something out, by the number of the action or the name of a clip, for so many seconds; -1 for ever.</summary>
public sealed class ClientPlayAction : ClientBaseAction
{
    public SharedVariable<int> ActionId = new();
    public SharedVariable<string> ActionName = new("");
    public SharedVariable<float> Duration = new();

    float timer_;

    public override void OnStart()
    {
        if (Entity is not { } host)
            return;
        if (ActionId.Value != 0)
            host.Model.SetAttrActionInfo(ActionId.Value);
        else if (!string.IsNullOrEmpty(ActionName.Value))
            host.SetAttrAnimBase(AnimBaseData.Rent(ActionName.Value, -1, 0));
    }

    public override TreeStatus OnUpdate()
    {
        timer_ += blackboard_.DeltaTime;
        return timer_ <= Duration.Value || Mathf.Approximately(Duration.Value, -1) ? TreeStatus.Running : TreeStatus.Success;
    }

    public override void OnEnd() => timer_ = 0;
}
