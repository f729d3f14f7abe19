using System.Globalization;
using DAraz;
using DAraz.Interface;
using Halvor;
using Orvex.ZEffect;
using VeltEngine;
using Zproto;

namespace Orvex.ZGame;

/// <summary>What the weapons' skin lets glow, smoke or shine on them. Each hand's effects show while its attribute is not 0.</summary>
public sealed class WeaponEffectComp : ZModelComp, ISceneLifecycle
{
    public enum EWeaponEffect { Emain = 0, Esub = 1 }

    const string MainHand = "0";
    const int Bits = 32;

    /// <summary>The effects of each hand by their numbers, which count those that were made.</summary>
    readonly Dictionary<int, long>[] effects_ = [[], []];
    readonly ZEventHandler onLayerChange_;
    int effectCount_;

    public WeaponEffectComp() => onLayerChange_ = new(SetCurrentEffectVisible);

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;
    public override bool IsValid => Model.EntType == EEntityType.EntChar || IsWeapon;

    bool IsWeapon => Model.ModelType == EModelType.EWeapon;

    public void Clear()
    {
        foreach (var hand in effects_)
        {
            foreach (var uid in hand.Values)
                ZEffectManager.Instance.RemoveEffect(uid);
            hand.Clear();
        }
        effectCount_ = 0;
    }

    /// <summary>Makes them anew for the weapons that hang there now, and lets those show that the skin switches on.</summary>
    public void ChangeWeapon()
    {
        Clear();
        addDefaultEffect(EWeaponEffect.Emain, true);
        Span<int> masks = [0, 0];
        if (WeaponSkinTableBase.Rows.TryGetValue(Model.Host?.GetAttr<int>(EAttrType.AttrProfessionSkinId) ?? 0, out var skin, false))
            for (var i = 0; i < skin.EffectSwitch.Length; i++)
            {
                var hand = i == 0 ? EWeaponEffect.Emain : EWeaponEffect.Esub;
                foreach (var number in skin.EffectSwitch[i])
                    if (effects_[(int)hand].ContainsKey(number))
                        masks[(int)hand] |= 1 << ((number - 1) % Bits);
            }
        Model.SetMixAttr(EAttrModelType.EModelWeaponEffectR, masks[0]);
        Model.SetMixAttr(EAttrModelType.EModelWeaponEffectL, masks[1]);
        // Nobody announces values that are as before.
        SetCurrentEffectVisible();
    }

    public void SetCurrentEffectVisible()
    {
        SetEffectVisible(Model.GetMixAttr<int>(EAttrModelType.EModelWeaponEffectR), EWeaponEffect.Emain);
        SetEffectVisible(Model.GetMixAttr<int>(EAttrModelType.EModelWeaponEffectL), EWeaponEffect.Esub);
    }

    /// <param name="data">0 hides them</param>
    public void SetEffectVisible(int data, EWeaponEffect type)
    {
        foreach (var uid in effects_[(int)type].Values)
            ZEffectManager.Instance.SetEffectVisible(uid, data != 0);
    }

    public void SetEffectVisible(bool visible) => ForEach(visible, static (uid, visible) => ZEffectManager.Instance.SetEffectVisible(uid, visible));
    public void SetEffectSpeed(float speed) => ForEach(speed, static (uid, speed) => ZEffectManager.Instance.SetEffectSpeed(uid, speed));

    public void SetAlpha(float alpha) => ForEach(alpha, static (uid, alpha) => ZEffectManager.Instance.GetEffectContext(uid)?.Alpha = alpha);

    /// <param name="effectId">any effect's number; 0 for all of the weapons</param>
    public void SetDissolution(float value, Color color, long effectId)
    {
        if (effectId > 0)
            Dissolve(effectId, (value, color));
        else
            ForEach((value, color), Dissolve);

        static void Dissolve(long uid, (float Value, Color Color) edge)
        {
            if (ZEffectManager.Instance.GetEffectContext(uid) is { } context)
                (context.DissolutionValue, context.DissolutionColor) = edge;
        }
    }

    public void GetWeaponEffectList(List<ZEffect.ZEffect> list) => ForEach(list, static (uid, list) =>
    {
        if (ZEffectManager.Instance.GetEffect(uid) is { } effect)
            list.Add(effect);
    });

    public void OnEnterScene(int sceneId) => ChangeWeapon();
    public void OnClientEnterScene(int sceneId) { }
    public void OnAfterEnterScene(int sceneId) { }
    public void OnLeaveScene() { }
    public void OnEndSwitchScene() { }

    protected override void OnCreate()
    {
        Clear();
        Model.SetMixAttr(EAttrModelType.EModelWeaponEffectL, 0);
        Model.SetMixAttr(EAttrModelType.EModelWeaponEffectR, 0);
        Model.RegEvent(EEventLocalType.ModelGoLayerChange, onLayerChange_);
    }

    protected override void OnDestroy()
    {
        Clear();
        Model.UnregEvent(EEventLocalType.ModelGoLayerChange, onLayerChange_);
    }

    protected override void OnLoaded()
    {
        if (!IsWeapon)
            return;
        // One that comes back into view still has them.
        Clear();
        addDefaultEffect(Model.IsMainWeapon() ? EWeaponEffect.Emain : EWeaponEffect.Esub, false);
        SetEffectVisible(true);
    }

    /// <param name="isAll">those of both hands</param>
    void addDefaultEffect(EWeaponEffect effectType, bool isAll)
    {
        var skin = Model.GetAttr<int>(EAttrModelType.EModelWeaponSkinId);
        if (!WeaponSkinTableBase.Rows.TryGetValue(skin, out var row, false))
            return;
        for (var i = 0; i < row.DefaultEffect.Length; i++)
        {
            var effect = row.DefaultEffect[i];
            if (effect.Length < 3)
            {
                ZDebug.LogError("WeaponSkinTable DefaultEffect length less than 3 weaponSkinId = {0}", skin);
                continue;
            }
            var hand = effect[0] == MainHand ? EWeaponEffect.Emain : EWeaponEffect.Esub;
            var place = IsWeapon ? EMountPointType.EBody : hand == EWeaponEffect.Emain ? EMountPointType.EMainHand : EMountPointType.EOffHand;
            if (!isAll && hand != effectType || !IsWeapon && Model.MountComp?.HasBoneTransform(effect[1], place) != true)
                continue;
            effects_[(int)hand][++effectCount_] = ZEffectManager.Instance.AddWeaponEffect(Model, effect[2], effect[1], Model.GetAttrGoLayer(), place,
                Read(3), Quaternion.Euler(Read(6)), false);

            Vector3 Read(int from) => effect.Length < from + 3 ? default : new(Number(from), Number(from + 1), Number(from + 2));
            float Number(int at) => float.TryParse(effect[at], CultureInfo.InvariantCulture, out var number) ? number : 0;
        }
    }

    void ForEach<T>(T value, Action<long, T> change)
    {
        foreach (var hand in effects_)
            foreach (var uid in hand.Values)
                change(uid, value);
    }
}
