/*
 * Fills the body shape attributes from the human table on init, and refreshes the pinch component
 * when one of the watched sliders changes.
 */
using Halvor;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The sliders that shape a body.</summary>
public sealed class ModelPinchAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex { get; } = WatchedAttrs.Between(EModelPinchHeight, EModelPinchWristSize);

    protected override void OnInit()
    {
        // A model without a human row gets no starting values from here.
        if (!Model.TryGetHumanRow(out var row))
            return;
        Model.SetAttr(EModelPinchHeight, row.HeightParm);
        Model.SetAttr(EModelPinchArmThickness, row.ArmParm);
        Model.SetAttr(EModelPinchChestWidth, row.ChestParm);
        Model.SetAttr(EModelPinchWaistFatThin, row.WaistParm);
        Model.SetAttr(EModelPinchCrotchWidth, row.CrotchParm);
        Model.SetAttr(EModelPinchThighThickness, row.ThighParm);
        Model.SetAttr(EModelPinchCalfThickness, row.CalfParm);
        Model.SetAttr(EModelPinchFemaleChest, row.FemaleParm);
    }

    public override void OnAttrChanged()
    {
        // Until the pinch component has loaded, a change is passed over and not remembered here.
        if (Model.PinchComp is { IsLoadFinished: true } pinch)
            pinch.Refresh();
    }
}
