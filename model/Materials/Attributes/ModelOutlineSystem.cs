using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Flashes of hits and the light along the edge of a body.</summary>
[RegisterService]
public sealed class ModelOutlineSystem : ZSystemBase
{
    public ModelOutlineSystem(IPureEntityQuery<ModelOutlineComponent, ModelOutlinePowerComponent> query)
    {
        query.Follow<ModelOutlineComponent>(this, static model => model.RenderComp?.RefreshOutline());
        query.Follow<ModelOutlinePowerComponent>(this, static model => model.RenderComp?.RefreshOutlinePower());
    }
}
