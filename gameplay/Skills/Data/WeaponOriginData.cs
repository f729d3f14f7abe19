/*
 * Flattens one profession row and one weapon skin row into a single record of models, animation
 * states, mounts and offsets. The constructor does the reading, and a table array that is too
 * short leaves 0, "" or an empty list instead of throwing. The first entry of an array feeds the R
 * members and the next one the L members. Changes go through Copy, because a bare with expression
 * would carry the old Uid along.
 */
using Halvor;
using Halvor.Table;

namespace Orvex.ZGame;

/// <summary>How a profession holds and shows its weapon in one skin. One serves all who hold the same; who wants it otherwise takes a copy.</summary>
public sealed record WeaponOriginData
{
    const int Left = 1;

    static int incUid_;

    public WeaponOriginData(ProfessionTableBase profession, WeaponSkinTableBase skin)
    {
        (ProfessionId, WeaponSkinId, IsWeaponClose, WeaponHitType) = (profession.Id, skin.Id, profession.IsClose, profession.BasicHitTag);
        (MainModelId, SubModelId) = (skin.WeaponModelId.Length > 0 ? skin.WeaponModelId[0] : 0, skin.WeaponModelId.Length > 1 ? skin.WeaponModelId[1] : 0);
        (ModelCMountWeaponR, ModelCMountWeaponL) = (skin.Model.Length > 0 ? skin.Model[0] : "", skin.Model.Length > 1 ? skin.Model[1] : "");
        (UsedAnimBattleTemplate, UsedAnimBattleFadeTemplate) = (profession.AnimTemplate, profession.AnimFadeTemplate);
        var idle = profession.WeaponIdle;
        // With a single row only the right hand is set, and the left states stay "".
        if (idle.Length >= 1)
            (WeaponIdleAnimStateR, WeaponBattleIdleAnimStateR) = StatesOf(idle[0]);
        if (idle.Length == 2)
            (WeaponIdleAnimStateL, WeaponBattleIdleAnimStateL) = StatesOf(idle[Left]);
        // The spread makes a new list, so the record does not hold on to the table's own row.
        if (profession.Mount.Length >= 1)
            WeaponMountR = [.. profession.Mount[0]];
        if (profession.Mount.Length >= 2)
            WeaponMountL = [.. profession.Mount[Left]];
        (WeaponMountOffsetR, WeaponMountOffsetL) = (Pair(profession.MountOffset, 0), Pair(profession.MountOffset, 2));
        (WeaponMountRotR, WeaponMountRotL) = (Pair(profession.MountRot, 0), Pair(profession.MountRot, 2));
    }

    /// <summary>Tells copies apart.</summary>
    public int Uid { get; private init; } = genUid();

    /// <summary>
    /// These two have no init, so a copy cannot move to another profession or skin.
    /// </summary>
    public int ProfessionId { get; }
    public int WeaponSkinId { get; }
    public bool IsWeaponClose { get; init; }
    public int WeaponHitType { get; init; }
    public int MainModelId { get; init; }
    public int SubModelId { get; init; }
    public string ModelCMountWeaponR { get; init; }
    public string ModelCMountWeaponL { get; init; }
    public string WeaponIdleAnimStateR { get; init; } = "";
    public string WeaponBattleIdleAnimStateR { get; init; } = "";
    public string WeaponIdleAnimStateL { get; init; } = "";
    public string WeaponBattleIdleAnimStateL { get; init; } = "";
    public string UsedAnimBattleTemplate { get; init; }
    public string UsedAnimBattleFadeTemplate { get; init; }

    /// <summary>Where the weapon hangs: put away, and in the hand.</summary>
    public IReadOnlyList<string> WeaponMountR { get; init; } = [];
    public IReadOnlyList<string> WeaponMountL { get; init; } = [];

    /// <summary>Three numbers for each of the two places.</summary>
    public IReadOnlyList<float> WeaponMountOffsetR { get; init; }
    public IReadOnlyList<float> WeaponMountOffsetL { get; init; }
    public IReadOnlyList<float> WeaponMountRotR { get; init; }
    public IReadOnlyList<float> WeaponMountRotL { get; init; }

    /// <summary>
    /// The copy is shallow: both records share the mount, offset and rotation lists. Give the copy
    /// a new list rather than altering one in place.
    /// </summary>
    public WeaponOriginData Copy() => this with { Uid = genUid() };

    /// <summary>
    /// Counts from 1 and goes back to 1 after int.MaxValue, so 0 is never handed out.
    /// </summary>
    static int genUid() => incUid_ = incUid_ == int.MaxValue ? 1 : incUid_ + 1;

    /// <summary>At rest and in a fight.</summary>
    static (string, string) StatesOf(StringArray row) => row.Length == 0 ? ("", "") : (row[0], row.Length == 2 ? row[1] : row[0]);

    /// <summary>
    /// Lays two neighbouring vectors out as six floats. The right hand uses vectors 0 and 1, the
    /// left 2 and 3, so an array of three vectors fills the right and leaves the left empty.
    /// </summary>
    static float[] Pair(Vector3Array values, int at) => values.Length < at + 2 ? []
        : [values[at].X, values[at].Y, values[at].Z, values[at + 1].X, values[at + 1].Y, values[at + 1].Z];
}
