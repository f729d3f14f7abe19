/*
 * Follows the texture component of models and passes its address and render type to the renderers;
 * a model without RenderComp is skipped.
 */
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>Gives models another surface for a while.</summary>
[RegisterService]
public sealed class ModelChangeTextureSystem : ZSystemBase
{
    public ModelChangeTextureSystem(IPureEntityQuery<ModelChangeTextureComponent> query) =>
        query.Follow<ModelChangeTextureComponent>(this, static model =>
        {
            var texture = model.PureComponents.Get<ModelChangeTextureComponent>();
            model.RenderComp?.ChangeTexture(texture.TextureAddr, texture.RenderType);
        });
}
