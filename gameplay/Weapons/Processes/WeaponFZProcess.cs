/*
 * A pooled process that ignores resource changes and returns itself to its own class's pool.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

public sealed class WeaponFZProcess : WeaponProcess
{
    public override void BattleResProcess(ZEntity host, int k, int v) { }

    public override void Recycle() => ZObjectPool<WeaponFZProcess>.Shared.Recycle(this);
}
