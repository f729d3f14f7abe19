/*
 * Takes polling and triggering unchanged from InteractionTemplate, adding only the common check
 * and its own pool.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>The ordinary interaction of an entity.</summary>
public sealed class ZDisInteractionTemplate : InteractionTemplate
{
    protected override InteractionCheck Checks => InteractionCommonCheck.Instance;

    public override void Recycle() => ZObjectPool<ZDisInteractionTemplate>.Shared.Recycle(this);
}
