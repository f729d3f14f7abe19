using Zproto;

namespace VexorServer.Fights;

// What everybody carries who plays, or looks like it.
public abstract partial class Fighter
{
    protected const int Profession = 1;
    const int Camp = 1;

    /// <summary>Where weapons are carried, and the sword.</summary>
    const int WeaponSlot = 200, Sword = 1201;

    /// <summary>Those that follow each other.</summary>
    protected static readonly int[] Blows = [1101, 1104, 1105];

    protected void Arm()
    {
        Set(EAttrType.AttrCamp, Camp);
        Set(EAttrType.AttrProfessionId, Profession);
        Set(EAttrType.AttrProfessionSkinId, Profession);
        Set(EAttrType.AttrEquipData, new EquipData { EquipInfos = { new EquipNine { Slot = WeaponSlot, EquipID = Sword } } });
    }
}
