using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>A mark on the map that follows an entity.</summary>
public sealed class MiniMapEntityInfo : IObjPooled
{
    public long Id;
    public bool IsEntity;
    public Vector3 pos;
    public Quaternion rot = Quaternion.Identity;

    public void OnRent() { }

    public void OnRecycle() => (pos, rot) = (Vector3.Zero, Quaternion.Identity);

    public void Recycle() => ZObjectPool<MiniMapEntityInfo>.Shared.Recycle(this);
}
