using VeltEngine;

namespace Orvex.ZUi;

/// <summary>An object of the stage with textures to choose from.</summary>
public sealed class ZUnrealSceneEffectCtrl : ZUnrealSceneGoBase
{
    public Scenode?[] changeNode = [];
    public Texture?[] textures = [];

    public static ZUnrealSceneEffectCtrl? GetZUnrealSceneEffectCtrl(Scenode? go) => go ? go!.GetComponent<ZUnrealSceneEffectCtrl>() : null;

    /// <param name="matName">of the texture in the shader</param>
    public void ChangeMatTex(int goIndex, string matName, int matIndex)
    {
        if ((uint)goIndex >= (uint)changeNode.Length || (uint)matIndex >= (uint)textures.Length
            || textures[matIndex] is not { } texture || changeNode[goIndex]?.GetComponent<Renderer>() is not { } renderer)
            return;
        renderer.Write(values => values.SetTexture(Shader.PropertyId(matName), texture));
    }
}
