/*
 * Answers true while the player is strictly nearer than Range, height included; exactly at Range,
 * or with either of them missing, it is false.
 */
using Orvex.ZGame;
using VeltEngine.Behaviors;

namespace Orvex.ZAi;

/// <summary>Whether the player is nearer than that.</summary>
public sealed class ClientPlayerInRange : ClientBaseConditional
{
    public SharedVariable<float> Range = new();

    public override TreeStatus OnUpdate() => Answer(Entity is { } host && ZEntityMgr.Instance.PlayerEnt is { } player
        && (player.GetLocalAttrVirtualPos() - host.GetLocalAttrVirtualPos()).Length < Range.Value);
}
