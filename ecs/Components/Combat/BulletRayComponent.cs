/*
 * Holds the state of a bullet's ray: its length, whether it hit, and an effect id and rotation
 * type each for start, end and hit.
 */
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct BulletRayComponent
{
    public bool IsHit;
    public bool HideEndWhenHit;
    public float Length;
    public int StartEffectRotType;
    public int EndEffectRotType;
    public int HitEffectRotType;
    public long StartEffectId;
    public long EndEffectId;
    public long HitEffectId;
    public Quaternion HitRotation;
}
