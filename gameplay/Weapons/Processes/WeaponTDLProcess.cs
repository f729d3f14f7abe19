/*
 * Does nothing on a resource change, and goes back to the pool of its own class.
 */
using DAraz.Pool;

namespace Orvex.ZGame;

public sealed class WeaponTDLProcess : WeaponProcess
{
    public override void BattleResProcess(ZEntity host, int k, int v) { }

    public override void Recycle() => ZObjectPool<WeaponTDLProcess>.Shared.Recycle(this);
}
