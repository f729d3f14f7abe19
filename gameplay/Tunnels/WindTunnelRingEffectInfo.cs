/*
 * Keeps the place of one ring and the id of the effect that draws it. WindTunnel rents it, places
 * it once, then shows and hides it as the flyer passes.
 */
using DAraz.Pool;
using Orvex.ZEffect;

namespace Orvex.ZGame;

/// <summary>A ring of wind in a tunnel, and its effect while that is shown.</summary>
public sealed class WindTunnelRingEffectInfo : IObjPooled
{
    /// <summary>
    /// The ring lies on the stretch from this point to the next, at the share PointT of its length.
    /// </summary>
    public int PointIndex { get; private set; }

    public float PointT { get; private set; }

    public Vector3 Position { get; private set; }

    /// <summary>Turns the vertical along the way.</summary>
    public Quaternion Rotation { get; private set; }

    /// <summary>0 while it is not shown.</summary>
    public long EffectUuid { get; private set; }

    public void Place(int index, float t, Vector3 position, Quaternion rotation) => (PointIndex, PointT, Position, Rotation) = (index, t, position, rotation);

    public void Show(string address)
    {
        // A second effect would overwrite the id of the first, which could then no longer be
        // removed.
        if (EffectUuid != 0)
            return;
        // The longest possible lifetime leaves the end of the effect to Hide.
        var effect = EffectContext.Rent(address, EEffectType.Normal, EShowInfoType.EAttack);
        (effect.Position, effect.Rotation, effect.DestroyTime) = (Position, Rotation, float.MaxValue);
        EffectUuid = ZEffectManager.Instance.AddEffect(effect);
    }

    public void Hide()
    {
        if (EffectUuid != 0)
            ZEffectManager.Instance.RemoveEffect(EffectUuid);
        EffectUuid = 0;
    }

    public void OnRent() => Rotation = Quaternion.Identity;

    public void OnRecycle()
    {
        // Place does not touch EffectUuid. Left set, it would make Show do nothing in the next
        // use.
        Hide();
        Place(0, 0, default, Quaternion.Identity);
    }

    public void Recycle() => ZObjectPool<WindTunnelRingEffectInfo>.Shared.Recycle(this);
}
