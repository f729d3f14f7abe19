/*
 * Maps a weapon type to a process rented from the pool of its own class. Whoever rents one hands
 * it back through its Recycle; an unknown type is logged and gives null.
 */
using DAraz;
using DAraz.Pool;

namespace Orvex.ZGame;

public static class WeaponBattleResProcess
{
    /// <summary>A rented one, or null for an unknown weapon.</summary>
    public static WeaponProcess? GetWeaponProcess(WeaponType type)
    {
        switch (type)
        {
            case WeaponType.TDL:
                return ZObjectPool<WeaponTDLProcess>.Shared.Rent();
            case WeaponType.FZ:
                return ZObjectPool<WeaponFZProcess>.Shared.Rent();
            case WeaponType.SF:
                return ZObjectPool<WeaponSFProcess>.Shared.Rent();
            default:
                ZDebug.LogError("[GetWeaponProcess] not find WeaponType {0}", type);
                return null;
        }
    }
}
