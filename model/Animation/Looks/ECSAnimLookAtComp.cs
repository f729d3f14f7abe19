/*
 * Hands the look point and its weights to the crowd's AimIK, and keeps the AimIK switch in step
 * with what UpdateHead returns. While ecsUID is 0, neither is sent, though the eyes are still
 * updated.
 */
using DAraz.Interface;

namespace Orvex.ZGame;

/// <summary>Turns the head of a body of the crowd.</summary>
public sealed class ECSAnimLookAtComp : AnimLookAtCompBase, IUpdate
{
    /// <summary>Necks turn less than heads.</summary>
    const float NeckShare = 0.2f;

    bool lookAtEnabled_;

    uint ecsUID => (Model.ModelGoComp as ECSModelGoComp)?.EcsUID ?? 0;

    public void Update(float deltaTime)
    {
        // lookAtEnabled_ is the state last sent, so the switch is called only when UpdateHead's
        // result differs.
        if (ecsUID != 0 && UpdateHead() != lookAtEnabled_)
            ECSModelResourceManager.SetSwitchEnable(ecsUID, ECSModelSwitchData.ESwitch.AimIK, lookAtEnabled_ = !lookAtEnabled_);
        UpdateEyes();
    }

    protected override void OnUnload()
    {
        base.OnUnload();
        lookAtEnabled_ = false;
    }

    private protected override void syncHeadLookAtData(Vector3 position)
    {
        if (ecsUID == 0)
            return;
        // With a head weight of 0.5 and a rate of 1, the neck gets 0.1.
        var head = Model.GetAttrLookAtHeadWeight() * lookAtWeightRate_;
        ECSModelResourceManager.SetAimIK(ecsUID, position, Model.GetAttrLookAtWeight() * lookAtWeightRate_, new(Model.GetAttrLookAtBodyWeight() * lookAtWeightRate_, head * NeckShare, head, 0), default);
    }
}
