using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>One of several that are offered in place of another one, which looks where the player is.</summary>
public sealed class SubInteractionTemplate : InteractionTemplate
{
    protected override InteractionCheck Checks => SubInteractionCheck.Instance;

    public override void Update(float deltaTime) { }

    public override void Recycle() => ZObjectPool<SubInteractionTemplate>.Shared.Recycle(this);
}
