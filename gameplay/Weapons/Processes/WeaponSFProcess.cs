/*
 * Its resource hook does nothing; Recycle names this class, whose pool it was rented from.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

public sealed class WeaponSFProcess : WeaponProcess
{
    public override void BattleResProcess(ZEntity host, int k, int v) { }

    public override void Recycle() => ZObjectPool<WeaponSFProcess>.Shared.Recycle(this);
}
