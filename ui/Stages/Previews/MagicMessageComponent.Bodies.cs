using System.Diagnostics.CodeAnalysis;
using DAraz;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

public sealed partial class MagicMessageComponent
{
    readonly List<Renderer> renderers = [];

    /// <summary>Puts the actor, or what it rides on, where it was when its way was recorded.</summary>
    public void SampleTransform(float time)
    {
        if (ActionSampleData is not { } way || !IsThere(Attacker))
            return;
        var position = new Vector3(way.curvePosX.Evaluate(time), way.curvePosY.Evaluate(time), way.curvePosZ.Evaluate(time));
        var rotation = new Quaternion(way.curveRotX.Evaluate(time), way.curveRotY.Evaluate(time), way.curveRotZ.Evaluate(time), way.curveRotW.Evaluate(time));
        if (!IsThere(VehicleModel))
        {
            Attacker.Transform.SetPositionAndRotation(position, rotation);
            return;
        }
        VehicleModel.Transform.SetPositionAndRotation(position, rotation);
        Rest(Attacker);
    }

    public void LockTransform()
    {
        Rest(VehicleModel);
        Rest(Attacker);
    }

    public WeaponCtrlOriginData? GetWeaponCtrlOriginData(bool isSecond) => WeaponCtrlOriginData.Of(WeaponOf(isSecond), isSecond);

    public void ResetWeaponCtrlDataChanged(WeaponCtrlOriginData origin) => Hang(origin.isSecond, origin.weaponAttach, origin.offset, origin.eulerAngle, origin.scale);

    public void MessageInvoke(TimeScaleChange change) => Time.TimeScale = change.timeScale;

    public void MessageInvoke(ActionChange change)
    {
        if (change.clip is not { } clip)
            return;
        if (change.modelBelongFlags == EModelBelongFlags.ERideModel)
        {
            Sample(VehicleModel, clip, change.simpleTime);
            return;
        }
        Sample(Attacker, clip, change.simpleTime);
        Pose(HairGo, change.hasHairAction ? change.hairClip : hairIdleClip_, change.progress);
    }

    public void MessageInvoke(WeaponActionChange change) => Pose(Weapon, change.clip, change.upend ? 1 - change.progress : change.progress);
    public void MessageInvoke(ShowModelActionChange change) => Pose(OtherModel, change.clip, change.upend ? 1 - change.progress : change.progress);
    public void MessageInvoke(HairActionChange change) => Pose(HairGo, change.clip, change.progress);

    public void MessageInvoke(HurtActionStart change) { }
    public void MessageInvoke(HurtEffectStart change) { }
    public void MessageInvoke(EventStart change) { }
    public void MessageInvoke(SonvexStart change) { }

    public void MessageInvoke(HurtAction change)
    {
        foreach (var defender in Defenders)
            Pose(defender, change.clip, change.progress);
    }

    public void MessageInvoke(ModelReplaceChange change)
    {
        if (IsThere(OtherModel))
            OtherModel.SetActiveEx(!change.reset);
    }

    public void MessageInvoke(EffectChangeData change) => Update(change.Sender<IEffectClip>(), change.dissolution);
    public void MessageInvoke(HurtEffect change) => Update(change.Sender<IEffectClip>(), change.dissolution);

    void Update(IEffectClip? effect, DissolutionChangeData? dissolution)
    {
        if (effect is null)
            return;
        effect.UpdateEffect();
        if (dissolution is not { } edge || !IsThere(effect.FXObject))
            return;
        var block = ZMaterialPropertyBlock.Rent();
        block.Mpb.SetFloat(ZShaderParam.DissolutionValue, edge.power);
        block.Mpb.SetColor(ZShaderParam.DissolutionColor, edge.colour);
        Dress(effect.FXObject, block);
    }

    public void MessageInvoke(BulletEffect change)
    {
        for (var i = 0; i < Defenders.Count; i++)
            change.Sender<IBulletClip>()?.UpdateProgress();
    }

    public void MessageInvoke(DestroyBulletEffect change) => change.Sender<IBulletClip>()?.DestroyBulletImmediate();

    public void MessageInvoke(MaterialChangeEffectEx change, Material?[]? tempMaterial = null)
    {
        if (change.Sender<IMaterialClip>() is not { } clip)
            return;
        if (!change.isAttack)
            foreach (var defender in Defenders)
                Override(defender);
        else
            Override(change.reset && IsThere(VehicleModel) ? VehicleModel : Attacker);

        void Override(Scenode? target)
        {
            if (IsThere(target))
                clip.OverrideMaterialPropertyBlock(change, target, OriMaterial);
        }
    }

    public void MessageInvoke(FootLightChange change)
    {
        if (!IsThere(Attacker))
            return;
        var block = ZMaterialPropertyBlock.Rent();
        block.Mpb.SetFloat(ZShaderParam.RunningOn, change.IsOpen ? 1 : 0);
        if (change.IsOpen)
        {
            block.Mpb.SetFloat(ZShaderParam.RunningBrightness, change.Power);
            block.Mpb.SetFloat(ZShaderParam.RunningHeight, change.Height);
            block.Mpb.SetFloat(ZShaderParam.RunningBreath, change.IsBreath ? 1 : 0);
        }
        Dress(Attacker, block);
    }

    public void MessageInvoke(WeaponCtrlData change) =>
        Hang(change.isSecond, EntityUtility.GetAttachmentTransform(Attacker, change.weaponAttach, false), change.offset, change.eulerAngle, change.scale);

    /// <param name="time">seconds into the weapon's own clip</param>
    public void MessageInvoke(WeaponCtrlData change, float time)
    {
        MessageInvoke(change);
        Sample(WeaponOf(change.isSecond), change.weaponIdle, time);
    }

    Scenode? WeaponOf(bool isSecond) => isSecond ? SecondWeapon : Weapon;

    void Hang(bool isSecond, Transform? mount, Vector3 offset, Vector3 angles, Vector3 scale)
    {
        if (WeaponOf(isSecond) is not { } weapon || !weapon)
            return;
        var place = weapon.Transform;
        place.SetParent(mount, false);
        (place.LocalPosition, place.LocalEulerAngles, place.LocalScale) = (offset, angles, scale);
    }

    static bool IsThere([NotNullWhen(true)] VeltObject? each) => each is not null && each;

    static void Rest(Scenode? node)
    {
        if (IsThere(node))
            (node.Transform.LocalPosition, node.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    static void Pose(Scenode? node, AnimationClip? clip, float progress) => Sample(node, clip, progress * (clip?.Length ?? 0));

    static void Sample(Scenode? node, AnimationClip? clip, float time)
    {
        if (IsThere(node))
            clip?.Sample(node, time);
    }

    void Dress(Scenode node, ZMaterialPropertyBlock? block)
    {
        node.GetComponentsInChildren(false, renderers);
        foreach (var renderer in renderers)
            for (var slot = 0; slot < renderer.SharedMaterials.Length; slot++)
                if (renderer.SharedMaterials[slot] is not null)
                    renderer.SetPropertyBlock(block!.Mpb, slot);
        renderers.Clear();
        ZMaterialPropertyBlock.Return(ref block);
    }
}
