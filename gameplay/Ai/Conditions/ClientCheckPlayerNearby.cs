/*
 * Answers true when the player stands at most Distance from the host, height included, and false
 * if either of them is missing.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether the player is so near.</summary>
public sealed class ClientCheckPlayerNearby : ClientBaseConditional
{
    public SharedVariable<float> Distance = new();

    public override TreeStatus OnUpdate() => Answer(Entity is { } host && ZEntityMgr.Instance.PlayerEnt is { } player
        && (player.GetLocalAttrVirtualPos() - host.GetLocalAttrVirtualPos()).Length <= Distance.Value);
}
