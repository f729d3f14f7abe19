/*
 * Turns the equipment, fashion and appearance attributes of the host into local attributes that
 * say what is worn. OnInit sets only equipment and weapon; OnCreate and later changes of the
 * watched attributes run the whole of OnAttrChanged. Both lists are rented, filled, passed to
 * SetAttr and then returned to the pool, so they must not be used after that.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What a character wears, of what the server says that it owns and has put on.</summary>
public sealed class FashionAttrWatcher : ZEntityAttrWatcher
{
    const int Male = 1;

    static readonly uint[] sCheckAttrIndex_ =
        [ZAttrCreator.ToIndex(EAttrType.AttrEquipData), ZAttrCreator.ToIndex(EAttrType.AttrFashionData), ZAttrCreator.ToIndex(EAttrType.AttrAppearanceData)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnInit() => setEquipInfo();

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        setEquipInfo();
        if (Host.GetAttr<FashionData>(EAttrType.AttrFashionData) is { } fashion)
        {
            var worn = ZList<SingleWearData>.Rent();
            foreach (var info in fashion.FashionInfos)
                worn.Add(Dye(Wear(info.FashionId), info.Colors));
            Host.SetAttr(EAttrLocalType.EWearFashion, worn);
            ZList<SingleWearData>.Return(ref worn!);
        }
        if (Host.GetAttr<string>(EAttrType.AttrAppearanceData) is { Length: > 0 } setting)
            Host.SetAttr(EAttrLocalType.EWearSetting, setting);
    }

    void setEquipInfo()
    {
        // Stays 0 when no piece lies in the weapon slot, and is written below in either case, so a
        // weapon that was taken off is cleared.
        var weapon = 0;
        if (Host.GetAttr<EquipData>(EAttrType.AttrEquipData) is { EquipInfos.Count: > 0 } equipment)
        {
            var worn = ZList<SingleWearData>.Rent();
            // The weapon slot gives its EquipID as it is. Another piece counts only with an ID
            // from 1 on and a table row, which names one fashion for Male and another for every
            // other gender value.
            foreach (var piece in equipment.EquipInfos)
                if (piece.Slot == ZGlobalMgr<Global>.Instance.EquipWeaponSlot)
                    weapon = piece.EquipID;
                else if (piece.EquipID >= 1 && EquipTableBase.Rows.TryGetValue(piece.EquipID, out var row))
                    worn.Add(Wear(Host.GetAttr<int>(EAttrType.AttrGender) == Male ? row.FashionMId : row.FashionFId));
            Host.SetAttr(EAttrLocalType.EWearEquip, worn);
            ZList<SingleWearData>.Return(ref worn!);
        }
        Host.SetAttr(EAttrLocalType.EWeaponId, weapon);
        if (weapon != 0 && Host.IsPlayer)
            SkillControlDataMgr.Instance.OnEquipChangeRefreshSkillSlot();
    }

    static SingleWearData Wear(int fashionId)
    {
        var wear = SingleWearData.Rent();
        wear.FashionID = fashionId;
        return wear;
    }

    /// <summary>
    /// Dyes the given object in place and returns the same one. Without chosen colours it stays as
    /// Dyes.Reset left it.
    /// </summary>
    static SingleWearData Dye(SingleWearData wear, FashionColorInfo? chosen)
    {
        if (!Dyes.Reset(wear) || chosen == null)
            return wear;
        // A slot outside the list is ignored: with 4 base colours, slots 0 to 3 are dyed and 4 is
        // dropped.
        foreach (var (slot, color) in chosen.Colors)
            if (slot >= 0 && slot < wear.BaseColor.Count)
                wear.BaseColor[slot] = Dyes.ColorOf(wear.FashionID, color.X, color.Y, color.Z);
        if (chosen.AttachmentColor.TryGetValue(1, out var socks))
            wear.AttachmentColor[1] = Dyes.ColorOf(wear.FashionID, socks.X, socks.Y, socks.Z);
        return wear;
    }
}
