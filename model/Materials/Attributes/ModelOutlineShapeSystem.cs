/*
 * Hands a model's outline shape component to its render component through the query's Follow
 * callback; a model without a render component is skipped.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Lines around whole figures.</summary>
[RegisterService]
public sealed class ModelOutlineShapeSystem : ZSystemBase
{
    public ModelOutlineShapeSystem(IPureEntityQuery<ModelOutlineShapeComponent> query) =>
        query.Follow<ModelOutlineShapeComponent>(this, static model => model.RenderComp?.SetOutlineMatData(model.PureComponents.Get<ModelOutlineShapeComponent>()));
}
