/*
 * Holds one frozen image and fades it through its material. ZGhostObject.Init calls Init, which
 * resets the clock and writes the colours; UpdateGhost then advances the fade, and IsDead turns
 * true once the clock reaches lifeTime. The colours go into the renderer's shared material, so
 * ZGhostObject must have put a material of its own there first.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>An image that a body left behind. It fades and is given back by whoever made it.</summary>
public sealed class ZGhost : VeltBehaviour
{
    static readonly int MainColor = Shader.PropertyId("_MainColor"), InsideColor = Shader.PropertyId("_InsideColor"), OutColor = Shader.PropertyId("_OutColor"),
        FresnelRange = Shader.PropertyId("_FresnelRange"), FadePercent = Shader.PropertyId("_fadePercent");

    public float lifeTime = 1;
    public MeshFilter? meshFilter;
    public MeshRenderer? meshRenderer;

    [NonSerialized] public ZGhostObject? ghostObject;

    float timeCount;
    bool isLinearFade = true;
    KeyframeCurve? fadeCurve;

    Material? Look => meshRenderer!.SharedMaterial;

    public void Init(Mesh mesh, Vector3 position, Quaternion rotation, in GhostAttr attr)
    {
        meshFilter!.SharedMesh = mesh;
        (lifeTime, fadeCurve, isLinearFade, timeCount) = (attr.lifeTime, attr.fadeCurve, attr.isLinearFade, 0);
        (Transform.Position, Transform.Rotation) = (position, rotation);
        if (Look is { } look)
        {
            look.SetColor(MainColor, new(attr.ghostColor.R, attr.ghostColor.G, attr.ghostColor.B, attr.alpha));
            look.SetColor(InsideColor, attr.insideColor);
            look.SetColor(OutColor, attr.outColor);
            look.SetFloat(FresnelRange, attr.fresnelRange);
        }
        Scenode.SetActive(true);
    }

    public bool IsDead() => timeCount >= lifeTime;

    public void UpdateGhost(float deltaTime)
    {
        // ZGhostObject.OnRecycle clears this link, which stops the fade.
        if (ghostObject is null)
            return;
        // Written before the clock moves, so a linear fade starts at 1; with lifeTime 2 and
        // timeCount 0.5 it gives 0.75. The curve is read at seconds, not at a share of the
        // lifetime.
        Look?.SetFloat(FadePercent, isLinearFade ? 1 - timeCount / lifeTime : fadeCurve.At(timeCount));
        timeCount += deltaTime;
    }
}
