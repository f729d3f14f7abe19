/*
 * Fills the parts of the face from the human row at the start, and has CombineHeadComp refresh
 * when one of them changes.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The parts of a face.</summary>
public sealed class CombineHeadMeshAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelHeadBeard, EModelHeadBrow, EModelHeadEye, EModelHeadFace, EModelHeadMouth, EModelHeadNose, EModelHeadEars);

    protected override void OnInit()
    {
        if (!Model.TryGetHumanRow(out var row))
            return;
        Model.SetAttr(EModelHeadBeard, ModelRows.FacePart(row.Beard));
        Model.SetAttr(EModelHeadBrow, ModelRows.FacePart(row.Eyebrow));
        Model.SetAttr(EModelHeadEye, ModelRows.FacePart(row.Eye));
        Model.SetAttr(EModelHeadFace, ModelRows.FacePart(row.Face));
        // The mouth is the one part made from two columns, lips and teeth.
        Model.SetAttr(EModelHeadMouth, ModelRows.Mouth(row.Mouth, row.Tooth));
        Model.SetAttr(EModelHeadNose, ModelRows.FacePart(row.Nose));
        Model.SetAttr(EModelHeadEars, ModelRows.Fashion(row.Earrings));
        // Masks hang on the body as mounts. They get their first value here but are not in the
        // watched list, so changing them does not refresh the head.
        Model.SetAttr(EModelCMountFaceWear, ModelRows.Fashion(row.Mask));
        Model.SetAttr(EModelCMountMouthWear, ModelRows.Fashion(row.MouthMask));
    }

    public override void OnAttrChanged() => Model.GetZModelComp<CombineHeadComp>()?.RefreshData();
}
