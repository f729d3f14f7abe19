/*
 * Finds running effects by number and passes commands on to them. GetEffect is the one lookup that
 * the other methods go through, and its null for an unknown number or a missing dictionary turns
 * their calls into nothing. Callers can therefore keep a number after its effect has ended.
 * Removal differs from release: it takes the number out of the dictionary, at once or after a
 * fade.
 */
using DAraz.Pool.Collections;
using Orvex.ZGame;
using VeltEngine;

namespace Orvex.ZEffect;

// All of these do nothing for a number that is not, or no longer, known.
partial class ZEffectManager
{
    public ZEffect? GetEffect(long uid) => effectDict_?.TryGetValue(uid, out var effect) == true ? effect : null;
    public EffectContext? GetEffectContext(long uid) => GetEffect(uid)?.Context;
    public void LoadEffect(long uid) => GetEffect(uid)?.LoadEffect();

    /// <summary>Its object goes, but it may be loaded again.</summary>
    public void ReleaseEffect(long uid) => GetEffect(uid)?.Release();

    /// <summary>Ends it, or lets it begin to fade.</summary>
    public void RemoveEffect(long uuid)
    {
        if (GetEffect(uuid) is not { } effect)
            return;
        // A fading effect is marked first and then asked whether it is already due. If not, it
        // stays registered, so its number still works while it fades; otherwise it is removed like
        // any other.
        if (effect.NeedDelayDestroy)
        {
            effect.IsDelayDestroying = true;
            if (!effect.NeedDestroyed)
                return;
        }
        effectDict_!.Remove(uuid);
    }

    public void SetEffectParent(long uid, Transform? parent) => GetEffect(uid)?.SetParent(parent);
    public void SetEffectVisible(long uid, bool isVisible) => GetEffect(uid)?.SetEffectVisible(isVisible);
    public void SetEffectRenderLayerMask(long uid, uint layerMask) => GetEffect(uid)?.SetEffectRenderLayerMask(layerMask);
    public void SetEffectSpeed(long uid, float speed) => GetEffect(uid)?.SetEffectSpeed(speed);
    public void SetEffectFreeze(long uid, bool isFreeze) => GetEffect(uid)?.SetEffectFreeze(isFreeze);
    public void SetEffectSpeedScale(long uid, float scale) => GetEffect(uid)?.SetEffectSpeedScale(scale);
    public void SetLineLength(long uid, float length) => GetEffect(uid)?.SetEffectLineLength(length);
    /// <summary>
    /// Shapes the line by a list of points, through another overload of the method that
    /// SetLineLength uses.
    /// </summary>
    public void SetLinePos(long uid, ZList<Vector3>? posList) => GetEffect(uid)?.SetEffectLineLength(posList);
    public void SetLineRadius(long uid, float radius) => GetEffect(uid)?.SetEffectLineRadius(radius);
}
