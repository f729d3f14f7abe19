/*
 * Builds a WeaponOriginData when a profession and skin are first asked for, and hands out that
 * same record until logout or UnInit empties the cache.
 */
using System.Diagnostics.CodeAnalysis;
using Halvor;

namespace Orvex.ZGame;

partial class ZBattleDataMgr
{
    readonly Dictionary<(int ProfessionId, int SkinId), WeaponOriginData> weaponDataCache_ = [];

    /// <summary>How a profession holds a weapon. Who wants to change it takes a copy.</summary>
    public bool TryGetCacheWeaponData(int professionId, int skinId, [NotNullWhen(true)] out WeaponOriginData? data)
    {
        if (weaponDataCache_.TryGetValue((professionId, skinId), out data))
            return true;
        // A failed lookup is not cached, so the tables are asked again next time; data is then
        // null.
        if (!WeaponSkinTableBase.Rows.TryGetValue(skinId, out var skin, false) || !ProfessionTableBase.Rows.TryGetValue(professionId, out var profession, false))
            return false;
        weaponDataCache_[(professionId, skinId)] = data = new(profession, skin);
        return true;
    }
}
