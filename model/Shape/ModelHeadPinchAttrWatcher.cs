/*
 * Gives the face sliders their first values from the human table row, and has the head component
 * refresh its sliders when one of the watched attributes changes.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The sliders that shape a face.</summary>
public sealed class ModelHeadPinchAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Between(EModelAnimHeadPinchBrowAngle, EModelAnimHeadPinchChinLength);

    protected override void OnInit()
    {
        if (!Model.TryGetHumanRow(out var row))
            return;
        // These values go in as the table holds them, while ModelPinchAttrWatcher divides its own
        // by ten. Without a row nothing is set.
        Model.SetAttr(EModelAnimHeadPinchBrowAngle, new PinchHeadData("", row.EyebrowAngle));
        Model.SetAttr(EModelAnimHeadPinchEyeUD, new PinchHeadData("", row.EyeUpDown));
        Model.SetAttr(EModelAnimHeadPinchEyeAngle, new PinchHeadData("", row.EyeAngle));
        Model.SetAttr(EModelAnimHeadPinchNoseUD, new PinchHeadData("", row.NoseUpDown));
        Model.SetAttr(EModelAnimHeadPinchChinLength, new PinchHeadData("", row.Chin));
    }

    public override void OnAttrChanged() => Model.AnimHeadComp?.RefreshSliders();
}
