/*
 * Lays out the effects of a ray bullet whenever its BulletRayComponent changes. The beam is
 * stretched to the ray's length, the end and hit effects move to its far point, and each is turned
 * by its rotation type. Whether the ray hits decides which of them are visible. An effect whose
 * context is not found is skipped.
 */
using Orvex.ZEffect;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using VeltEngine;

namespace Orvex.ZGame;

/// <summary>Effects of a bullet that is a ray: the beam is as long as the ray, and its ends look where they should.</summary>
[RegisterService]
public sealed class BulletRaySystem : ZSystemBase
{
    public BulletRaySystem(IPureEntityQuery<BulletRayComponent> rays) =>
        rays.Subscribe<PureComponentChangedEvent<BulletRayComponent>>(static change => updateBulletRay(change.Aspect.Entity as ZEntity)).DisposeWith(this);

    static void updateBulletRay(ZEntity? entity)
    {
        if (entity == null)
            return;
        var ray = entity.PureComponents.Get<BulletRayComponent>();
        // A ray of length 12 ends at (0, 0, 12), without the bullet's own position or rotation
        // mixed in.
        var (effects, rotation, end) = (ZEffectManager.Instance, entity.GetAttrGoRotation(), new Vector3(0, 0, ray.Length));
        if (effects.GetEffectContext(entity.GetAttr<long>(EAttrLocalType.EBulletEffectId)) is { } beam)
            beam.Scale = new(beam.Scale.X, beam.Scale.Y, ray.Length);
        if (effects.GetEffectContext(ray.EndEffectId) is { } atEnd)
            atEnd.Position = end;
        setRayEffectRotation(ray.StartEffectId, (EBulletFXRotateType)ray.StartEffectRotType, rotation);
        setRayEffectRotation(ray.EndEffectId, (EBulletFXRotateType)ray.EndEffectRotType, rotation);
        // The end effect is hidden only when both flags are set; a hit without HideEndWhenHit
        // shows end and hit effects together.
        effects.SetEffectVisible(ray.EndEffectId, !(ray.IsHit && ray.HideEndWhenHit));
        effects.SetEffectVisible(ray.HitEffectId, ray.IsHit);
        if (!ray.IsHit || effects.GetEffectContext(ray.HitEffectId) is not { } hit)
            return;
        hit.Position = end;
        // The inverse takes the bullet's rotation out of HitRotation, leaving it relative to the
        // bullet. Other types keep the rotation that the hit effect has.
        if ((EBulletFXRotateType)ray.HitEffectRotType == EBulletFXRotateType.HitNormal)
            hit.Rotation = Quaternion.Inverse(rotation) * ray.HitRotation * Quaternion.Euler(90, 0, 0);
    }

    static void setRayEffectRotation(long uid, EBulletFXRotateType fxRotateType, Quaternion forward)
    {
        if (ZEffectManager.Instance.GetEffectContext(uid) is not { } effect)
            return;
        // For Up, a pitch of 30 gives -120; a pitch of -30 is wrapped to 330 and gives -420, the
        // same turn as -60. Types not listed keep their rotation.
        effect.Rotation = fxRotateType switch
        {
            EBulletFXRotateType.Up => Quaternion.Euler(-90 - Mathf.Repeat(forward.EulerAngles.X, 360), 0, 0),
            EBulletFXRotateType.LineForward => Quaternion.Identity,
            EBulletFXRotateType.LineBackword => Quaternion.Euler(0, 180, 0),
            _ => effect.Rotation,
        };
    }
}
