/*
 * Works out where each weapon hangs, with its offset, turn, scale and idle animation, and places
 * it there. ApplyWeapon does this for newly loaded pieces, and ChangeWeaponMount repeats it for
 * weapons already worn. Both ask TryGetWeaponPlace, which picks the profession's row or the
 * model's row, and both then let weaponAdapter size the skin's parts. The lookup reads the model's
 * attributes anew on each call, so those must be set before either method runs.
 */
using System.Globalization;
using DAraz;
using DAraz.Pool.Collections;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Zproto;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

// Weapons hang in the hands or where they are carried: those of characters as their profession says, others as their model does.
partial class MountCompBase
{
    /// <summary>
    /// Floats in one vector. In a skin's scale entry the part's name comes first, so a usable entry
    /// has more than this many strings.
    /// </summary>
    const int Numbers = 3;

    /// <summary>After they were drawn or put away, or their places changed.</summary>
    public void ChangeWeaponMount()
    {
        foreach (var hand in (ReadOnlySpan<EAttrModelType>)[EModelCMountWeaponR, EModelCMountWeaponL])
            if (Model.GetAttr<string>(hand) is { Length: > 0 } && PieceOf(hand) is { Body: { } weapon } piece)
            {
                // Without a place the weapon stays where it hangs, yet idle may still be set,
                // since TryGetModelPlace finds it before it checks the place.
                if (TryGetWeaponPlace(hand, out var point, out var place, out var idle))
                {
                    piece.Move(point, place);
                    weaponAdapter(weapon);
                }
                playWeaponAnim(idle);
            }
    }

    /// <summary>Hides a weapon, or shows it again.</summary>
    public void SetGoInvisible(EAttrModelType mountPart, bool visible)
    {
        if (!IsWeapon(mountPart) || Find(mountPart) is not { } weapon || Model.ModelGoComp is not { } body)
            return;
        // A shown weapon takes the layer the body has now, so it stays hidden along with a body
        // that is itself on a hidden layer.
        weapon.SetLayer(visible ? body.Layer : ZLayerUtils.LAYER_INVISIBLE, false);
        var effects = Model.GetZModelComp<WeaponEffectComp>();
        if (visible)
            effects?.SetCurrentEffectVisible();
        else
            effects?.SetEffectVisible(false);
    }

    static bool IsWeapon(EAttrModelType type) => type is EModelCMountWeaponR or EModelCMountWeaponL;

    bool ApplyWeapon(EAttrModelType hand, ModelPiece piece)
    {
        // With no place the piece gets a null point: a new weapon still replaces the old one, but
        // is not hung on any bone.
        var isChanged = TryGetWeaponPlace(hand, out var point, out var place, out var idle) ? piece.Apply(point, place) : piece.Apply(null, AdaterParam.Default);
        if (isChanged && piece.Body is { } weapon)
        {
            weaponAdapter(weapon);
            playWeaponAnim(idle);
        }
        return isChanged;
    }

    void playWeaponAnim(string? idle)
    {
        if (!string.IsNullOrEmpty(idle))
            Model.SetAttr(EModelAnimWeaponState, AnimWeaponData.Rent(idle, true, 0.2f, -1, false));
    }

    /// <param name="idle">how weapons move that hang as their model says</param>
    /// <returns>false for a weapon that stays as it is</returns>
    bool TryGetWeaponPlace(EAttrModelType hand, out string point, out AdaterParam place, out string? idle)
    {
        (point, place, idle) = ("", AdaterParam.Default, null);
        var h = hand == EModelCMountWeaponR ? 0 : 1;
        // Hosts that are not characters go by the model's row alone. A model without a host passes
        // on to the weapon tables below.
        if (Model.Host is not null and not { EntType: EEntityType.EntChar })
            return TryGetModelPlace(h, ref point, ref place, ref idle);
        var weaponId = Model.GetAttrModelWeaponId();
        // A character with no weapon id gets a place only as a shape-shift model whose profession
        // id is -1; otherwise the result is false and the weapon is left as it is.
        if (weaponId == 0 && Model.Host is { } host)
            return Model.IsShapeShiftModel && host.GetAttr<int>(EAttrType.AttrShapeshiftProfessionId) == -1 && TryGetModelPlace(h, ref point, ref place, ref idle);
        // The profession decides only if both rows and AnimWeaponComp exist. Once chosen, its
        // failure is final: the model's row is not tried after it.
        return EquipWeaponTableBase.Rows.TryGetValue(weaponId, out var weapon, false) && ProfessionTableBase.Rows.TryGetValue(weapon.ProfessionId, out var profession, false)
            && Model.AnimWeaponComp is { } anim ? TryGetProfessionPlace(weaponId, profession, h, anim.IsMountToHand ? 1 : 0, ref point, ref place) : TryGetModelPlace(h, ref point, ref place, ref idle);
    }

    /// <param name="at">0 for where it is carried, 1 for the hand</param>
    bool TryGetProfessionPlace(int weaponId, ProfessionTableBase profession, int h, int at, ref string point, ref AdaterParam place)
    {
        // Attributes count together or not at all.
        var points = Model.GetAttr<ZList<string>>(h == 0 ? EModelWeaponRMountArray : EModelWeaponLMountArray) is { Count: > 0 } own ? own : null;
        if (points == null && h >= profession.Mount.Length)
            return false;
        var count = points?.Count ?? profession.Mount[h].Length;
        // A list with one point serves a carried weapon (at 0) but fails for one in the hand (at
        // 1).
        if (at >= count)
        {
            ZDebug.LogError("[onCharWeaponMount]非法武器配置WeaponTable，请检查Mount，武器Id={0}, idx={1}, mountCount={2}", weaponId, at, count);
            return false;
        }
        // Without a second weapon the left hand shares the place in the right one.
        var pair = profession.HasSecondary ? h * 2 : h;
        // Even with points of its own, a model whose offset or turn list is null or empty takes
        // those values from the profession's row.
        var offsets = points == null ? null : Model.GetAttr<ZList<float>>(h == 0 ? EModelWeaponRMountOffsetArray : EModelWeaponLMountOffsetArray);
        var turns = points == null ? null : Model.GetAttr<ZList<float>>(h == 0 ? EModelWeaponRMountRotArray : EModelWeaponLMountRotArray);
        // TryRead picks entry pair + at, and at is 0 or 1, so both entries must exist whichever is
        // wanted. For the left hand pair is 2 with a second weapon (entries 2 and 3) and 1 without
        // (entries 1 and 2).
        if (offsets is not { Count: > 0 } && pair + 1 >= profession.MountOffset.Length || turns is not { Count: > 0 } && pair + 1 >= profession.MountRot.Length)
            return false;
        // This fails only for the model's own lists when they are too short: in the hand, at 1
        // reads floats 3 to 5, so six are needed and the log names index 5.
        if (!TryRead(offsets, profession.MountOffset, out var offset) || !TryRead(turns, profession.MountRot, out var turn))
        {
            ZDebug.LogError($"[onCharWeaponMount]非法武器配置WeaponTable，请检查MountOffset&MountRot，武器Id={weaponId}, index={at * Numbers + Numbers - 1}, offsetCount={offsets?.Count}, rotCount={turns?.Count}");
            return false;
        }
        point = points?[at] ?? profession.Mount[h][at];
        place = new(offset, turn, Vector3.One * Model.GetAttr<float>(EModelWeaponScale));
        // The bone can't be checked without a body, so this counts as no place, unlike in
        // TryGetModelPlace, which accepts the point then.
        if (Model.ModelGoComp is not { ModelScenode: { } body } home)
            return false;
        if (body.HasBoneTransform(point))
            return true;
        ZDebug.LogError("[onCharWeaponMount]该模型上找不到对应的挂点，请策划和美术检查，挂点名={0}，模型Id={1}，goName={2}", point, Model.GetAttr<int>(EModelID), home.Name);
        return false;

        bool TryRead(ZList<float>? own, Vector3Array usual, out Vector3 value)
        {
            var first = at * Numbers;
            if (own is not { Count: > 0 })
                value = usual[pair + at];
            else if (first + Numbers <= own.Count)
                value = new(own[first], own[first + 1], own[first + 2]);
            else
            {
                value = default;
                return false;
            }
            return true;
        }
    }

    bool TryGetModelPlace(int h, ref string point, ref AdaterParam place, ref string? idle)
    {
        if (!ModelTableBase.Rows.TryGetValue(Model.GetAttr<int>(EModelID), out var row))
            return false;
        // Set before the checks that can fail, so that callers can play the idle animation even
        // when no place is found.
        idle = KindRow.Find(Model.ModelType, row.ModelTmpletID)?.WeaponIdleAnim;
        if (h >= row.Mount.Length || h >= row.MountOffset.Length || h >= row.MountRot.Length || h >= row.MountScale.Length)
            return false;
        // The attribute replaces only the name of the point; offset, turn and scale still come
        // from the model's row.
        point = Model.GetAttr<string>(h == 0 ? EModelWeaponRMount : EModelWeaponLMount) is { Length: > 0 } other ? other : row.Mount[h];
        place = new(Read(row.MountOffset[h], Vector3.Zero), Read(row.MountRot[h], Vector3.Zero), Read(row.MountScale[h], Vector3.One));
        if (Model.ModelGoComp is not { } home || home.ModelScenode?.HasBoneTransform(point) == true)
            return true;
        ZDebug.LogError("模型:{0} 没有对应的武器挂点 {1}，请检查表配置ModelTable，ModelID={2}", home.Name, point, row.ModelID);
        return false;
    }

    /// <summary>
    /// Shorter arrays, empty ones included, give the usual value, and numbers past the third are
    /// ignored.
    /// </summary>
    static Vector3 Read(NumberArray values, Vector3 usual) => values.Length >= Numbers ? new(values[0], values[1], values[2]) : usual;

    /// <summary>Parts of a weapon have sizes of their own in some skins.</summary>
    void weaponAdapter(ZModelScenodeBase weapon)
    {
        // The model's own skin goes before its host's; with neither the id is 0, and an id without
        // a row leaves the sizes alone.
        var skinId = Model.TryGetAttr<int>(EModelWeaponSkinId, out var own) ? own : Model.Host?.GetAttr<int>(EAttrType.AttrProfessionSkinId) ?? 0;
        if (!WeaponSkinTableBase.Rows.TryGetValue(skinId, out var skin, false))
            return;
        // An entry such as "blade", "1", "1.2", "1" scales the part blade to (1, 1.2, 1). Entries
        // that are too short or hold something other than numbers are skipped.
        foreach (var part in skin.EffectScale)
            if (part.Length > Numbers && Read(part[1]) is { } x && Read(part[2]) is { } y && Read(part[3]) is { } z)
                weapon.SetLocalScale(part[0], new(x, y, z));

        static float? Read(string number) => float.TryParse(number, CultureInfo.InvariantCulture, out var value) ? value : null;
    }
}
