using Orvex.ZGame;

namespace Orvex.ZEffect;

/// <summary>Plays effects. They are known by their numbers.</summary>
public interface IEffectManager
{
    /// <summary>Takes the record over, and gives the effect's number, or 0 when it is not played.</summary>
    long AddEffect(EffectContext effectInfo);
    void RemoveEffect(long uuid);
    long GenEffectUuid();
    void SetEffectVisible(long uid, bool isVisible);
    EffectContext? GetEffectContext(long uid);
}
