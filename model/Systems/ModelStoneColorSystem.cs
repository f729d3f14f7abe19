/*
 * Writes the stone and MatCap values of a model to its materials whenever its stone attributes
 * change.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Bodies that turn to stone.</summary>
[RegisterService]
public sealed class ModelStoneColorSystem : ZSystemBase
{
    public ModelStoneColorSystem(IPureEntityQuery<ModelAttrStoneComponent> query) => query.Follow<ModelAttrStoneComponent>(this, static model =>
    {
        // Without a RenderComp there are no materials to write to, and the change is skipped, not
        // kept for later.
        if (model.RenderComp is not { } body)
            return;
        const uint all = (uint)EModelRenderMask.All;
        body.SetMaterialValue(model.GetModelStoneColor(), ZShaderParam.StoneColor, all);
        body.SetMaterialValue(model.GetModelStoneRange(), ZShaderParam.StoneRange, all);
        body.SetMaterialValue(model.GetModelMatCapColor(), ZShaderParam._MatCapColor, all);
        body.SetMaterialValue(model.GetModelMatCapIntensity(), ZShaderParam.MatCapItensity, all);
    });
}
