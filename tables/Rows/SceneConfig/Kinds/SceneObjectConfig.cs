/*
 * Describes scene objects: visible to insight in every case, with the template's layer and its
 * camp as fallback.
 */
using Halvor;
using Zproto;

namespace Orvex;

public sealed class SceneObjectConfig : PlacedConfig<SceneObjectConfig, SceneObjectTableBase, SceneObjectEntityTableBase>
{
    public override EEntityType EntType => EEntityType.EntSceneObject;
    public override int GoLayer => Base.GoLayer;
    public override bool InsightVisible => true;
    public override int CampId => CampOrDefault;
}
