using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>How much the host has of something that skills cost.</summary>
public sealed class ClientGetFightResource : ClientBaseAction
{
    public SharedVariable<int> ReSourceId = new();
    public SharedVariable<int> ResourceValue = new();

    public override TreeStatus OnUpdate()
    {
        ResourceValue.Value = ZBattleUtils.GetFightResource(Entity, ReSourceId.Value);
        return TreeStatus.Success;
    }
}
