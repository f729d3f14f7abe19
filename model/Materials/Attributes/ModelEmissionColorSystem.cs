/*
 * Follows the emission component and writes the model's emission colour to its materials under the
 * full mask.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Bodies that glow.</summary>
[RegisterService]
public sealed class ModelEmissionColorSystem : ZSystemBase
{
    /// <summary>
    /// The colour comes from GetModelEmissionColor, not from the component directly.
    /// </summary>
    public ModelEmissionColorSystem(IPureEntityQuery<ModelAttrEmissionColorComponent> query) => query.Follow<ModelAttrEmissionColorComponent>(this,
        static model => model.RenderComp?.SetMaterialValue(model.GetModelEmissionColor(), ZShaderParam.EmissionColor, (uint)EModelRenderMask.All));
}
