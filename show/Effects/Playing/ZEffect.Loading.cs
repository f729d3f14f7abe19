/*
 * Carries an effect's object from request to return. LoadEffect finds the bone and either goes on
 * to LoadGranted or marks the effect as ready; LoadGranted asks the manager for a display and
 * starts Load, which awaits the instance and passes it to Adopt. Adopt places it and brings
 * binder, line, script, scale and sound up to the state of the context. LoadStatus guards these
 * steps, and Release sets it back to ENone from any point so that loading can begin anew.
 */
using DAraz;
using Orvex.Utility;
using Orvex.Utility.Localization;
using Orvex.ZAdare;
using Orvex.ZGame;
using Sonvex;
using VeltEngine;
using ZResource;

namespace Orvex.ZEffect;

partial class ZEffect
{
    /// <summary>Effects with writing in them, by their addresses and languages.</summary>
    static readonly Dictionary<uint, Dictionary<int, string>> localizationEffectConfig = new()
    {
        [Hash("effect/common_new/p_fx_common_jisha")] = Variants("effect/common_new/p_fx_common_jisha"),
        [Hash("effect/skill/hylt/p_fx_screen_break02")] = Variants("effect/skill/hylt/p_fx_screen_break02"),
    };

    /// <summary>
    /// The loop that StopSound has to end; 0 when there is none, also after a sound that plays
    /// once.
    /// </summary>
    uint loopAkId_;

    /// <summary>Makes its object as soon as the bone that it hangs on is there, if it may show anything.</summary>
    public void LoadEffect()
    {
        // The status is tested first, so bones are not bound again while loading or loaded. After
        // ELoadErr nothing happens here until Release.
        if (LoadStatus != EEffectLoadStatus.ENone || !Bind())
            return;
        if (context_!.Parent is not null || string.IsNullOrEmpty(context_.BindTrans))
            LoadGranted();
        else
            LoadStatus = EEffectLoadStatus.EReadyToLoad;
    }

    /// <summary>Gives its object back. It may be loaded again.</summary>
    public void Release()
    {
        ZEffectManager.Instance.RemoveEffectDisplay(Uid);
        // Given up before the object, so that a load still under way does not carry on for an
        // effect that was released.
        ZCancelSource.Return(ref cancelSource_);
        if (effectObj_)
        {
            StopSound();
            // MoveScale may have written to this transform, and the next user of the instance
            // should not inherit that.
            effectObj_!.Transform.LocalScale = Vector3.One;
            if (effectScript_)
                effectScript_!.Release();
        }
        (effectTrans_, effectScale_, EffectBinder, effectScript_, effectLineCtrl_) = (null, null, null, null, null);
        // Comes after the sound is stopped and the scale reset, as both still need the object.
        ZResLoader.Instance.ReleaseInstance(ref effectObj_, false, true);
        LoadStatus = EEffectLoadStatus.ENone;
    }

    static uint Hash(string address) => ResourceManager.GetAddressRealHash(address);

    static Dictionary<int, string> Variants(string address) =>
        new() { [1] = address + "_english", [2] = address + "_japanese", [3] = address + "_traditionalchinese", [4] = address + "_korea" };

    /// <summary>
    /// In language 2 a listed address becomes its "_japanese" variant, provided that asset exists.
    /// Unlisted addresses, other languages and missing assets keep the plain address.
    /// </summary>
    static uint Localized(uint address) =>
        localizationEffectConfig.TryGetValue(address, out var variants) && variants.TryGetValue(LocalizationMgr.CurrentLanguageTypeIndex, out var own)
            && ZResLoader.Instance.ExistAsset<Scenode>(own) ? Hash(own) : address;

    bool Bind()
    {
        // Without a bone to find, or with a given parent, there is nothing to bind and loading may
        // go on.
        if (context_ is not { } context || string.IsNullOrEmpty(context.BindTrans) || context.Parent is not null)
            return true;
        // A model set in the context wins over that of the owning entity. Having neither is logged
        // and holds loading back.
        if ((context.TargetModel ?? ZEntityMgr.Instance.GetEntity(context.BelongUuid)?.Model) is not { } model)
        {
            ZDebug.LogError("[特效]未找到对应挂载模型, addr={0}, source={1}, uuid={2}", context.DebugAddr, context.Source, context.BelongUuid);
            return false;
        }
        return model.ModelGoComp?.TryBindTransform(context.BindTrans, ref context.TransformBinder) == true
            || model.MountComp?.TryBindTransform(context.BindTrans, ref context.TransformBinder, context.BindTransType) == true;
    }

    void LoadGranted()
    {
        // Leaves EReadyToLoad. If the manager grants no display the effect stays at ENone, and
        // LoadEffect can ask again.
        LoadStatus = EEffectLoadStatus.ENone;
        if (ZEffectManager.Instance.AddEffectDisplay(this) != 0)
            Load().Forget();
    }

    async VeltTask Load()
    {
        LoadStatus = EEffectLoadStatus.ELoading;
        ZCancelSource.Return(ref cancelSource_);
        // Kept in a local as well, because the field may hold another source by the time the await
        // returns.
        var source = cancelSource_ = ZCancelSource.Rent();
        try
        {
            var loaded = await ZResLoader.Instance.CreateInstanceAsync(Localized(context_!.Addr), source.CreateToken(), 0, false,
                ZEffectManager.Instance.UseAsyncLoad, ZEffectManager.Instance.EffectRootTans, false);
            if (!loaded)
                hasFailed_ = true;
            else
                Adopt(loaded!);
        }
        catch (ZCancelException)
        {
            // Touches neither status nor source, since both may belong to a newer load by now.
            return;
        }
        catch (Exception e)
        {
            // Also reached when Adopt throws, for instance over a missing binder.
            ZDebug.LogError(e, e.Message);
            (LoadStatus, hasFailed_) = (EEffectLoadStatus.ELoadErr, true);
        }
        // The OnLoaded callback may have released this effect or begun another load, whose source
        // must not be returned here.
        if (ReferenceEquals(cancelSource_, source))
            ZCancelSource.Return(ref cancelSource_);
    }

    void Adopt(Scenode loaded)
    {
        var context = context_!;
        // An instance that is still held goes back first; otherwise the assignment below would
        // lose the only reference to it.
        if (effectObj_)
        {
            ZDebug.LogError("Effect already loaded name:{0} host:{1} bindTrans:{2}", context.DebugAddr, context.TargetModel?.Uuid, context.BindTrans);
            ZResLoader.Instance.ReleaseInstance(ref effectObj_, false, true);
        }
        (effectObj_, effectTrans_, LoadStatus) = (loaded, loaded.Transform, EEffectLoadStatus.ELoaded);
        ZLayerUtils.SetLayerRecursive(effectTrans_, context.Layer, false);
        // Needs the status ELoaded and the transform set just above, or it would return without
        // placing anything.
        calculateTransform(true);
        StartBinder(context, loaded.GetComponent<EffectBinder_Runtime>() ?? throw new InvalidOperationException($"特效:{context.DebugAddr}没有找到binder组件，请检查！"));
        if (context.Type == EEffectType.Line)
            StartLine(context, loaded.GetComponent<ZEffectLineCtrl>() ?? throw new InvalidOperationException($"特效:{context.DebugAddr}没有找到ZEffectLineCtrl组件，请检查！"));
        effectScript_ = loaded.GetComponent<EffectScriptBase>();
        effectScript_?.SetState(context.EffectChangeState, context.BeginTime);
        effectScale_ = loaded.GetComponent<ZEffectScale>();
        // The placing above ran before this component was known and wrote to the transform, so the
        // scale is applied again through the component.
        if (effectScale_)
            MoveScale();
        StartSound(context, loaded);
        // Comes last so that the callback meets a finished effect, and can even release it.
        EffectContext.Guard(context.OnLoaded, context.Uid);
    }

    void StartBinder(EffectContext context, EffectBinder_Runtime binder)
    {
        (EffectBinder, lastSelectColor_) = (binder, Color.White);
        binder.OnLoaded();
        binder.SetIsBelongPlayer(context.BelongUuid == ZEntityMgr.Instance.PlayerUuid);
        // Each value sent is also remembered as the last one, so the fields match what the binder
        // shows from the start.
        binder.SetAlpha(lastAlpha_ = context.Alpha);
        binder.SetDissolution(lastDissolutionValue_ = context.DissolutionValue, lastDissolutionColor_ = context.DissolutionColor);
        binder.SetVisible(context.IsVisible);
        binder.SetRenderingLayerMask(context.RenderLayerMask);
        if (context is { Type: EEffectType.Warning, WarningData.WarningEffectData.Share2: { } area })
            binder.SetWarningParam(area);
        binder.SetSpeed(context.Speed);
        if (binder.Token == 0 && ZEffectManager.Instance.TryGetEffectDisplay(context.Uid, out var item))
            binder.UpdateGrades(item!.GradeMask);
    }

    void StartSound(EffectContext context, Scenode target)
    {
        var sound = context.SoundData;
        if (string.IsNullOrEmpty(sound.SoundFx))
            return;
        SoundEngine.Register(target);
        // The switch is set before the sound starts, so that it applies from the beginning.
        if (!string.IsNullOrEmpty(sound.SoundFxTag))
            ZAdareMgr.Instance.SetSwitch("PlayerSwitch", sound.SoundFxTag, target);
        var playing = ZAdareMgr.Instance.PlayPreparedSound(sound.SoundFx, target);
        ZAdareMgr.Instance.AddToReverbList(target);
        loopAkId_ = sound.SoundFxLoop ? playing : 0;
    }

    /// <summary>What still sounds ends where it is, and the next owner of the object starts with switches of its own.</summary>
    void StopSound()
    {
        // An id other than 0 means that StartSound found a SoundFx, which is why the name is taken
        // as present.
        if (loopAkId_ != 0)
            ZAdareMgr.Instance.StopSound(context_!.SoundData.SoundFx!, effectObj_, context_.SoundData.SoundFxFade);
        loopAkId_ = 0;
        ZAdareMgr.Instance.RemoveFromReverbList(effectObj_!);
        SoundEngine.Unregister(effectObj_!);
    }
}
