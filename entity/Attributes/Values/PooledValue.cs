using DAraz.Interface;
using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>
/// A record that an attribute or a component of a model takes over. It equals only itself, so that each new one counts as a change.
/// </summary>
public abstract class PooledValue<T> : IObjPooled, ICloneable<T> where T : PooledValue<T>, new()
{
    static readonly ZObjectPool<T> pool_ = new(static () => new T(), 0, 0);

    public static void Return(ref T? data) => pool_.Return(ref data);

    protected static T Take() => pool_.Rent();

    public T Clone()
    {
        var clone = Take();
        CopyTo(clone);
        return clone;
    }

    public void OnRent() { }

    public abstract void OnRecycle();

    public void Recycle() => pool_.Recycle((T)this);

    protected abstract void CopyTo(T clone);
}
