/*
 * Has the render component refresh its stone look through the query's Follow callback, if the
 * model has one.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Bodies that turn to stone.</summary>
[RegisterService]
public sealed class ModelStoneColorSystem : ZSystemBase
{
    public ModelStoneColorSystem(IPureEntityQuery<ModelAttrStoneComponent> query) => query.Follow<ModelAttrStoneComponent>(this, static model => model.RenderComp?.RefreshStone());
}
