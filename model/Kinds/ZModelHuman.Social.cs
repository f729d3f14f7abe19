/*
 * Dresses a character from a Lua table that describes another player, turning its sections into
 * attributes of this entity. SetAttrByLuaSocialData runs one Take method for each subject, and
 * each of them leaves its attributes alone when its section is missing. Weapon and equipment both
 * read the worn items through Worn, which splits the work by slot. ForEach walks the nested tables
 * in key order and disposes each one after its callback, so callbacks copy out plain values.
 */
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using VeltEngine.Lua;
using Zproto;

namespace Orvex.ZGame;

// Looks like another player's character, by what scripts know of it. What they leave out stays as the body has it.
partial class ZModelHuman
{
    /// <summary>
    /// Keys of the path that Worn follows: equipData, then equipInfos, then the entries with slot
    /// and equipID. Lua keys are case-sensitive, so the spelling must match the scripts.
    /// </summary>
    const string Equipment = "equipData", EquipmentList = "equipInfos";
    const int WearSetting = 201;

    public override void SetAttrByLuaSocialData(LuaTable appearanceData)
    {
        TakeFace(appearanceData);
        TakeWeapon(appearanceData);
        TakeEquipment(appearanceData);
        TakeFashion(appearanceData);
        TakeSettings(appearanceData);
    }

    /// <summary>As the server tells the looks of characters that are here.</summary>
    void TakeFace(LuaTable data)
    {
        // The tables fetched here are disposed on leaving the scope; what is kept from them is
        // copied as numbers.
        using var look = data.Get<LuaTable>("faceData");
        if (look == null)
            return;
        // Rented and handed to the attribute at the end. It is not given back to the pool here,
        // unlike the lists of worn items below.
        var face = FaceData.Rent();
        (face.FaceInfo, face.ColorInfo) = (MapField<int, int>.Rent(), MapField<int, IntVec3>.Rent());
        using (var parts = look.Get<LuaTable>("faceInfo"))
            foreach (var part in parts?.Keys<int>() ?? [])
                face.FaceInfo.Add(part, parts!.Get<int>(part));
        ForEach(look, "colorInfo", (part, color) =>
        {
            var hsv = new IntVec3();
            (hsv.X, hsv.Y, hsv.Z) = (color.Get<int>("x"), color.Get<int>("y"), color.Get<int>("z"));
            face.ColorInfo.Add(part, hsv);
        });
        EntityAttrs.SetAttr(ZAttrCreator.ToIndex(EAttrType.AttrFaceData), face);
    }

    void TakeWeapon(LuaTable data)
    {
        using var job = data.Get<LuaTable>("professionData");
        // The checks run from left to right and stop at the first failure, before anything is
        // reset, so an incomplete description leaves the present weapon as it is.
        if (job == null || Worn(data) is not { } worn || !ProfessionTableBase.Rows.TryGetValue(job.Get<int>("professionId"), out var profession))
            return;
        var skin = job.Get<int>("WeaponSkin");
        this.ReSetAttrModelWeaponId();
        foreach (var (slot, equipment) in worn)
        {
            if (slot != ZGlobalMgr<Global>.Instance.EquipWeaponSlot)
                continue;
            // An empty weapon slot ends the search but not the method: the weapon id stays reset
            // and the idle state of the profession is still set.
            if (equipment == 0)
                break;
            this.SetAttrModelWeaponId(equipment);
            // The skin chosen by the player wins; 0 means none was chosen. With WeaponSkin 0 and a
            // row whose WeaponSkinId is 12, skin 12 is shown; with WeaponSkin 7 it stays 7.
            if (skin == 0 && EquipWeaponTableBase.Rows.TryGetValue(equipment, out var weapon))
                skin = weapon.WeaponSkinId;
            // Leaves the method, not just the loop, so with an unknown skin the weapon id is set
            // but the idle state below is not.
            if (!WeaponSkinTableBase.Rows.TryGetValue(skin, out _))
                return;
            SetAttr(EAttrModelType.EModelDisplayWeaponSkinId, skin);
        }
        SetAttr(EAttrModelType.EModelAnimWeaponState, ZModelManager.WeaponIdleOf(profession));
    }

    void TakeEquipment(LuaTable data)
    {
        // null means the equipment is unknown and changes nothing. An empty list goes on and sets
        // an empty outfit.
        if (Worn(data) is not { } equipped)
            return;
        using var basics = data.Get<LuaTable>("basicData");
        // Without basicData the comparison is with null and gives false, so FashionFId is used.
        var isMan = basics?.Get<int>("gender") == (int)EModelGender.EM;
        var worn = ZList<SingleWearData>.Rent();
        // The weapon slot is left to TakeWeapon; empty slots and ids without a table row are
        // passed over.
        foreach (var (slot, equipment) in equipped)
            if (equipment != 0 && slot != ZGlobalMgr<Global>.Instance.EquipWeaponSlot && EquipTableBase.Rows.TryGetValue(equipment, out var row))
            {
                var item = SingleWearData.Rent();
                item.FashionID = isMan ? row.FashionMId : row.FashionFId;
                worn.Add(item);
            }
        SetAttr(EAttrLocalType.EWearEquip, worn);
        // The list belongs to the pool again from here on and must not be used any more.
        ZList.Return(ref worn!);
    }

    void TakeFashion(LuaTable data)
    {
        using var fashion = data.Get<LuaTable>("fashionData");
        if (fashion == null)
            return;
        var worn = ZList<SingleWearData>.Rent();
        ForEach(fashion, "fashionInfos", (_, info) =>
        {
            var item = SingleWearData.Rent();
            item.FashionID = info.Get<int>("fashionId");
            using var colors = info.Get<LuaTable>("colors");
            // Reset stands first so that it runs even when there are no colours. If it returns
            // false the item is still worn, only without dyes. FashionID has to be filled in
            // before, as Dye reads it.
            if (Dyes.Reset(item) && colors != null)
                TakeDyes(item, colors);
            worn.Add(item);
        });
        SetAttr(EAttrLocalType.EWearFashion, worn);
        ZList.Return(ref worn!);
    }

    static void TakeDyes(SingleWearData item, LuaTable colors)
    {
        ForEach(colors, "colors", (slot, color) =>
        {
            // An x of -1 leaves the base colour as it was. With a Count of 4, slots 0 to 3 are
            // taken and slot 4 is ignored.
            if (slot >= 0 && slot < item.BaseColor.Count && color.Get<int>("x") != -1)
                item.BaseColor[slot] = Dye(color);
        });
        ForEach(colors, "attachmentColor", (slot, color) =>
        {
            if (slot == 1)
                item.AttachmentColor[1] = Dye(color);
        });

        Vector3 Dye(LuaTable color) => Dyes.ColorOf(item.FashionID, color.Get<int>("x"), color.Get<int>("y"), color.Get<int>("z"));
    }

    void TakeSettings(LuaTable data)
    {
        using var settings = data.Get<LuaTable>("settingData");
        using var map = settings?.Get<LuaTable>("settingMap");
        // A missing or empty string leaves the present setting alone instead of clearing it.
        if (map?.Get<string>(WearSetting) is { Length: > 0 } wear)
            SetAttr(EAttrLocalType.EWearSetting, wear);
    }

    /// <returns>null when nothing is known of it</returns>
    static List<(int Slot, int Equipment)>? Worn(LuaTable data)
    {
        // Returns plain pairs of numbers, so the list stays valid after the Lua tables are
        // disposed. An equipData without equipInfos gives an empty list, not null.
        using var equipment = data.Get<LuaTable>(Equipment);
        if (equipment == null)
            return null;
        var worn = new List<(int, int)>();
        ForEach(equipment, EquipmentList, (_, info) => worn.Add((info.Get<int>("slot"), info.Get<int>("equipID"))));
        return worn;
    }

    static void ForEach(LuaTable data, string list, Action<int, LuaTable> take)
    {
        using var tables = data.Get<LuaTable>(list);
        // Lua promises no order for the keys of a table, so they are sorted: 3, 1, 2 are visited
        // as 1, 2, 3. A missing list gives no keys, which is why tables cannot be null inside the
        // loop.
        foreach (var key in (tables?.Keys<int>() ?? []).Order())
        {
            // Disposed as soon as take returns; a callback must not hold on to it.
            using var table = tables!.Get<LuaTable>(key);
            if (table != null)
                take(key, table);
        }
    }
}
