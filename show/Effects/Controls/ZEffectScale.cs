/*
 * Turns a wanted scale into ratios to the scale the effect was made for and applies them. SetScale
 * first sets the transform, then the texture repeats of the renderers, then lifetime and shape of
 * the particle systems. Results start from stored original values, so repeated calls do not build
 * up.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

/// <summary>Lets an effect grow along single axes: pictures repeat instead of stretching, and particles live longer.</summary>
public sealed class ZEffectScale : VeltBehaviour
{
    static readonly int textureScale = Shader.PropertyId("_ETextureScale");

    [SerializeField] bool canScaleX_ = true, canScaleY_ = true, canScaleZ_ = true;
    /// <summary>The scale for which it was made.</summary>
    [SerializeField] float scaleBaseX_ = 1, scaleBaseY_ = 1, scaleBaseZ_ = 1;
    [SerializeField] ScaleInfo scaleSetting_ = new();
    [SerializeField] bool lockScale_ = false;

    public void SetScale(Vector3 scale)
    {
        var ratio = getScaleRatio(scale);
        // Must come before the particles, whose shapes read the world scale, which can depend on
        // this one.
        Transform.LocalScale = ratio;
        foreach (var target in scaleSetting_.scaleRenderers ?? [])
            SetTexture(target, ratio);
        foreach (var target in scaleSetting_.scaleParticles ?? [])
            SetPartic(target, ratio);
    }

    Vector3 getScaleRatio(Vector3 scale)
    {
        // Each allowed axis overwrites this in the order X, Y, Z, so a locked scale takes the last
        // allowed one. With bases of 1, a scale of (2, 3, 4) and Z not allowed, the result is (3,
        // 3, 3); with no axis allowed it stays 1.
        var last = 1f;
        var ratio = new Vector3(Ratio(canScaleX_, scale.X, scaleBaseX_), Ratio(canScaleY_, scale.Y, scaleBaseY_), Ratio(canScaleZ_, scale.Z, scaleBaseZ_));
        return lockScale_ ? Vector3.One * last : ratio;

        // A value of 3 on a base of 1.5 gives 2. A base of about 0 cannot divide, so the value
        // itself is taken.
        float Ratio(bool canScale, float value, float origin) => !canScale ? 1 : last = Mathf.Approximately(origin, 0) ? value : value / origin;
    }

    static void SetTexture(ScaleRenderer? target, Vector3 ratio)
    {
        if (target is not { target: { } renderer } || !renderer || target.axial == ModelAxial.None)
            return;
        var block = ZMaterialPropertyBlock.Rent();
        renderer.GetPropertyBlock(block.Mpb);
        // With an original scale of (1, 1), a ratio of (2, 3, 1) and only X chosen, the vector is
        // (2, 1, 1, 1).
        block.Mpb.SetVector(textureScale, new Vector4(
            Along(target.axial, ModelAxial.X, ratio.X) * target.originScale.X, Along(target.axial, ModelAxial.Y, ratio.Y) * target.originScale.Y, 1, 1));
        renderer.SetPropertyBlock(block.Mpb);
        ZMaterialPropertyBlock.Return(ref block!);
    }

    static void SetPartic(ScaleParticle? target, Vector3 ratio)
    {
        if (target is not { target: { } system } || !system || target.axial == ModelAxial.None)
            return;
        // A ratio of 3 turns a lifetime of 1 to 2 into 3 to 6; an unknown axis leaves it
        // unchanged.
        var longer = target.lifetimeAxial switch { SingleAxial.X => ratio.X, SingleAxial.Y => ratio.Y, SingleAxial.Z => ratio.Z, _ => 1 };
        system.StartLifetime = new MinMax(longer * target.startLifetime.X, longer * target.startLifetime.Y);
        var world = system.Transform.LossyScale;
        system.Shape.Scale = Vector3.Scale(target.originScale,
            new Vector3(Along(target.axial, ModelAxial.X, world.X), Along(target.axial, ModelAxial.Y, world.Y), Along(target.axial, ModelAxial.Z, world.Z)));
    }

    /// <summary>
    /// ModelAxial holds flags, so several axes may be chosen; one not chosen counts as 1.
    /// </summary>
    static float Along(ModelAxial chosen, ModelAxial axis, float ratio) => (chosen & axis) != 0 ? ratio : 1;
}
