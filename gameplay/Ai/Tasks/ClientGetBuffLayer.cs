using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>How often a buff lies on the host.</summary>
public sealed class ClientGetBuffLayer : ClientBaseAction
{
    public SharedVariable<int> BuffId = new();
    public SharedVariable<int> Layer = new();

    public override TreeStatus OnUpdate()
    {
        Layer.Value = ZBattleUtils.GetBuffLayer(Entity, BuffId.Value);
        return TreeStatus.Success;
    }
}
