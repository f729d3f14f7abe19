using DAraz.Pool;

namespace Orvex.ZGame;

/// <summary>What a kind of weapon does when a resource of its bearer's fights changes. So far none has anything to do.</summary>
public abstract class WeaponProcess : IObjPooled
{
    public abstract void BattleResProcess(ZEntity host, int k, int v);

    public void OnRent() { }

    public void OnRecycle() { }

    public abstract void Recycle();
}
