/*
 * Fills the pictures of eyes, lashes, lips, shadow and stickers from the human row, and has
 * CombineHeadComp refresh when one changes.
 */
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>What is painted on a face, and the pictures of its eyes.</summary>
public sealed class CombineHeadTexAttrWatcher : ZModelAttrWatcher
{
    protected override uint[] CheckAttrIndex =>
        WatchedAttrs.Of(EModelHeadTexEye_d, EModelHeadTexEye_id, EModelHeadTexLash, EModelHeadTexFeature, EModelHeadTexEye_Shadow, EModelHeadTexLip, EModelHeadTexDecal);

    protected override void OnInit()
    {
        if (!Model.TryGetHumanRow(out var row))
            return;
        // One column serves both eye attributes, so that the two eye pictures start out matching.
        var eye = ModelRows.FacePart(row.EyeTex);
        Model.SetAttr(EModelHeadTexEye_d, eye);
        Model.SetAttr(EModelHeadTexEye_id, eye);
        Model.SetAttr(EModelHeadTexLash, ModelRows.FacePart(row.LashTex));
        Model.SetAttr(EModelHeadTexFeature, ModelRows.FacePart(row.Feature));
        Model.SetAttr(EModelHeadTexEye_Shadow, ModelRows.FacePart(row.EyeShadow));
        Model.SetAttr(EModelHeadTexLip, ModelRows.FacePart(row.Lip));
        Model.SetAttr(EModelHeadTexDecal, ModelRows.FacePart(row.DecalTex));
    }

    /// <summary>
    /// The component reads the attributes itself, so nothing is passed on; without the component
    /// the change has no effect here.
    /// </summary>
    public override void OnAttrChanged() => Model.GetZModelComp<CombineHeadComp>()?.RefreshData();
}
