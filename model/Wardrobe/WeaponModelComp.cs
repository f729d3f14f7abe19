/*
 * Rents a main and a sub weapon model from ZModelManager and hangs them on the body's mounts.
 * ChangeWeaponModel gives back the old pair, stores the placement data of the new skin and lets
 * Make build both; alpha and part sizes follow in a callback with the loaded model. The other
 * methods pass scale, mount, alpha and dissolution on to whichever weapon exists. LateUpdate
 * drives the two models, and Clear returns them on a change or on destruction.
 */
using System.Globalization;
using DAraz.Interface;
using Halvor;
using VeltEngine;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>Shows a skin's weapons as models of their own, in place of those that the body holds itself.</summary>
public sealed class WeaponModelComp : ZModelComp, ILateUpdate
{
    const uint All = (uint)EModelRenderMask.All;
    const int OwnWeapons = -1, Numbers = 3;

    static readonly EAttrModelType[] cameraAlphas = [ECameraAlpha, ECameraAngleAlpha];

    ZModel? main, sub;
    /// <summary>
    /// Null while no skin is shown. PlaceOf and Make read it, so it has to be set before a weapon
    /// is made.
    /// </summary>
    WeaponOriginData? data;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;
    public override bool IsValid => Model.IsPlayerOrShow;

    float Scale => Model.GetAttr<float>(EModelWeaponScale);

    /// <summary>
    /// A load may have finished with another scale in force, so the current one is set again on
    /// both weapons.
    /// </summary>
    protected override void OnLoadedFinished(bool isLodChange)
    {
        main?.SetAttrGoScale(Scale);
        sub?.SetAttrGoScale(Scale);
    }

    protected override void OnDestroy() => Clear();

    /// <param name="professionId">-1 shows the body's own weapons again; one without a weapon leaves the hands empty</param>
    public void ChangeWeaponModel(int professionId, int weaponSkinId)
    {
        // The old pair goes back first, so the early return below leaves no weapon of the previous
        // skin behind.
        Clear();
        SetCurrentVisible(professionId == OwnWeapons);
        if (professionId == OwnWeapons || !ProfessionTableBase.Rows.TryGetValue(professionId, out var profession, false)
            || !WeaponSkinTableBase.Rows.TryGetValue(weaponSkinId, out var skin, false))
            return;
        data = new(profession, skin);
        var (mainEffects, subEffects) = (0, 0);
        // The first list belongs to the main weapon, later ones to the sub weapon. Effect n sets
        // bit n - 1, so effects 1 and 3 give 1 | 4 = 5.
        for (var i = 0; i < skin.EffectSwitch.Length; i++)
            foreach (var effect in skin.EffectSwitch[i])
                (i == 0 ? ref mainEffects : ref subEffects) |= 1 << effect - 1;
        main = Make(data.MainModelId, skin, mainEffects, true);
        sub = Make(data.SubModelId, skin, subEffects, false);
    }

    public void SetCurrentVisible(bool visible)
    {
        Model.MountComp?.SetGoInvisible(EModelCMountWeaponR, visible);
        Model.MountComp?.SetGoInvisible(EModelCMountWeaponL, visible);
    }

    ZModel? Make(int modelId, WeaponSkinTableBase skin, int effects, bool isMain)
    {
        // Model id 0 means that this hand has no weapon. The result is then null, as it is when
        // the manager has no model to rent.
        if (modelId == 0 || ZModelManager.Instance.RentZModel(modelId, EModelType.ENone, Model.CreateType) is not { } weapon)
            return null;
        ZModelManager.Instance.AddModel(weapon, true);
        weapon.Init(modelId, false, true, null);
        if ((isMain ? data!.WeaponIdleAnimStateR : data!.WeaponIdleAnimStateL) is { Length: > 0 } idle)
            weapon.SetAttrAnimBase(AnimBaseData.Rent(idle, -1, 0));
        weapon.Attrs.SetMixAttr(ZAttrCreator.ToIndex(EModelWeaponEffectR), effects, 0, Time.FrameCount);
        weapon.SetAttrGoLayer(Model.GetAttrGoLayer());
        // Without an AnimWeaponComp the weapon counts as put away.
        weapon.SetAttrGoParent(PlaceOf(Model.AnimWeaponComp?.IsMountToHand ?? false, isMain));
        weapon.SetAttr(EModelWeaponSkinId, skin.Id);
        weapon.SetIsMainWeapon(isMain);
        weapon.Create(loaded =>
        {
            // The alpha is read when the callback runs, not when the weapon was requested, so a
            // fade that happened during loading is included.
            loaded.RenderComp?.SetDisappear(ZModelHelper.GetAlpha(Model, EModelRenderMask.Weapon, false), All);
            RefreshAlpha(loaded);
            Adapt(loaded, skin);
        });
        weapon.SetAttrGoScale(Scale);
        return weapon;
    }

    /// <summary>Put away, or in a hand.</summary>
    ModelParentData PlaceOf(bool isInHand, bool isMain)
    {
        if (data == null)
            return default;
        // Picks the mount name and also the group of three numbers: 0 for put away, 1 for in hand.
        var at = isInHand ? 1 : 0;
        return new()
        {
            ModelUuid = Model.ModelUuid, TransName = (isMain ? data.WeaponMountR : data.WeaponMountL)[at], LocalScale = Scale,
            LocalPos = Read(isMain ? data.WeaponMountOffsetR : data.WeaponMountOffsetL), LocalRot = Read(isMain ? data.WeaponMountRotR : data.WeaponMountRotL),
        };

        // Both places stand in one flat list. In hand reads the numbers at 3, 4 and 5 and needs at
        // least 6 values; a list of only 3 gives a zero vector there.
        Vector3 Read(IReadOnlyList<float> values) => values.Count < (at + 1) * Numbers ? default : new(values[at * Numbers], values[at * Numbers + 1], values[at * Numbers + 2]);
    }

    /// <summary>Parts of it have sizes of their own in some skins.</summary>
    static void Adapt(ZModel weapon, WeaponSkinTableBase skin)
    {
        // An entry is a part name followed by x, y and z; shorter ones are skipped. The invariant
        // culture reads "1.5" alike on systems that write a decimal comma, and text that is no
        // number throws.
        foreach (var part in skin.EffectScale)
            if (part.Length > Numbers)
                weapon.ModelGoComp?.ModelScenode?.SetLocalScale(part[0], new(Read(part[1]), Read(part[2]), Read(part[3])));

        static float Read(string number) => float.Parse(number, CultureInfo.InvariantCulture);
    }

    /// <summary>After the weapons were drawn or put away.</summary>
    public void ChangeWeaponMount(bool mountToHand)
    {
        main?.SetAttrGoParent(PlaceOf(mountToHand, true));
        sub?.SetAttrGoParent(PlaceOf(mountToHand, false));
    }

    /// <param name="alpha">What all sources together leave of the body's weapons. It replaces what was there, or they would count twice.</param>
    public void SetAlpha(float alpha)
    {
        main?.RenderComp?.SetDisappear(alpha, All);
        sub?.RenderComp?.SetDisappear(alpha, All);
    }

    /// <summary>The camera looks through them as it does through the body.</summary>
    public void RefreshAlpha()
    {
        RefreshAlpha(main);
        RefreshAlpha(sub);
    }

    /// <summary>
    /// Copies the camera attributes that the body has onto the weapon and then recomputes its
    /// fading. An attribute that the body lacks leaves the weapon's own value alone.
    /// </summary>
    void RefreshAlpha(ZModel? weapon)
    {
        if (weapon == null)
            return;
        foreach (var type in cameraAlphas)
            if (Model.TryGetAttr<float>(type, out var alpha))
                weapon.SetAttr(type, alpha);
        weapon.RenderComp?.RefreshDisappear(All);
    }

    public void SetDissolution(float power, Color color)
    {
        main?.RenderComp?.SetDissolution(power, color, All);
        sub?.RenderComp?.SetDissolution(power, color, All);
    }

    void Clear()
    {
        data = null;
        ZModelManager.Instance.ReturnModel(ref main);
        ZModelManager.Instance.ReturnModel(ref sub);
    }

    public void LateUpdate(float deltaTime)
    {
        Follow(main, deltaTime);
        Follow(sub, deltaTime);

        static void Follow(ZModel? weapon, float deltaTime)
        {
            // Attributes are checked before the object's late update, so that update runs after
            // changes such as a new parent were noticed.
            weapon?.CheckAttrChanged();
            (weapon?.ModelGoComp as ModelGoComp)?.LateUpdate(deltaTime);
        }
    }
}
