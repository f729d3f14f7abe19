/*
 * Hands both sets of handle data to the renderers of the face when either attribute changes;
 * OnAttrChanged isn't told which one did, so decal and feature are both written again.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Where the stickers of a face sit.</summary>
public sealed class ModelFaceHandleAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex => WatchedAttrs.Of(EModelFaceDecalData, EModelFaceFeatureData);

    public override void OnAttrChanged()
    {
        Model.RenderComp?.SetFaceHandleData(Model.GetAttr<ModelFaceHandleData>(EModelFaceDecalData), (uint)EModelRenderMask.Face, isDecal: true);
        Model.RenderComp?.SetFaceHandleData(Model.GetAttr<ModelFaceHandleData>(EModelFaceFeatureData), (uint)EModelRenderMask.Face, isDecal: false);
    }
}
