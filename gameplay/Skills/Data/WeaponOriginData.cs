using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>How a profession holds and shows its weapon in one skin. Nobody changes it: it serves all who hold the same.</summary>
public sealed class WeaponOriginData
{
    const int Left = 1;

    public WeaponOriginData(ProfessionTableBase profession, WeaponSkinTableBase skin)
    {
        (ProfessionId, WeaponSkinId, IsWeaponClose, WeaponHitType) = (profession.Id, skin.Id, profession.IsClose, profession.BasicHitTag);
        (MainModelId, SubModelId) = (skin.WeaponModelId.Length > 0 ? skin.WeaponModelId[0] : 0, skin.WeaponModelId.Length > 1 ? skin.WeaponModelId[1] : 0);
        (ModelCMountWeaponR, ModelCMountWeaponL) = (skin.Model.Length > 0 ? skin.Model[0] : "", skin.Model.Length > 1 ? skin.Model[1] : "");
        (UsedAnimBattleTemplate, UsedAnimBattleFadeTemplate) = (profession.AnimTemplate, profession.AnimFadeTemplate);
        var idle = profession.WeaponIdle;
        if (idle.Length >= 1)
            (WeaponIdleAnimStateR, WeaponBattleIdleAnimStateR) = StatesOf(idle[0]);
        if (idle.Length == 2)
            (WeaponIdleAnimStateL, WeaponBattleIdleAnimStateL) = StatesOf(idle[Left]);
        if (profession.Mount.Length >= 1)
            WeaponMountR = [.. profession.Mount[0]];
        if (profession.Mount.Length >= 2)
            WeaponMountL = [.. profession.Mount[Left]];
        (WeaponMountOffsetR, WeaponMountOffsetL) = (Pair(profession.MountOffset, 0), Pair(profession.MountOffset, 2));
        (WeaponMountRotR, WeaponMountRotL) = (Pair(profession.MountRot, 0), Pair(profession.MountRot, 2));
    }

    public int ProfessionId { get; }
    public int WeaponSkinId { get; }
    public bool IsWeaponClose { get; }
    public int WeaponHitType { get; }
    public int MainModelId { get; }
    public int SubModelId { get; }
    public string ModelCMountWeaponR { get; }
    public string ModelCMountWeaponL { get; }
    public string WeaponIdleAnimStateR { get; } = "";
    public string WeaponBattleIdleAnimStateR { get; } = "";
    public string WeaponIdleAnimStateL { get; } = "";
    public string WeaponBattleIdleAnimStateL { get; } = "";
    public string UsedAnimBattleTemplate { get; }
    public string UsedAnimBattleFadeTemplate { get; }

    /// <summary>Where the weapon hangs: in the hand, and put away.</summary>
    public IReadOnlyList<string> WeaponMountR { get; } = [];
    public IReadOnlyList<string> WeaponMountL { get; } = [];

    /// <summary>Three numbers for each of the two places.</summary>
    public IReadOnlyList<float> WeaponMountOffsetR { get; }
    public IReadOnlyList<float> WeaponMountOffsetL { get; }
    public IReadOnlyList<float> WeaponMountRotR { get; }
    public IReadOnlyList<float> WeaponMountRotL { get; }

    /// <summary>At rest and in a fight.</summary>
    static (string, string) StatesOf(StringArray row) => row.Length == 0 ? ("", "") : (row[0], row.Length == 2 ? row[1] : row[0]);

    static float[] Pair(Vector3Array values, int at) => values.Length < at + 2 ? []
        : [values[at].X, values[at].Y, values[at].Z, values[at + 1].X, values[at + 1].Y, values[at + 1].Z];
}
