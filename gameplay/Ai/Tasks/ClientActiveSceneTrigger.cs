using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Sets off one of the scene's events that scripts know.</summary>
public sealed class ClientActiveSceneTrigger : ClientBaseAction
{
    public SharedVariable<int> TriggerId = new();

    const int LEVEL_TRIGGER_EVENT_TYPE_ = 1;

    public override TreeStatus OnUpdate()
    {
        CallLuaBridge.DispatchEvent("level_event", LEVEL_TRIGGER_EVENT_TYPE_, TriggerId.Value);
        return TreeStatus.Success;
    }
}
