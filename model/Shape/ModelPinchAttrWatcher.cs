/*
 * Fills the body sliders from the human table row and passes later changes on to the pinch
 * component, telling it whether the height is among them.
 */
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The sliders that shape a body.</summary>
public sealed class ModelPinchAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Between(EModelPinchHeight, EModelPinchWristSize);

    float saveHeight_;

    protected override void OnInit()
    {
        if (!Model.TryGetHumanRow(out var row))
            return;
        ApplyConfigValue(EModelPinchHeight, row.HeightParm);
        ApplyConfigValue(EModelPinchArmThickness, row.ArmParm);
        ApplyConfigValue(EModelPinchChestWidth, row.ChestParm);
        ApplyConfigValue(EModelPinchFemaleChest, row.FemaleParm);
        ApplyConfigValue(EModelPinchWaistFatThin, row.WaistParm);
        ApplyConfigValue(EModelPinchCrotchWidth, row.CrotchParm);
        ApplyConfigValue(EModelPinchThighThickness, row.ThighParm);
        ApplyConfigValue(EModelPinchCalfThickness, row.CalfParm);
        // The row's calf value also serves the ankles and feet, so changing it moves three
        // sliders.
        ApplyConfigValue(EModelPinchAnkleThickness, row.CalfParm);
        ApplyConfigValue(EModelPinchFootThickness, row.CalfParm);
    }

    public override void OnAttrChanged()
    {
        // Returning before saveHeight_ is written keeps a height change pending until a call that
        // finds the component loaded.
        if (Model.PinchComp is not { IsLoadFinished: true } pinch)
            return;
        var height = Model.GetAttr<float>(EModelPinchHeight);
        pinch.Refresh(!Mathf.Approximately(height, saveHeight_));
        saveHeight_ = height;
    }

    /// <summary>
    /// Back to zero, so that after reuse any height not close to zero counts as changed.
    /// </summary>
    protected override void OnDestroy() => saveHeight_ = 0;

    /// <summary>Tables count in tenths.</summary>
    void ApplyConfigValue(EAttrModelType slider, float value) => Model.SetAttr(slider, value / 10);
}
