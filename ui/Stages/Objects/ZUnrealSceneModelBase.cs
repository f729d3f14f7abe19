using Orvex.Utility;

namespace Orvex.ZUi;

/// <summary>A model of the stage that scripts show, hide and move. What hangs on it keeps its own layer.</summary>
public class ZUnrealSceneModelBase : ZUnrealSceneMoving
{
    public void SetModelVisible(bool visible) => Scenode.Layer = visible ? ZLayerUtils.LAYER_UNREALSCENE : ZLayerUtils.LAYER_INVISIBLE;
}
