/*
 * Plays the host's own hit effect once at each place in beHitPosList_, so FindPlaces must have
 * filled the list for the same damage before. Without an effect name or a model nothing is played.
 */
using Orvex.ZEffect;

namespace Orvex.ZGame;

partial class HurtComp
{
    /// <summary>What some bodies show wherever something strikes them.</summary>
    void playBeHitSelfEffect()
    {
        if (Host.GetAttr<string?>(EAttrModelType.EModelBeHitSelfEffect) is not { Length: > 0 } effect || Host.Model is not { } model)
            return;
        var (center, scale) = (Host.GetAttrGoPosition() + Vector3.Up * (model.GetAttrLogicHeight() * 0.5f), Vector3.One * model.GetAttrGoScaleFinal());
        foreach (var place in beHitPosList_)
        {
            var context = EffectContext.Rent(effect, EEffectType.Normal, EShowInfoType.EAttack);
            (context.Position, context.Rotation, context.Scale, context.DestroyTime) = (place, Quaternion.Euler(place - center), scale, -1);
            ZEffectManager.Instance.AddEffect(Host, context);
        }
    }
}
