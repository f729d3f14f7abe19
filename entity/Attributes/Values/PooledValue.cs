using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>
/// A record that an attribute or a component of a model takes over. It equals only itself, so that each new one counts as a change.
/// </summary>
public abstract class PooledValue<T> : IObjPooled, ICloneable<T> where T : PooledValue<T>, new()
{
    public static void Return(ref T? data) => ZObjectPool<T>.Shared.Return(ref data);

    protected static T Take() => ZObjectPool<T>.Shared.Rent();

    public T Clone()
    {
        var clone = Take();
        CopyTo(clone);
        return clone;
    }

    public void OnRent() { }

    public abstract void OnRecycle();

    public void Recycle() => ZObjectPool<T>.Shared.Recycle((T)this);

    protected abstract void CopyTo(T clone);
}
