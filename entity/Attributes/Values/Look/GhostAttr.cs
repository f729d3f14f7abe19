/*
 * Bundles the rendering settings, life time and fade of these images into one value. Equality
 * covers each field, with a tolerance for the plain floats, and the hash is built from three
 * fields that are compared exactly.
 */
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>How images look that a body leaves behind, and how long they last.</summary>
public struct GhostAttr(
    int blendMode, int renderQueue, Color ghostColor, float alpha, float fresnelRange, Color insideColor, Color outColor, float lifeTime, KeyframeCurve? fadeCurve, bool isLinearFade) : IEquatable<GhostAttr>
{
    /// <summary>A life time of 0 stands for no images.</summary>
    public static readonly GhostAttr ResetValue = new(2, 3, new(0.2f, 0.8274f, 0.96f), 1, 0, Color.White, new(0.5f, 0.5f, 0.5f), 0, new(), false);

    public int blendMode = blendMode, renderQueue = renderQueue;
    public Color ghostColor = ghostColor;
    public float alpha = alpha, fresnelRange = fresnelRange;
    public Color insideColor = insideColor, outColor = outColor;
    public float lifeTime = lifeTime;
    public KeyframeCurve? fadeCurve = fadeCurve;
    public bool isLinearFade = isLinearFade;

    /// <summary>
    /// The curves go through object.Equals, which accepts null on either side.
    /// </summary>
    public readonly bool Equals(GhostAttr other) =>
        blendMode == other.blendMode && renderQueue == other.renderQueue && ghostColor == other.ghostColor && insideColor == other.insideColor && outColor == other.outColor
        && Mathf.Approximately(alpha, other.alpha) && Mathf.Approximately(fresnelRange, other.fresnelRange) && Mathf.Approximately(lifeTime, other.lifeTime)
        && Equals(fadeCurve, other.fadeCurve) && isLinearFade == other.isLinearFade;

    public override readonly bool Equals(object? obj) => obj is GhostAttr other && Equals(other);

    /// <summary>
    /// Floats must stay out: two alphas that pass as approximately equal could hash differently,
    /// and equal values need equal hashes.
    /// </summary>
    public override readonly int GetHashCode() => HashCode.Combine(blendMode, renderQueue, isLinearFade);
}
