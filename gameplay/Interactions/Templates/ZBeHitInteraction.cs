/*
 * Waits for DoAction instead of looking for the player: Update does nothing, and DoAction calls
 * the trigger directly, without Trigger and its state test.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>Begins with a blow on its host, once.</summary>
public sealed class ZBeHitInteraction : InteractionTemplate
{
    bool isCheckOk_;

    protected override InteractionCheck Checks => InteractionCommonCheck.Instance;

    public override bool Check() => true;

    public override void Update(float deltaTime) { }

    /// <returns>whether the blow began it</returns>
    public bool DoAction()
    {
        // A blow that fails the conditions leaves the flag unset, so a later one may still
        // succeed.
        if (isCheckOk_ || InterCfg is not { } config || !ZConditionMgr.Instance.CheckConditions(config.Condition, HostUuid, false))
            return false;
        isCheckOk_ = true;
        InteractionTrigger.Of(this).DoTrigger(this);
        return true;
    }

    public override void OnRecycle()
    {
        base.OnRecycle();
        // Lets the pooled object begin again for its next host.
        isCheckOk_ = false;
    }

    public override void Recycle() => ZObjectPool<ZBeHitInteraction>.Shared.Recycle(this);
}
