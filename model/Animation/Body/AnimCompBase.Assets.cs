/*
 * Loads what a body needs around its animation: templates, fade configs, short clip names, clips
 * and the raise height. OnLoading works in two stages and waits for names, fades and templates
 * before it asks for clips and the height config. Fade configs can also be asked for from outside
 * while an earlier load is pending, so they are numbered and late results dropped. ReleaseAssets
 * lets go of the names, heights and fades held here.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.AOT.ZDensepack;
using Orvex.Utility;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

// What a body needs to know before it moves: what it has to play, how long changes take, and short names of clips.
partial class AnimCompBase
{
    const string RaiseHeightConfigPath = "pinch/raiseheightconfig", FadeConfigPath = "bin/animconfig/", ShortNamePath = "shortname/";

    readonly HeldAsset<ZAnimShortName> shortNames = new();
    readonly HeldAsset<ZAnimRaiseHeightConfig> raiseHeight = new();
    /// <summary>
    /// Indexed by template type, where null means no config; the whole array is handed over after a
    /// change.
    /// </summary>
    readonly IAnimConfig?[] fadeConfig_ = new IAnimConfig?[(int)EAnimTemplateType.Count];
    /// <summary>
    /// Holds the number of the latest fade load by type, which LoadFadeConfig compares after its
    /// await.
    /// </summary>
    readonly int[] fadeLoads = new int[(int)EAnimTemplateType.Count];
    /// <summary>
    /// The first is renewed by OnLoading for its own run; the second is shared by the fade loads of
    /// all types until ReleaseAssets.
    /// </summary>
    ZCancelSource? cancelSource_, fadeSource;

    public abstract VeltTask LoadBaseTemplate(string? addr);

    /// <param name="addr">empty for none any more</param>
    /// <param name="playCurrent">shows the difference at once</param>
    public abstract VeltTask LoadBattleTemplate(string? addr, bool playCurrent);

    /// <inheritdoc cref="LoadBattleTemplate"/>
    public abstract VeltTask LoadRideTemplate(string? addr, bool playCurrent);

    /// <param name="isTemp">those of skills that the model has for a while only</param>
    public abstract VeltTask PreLoadSkillClips(bool isTemp = false);
    public abstract VeltTask PreloadOverrideClipByName();
    public abstract VeltTask PreloadModelPreloadClips();

    /// <summary>Keeps clips ready until <see cref="ClearPreloadClips"/>.</summary>
    public abstract VeltTask PreloadClips(ZList<string> clipNames, ZCancelSource cancelSource);
    public abstract void ClearPreloadClips();

    public bool TryGetFullClipName(string clipName, out string fullName)
    {
        var isKnown = shortNames.Value is { } names && names.ShortNameDict.TryGetValue(clipName, out fullName!);
        // An unknown name comes back as it was, so callers can use fullName whatever the result.
        // The second lookup is needed because the && may stop before TryGetValue has set it.
        fullName = isKnown ? shortNames.Value!.ShortNameDict[clipName] : clipName;
        return isKnown;
    }

    protected override async VeltTask OnLoading()
    {
        ZCancelSource.Return(ref cancelSource_);
        // The local copy keeps this run on its own source for both waits, even if another run
        // replaces the field meanwhile.
        var source = cancelSource_ = ZCancelSource.Rent();
        var tasks = ZList<VeltTask>.Rent();
        try
        {
            var template = Model.GetAttrAnimBaseTemplate();
            tasks.Add(LoadAnimShortName(template));
            // Models that ignore templates skip this block, but still load short names, clips and
            // the height config.
            if (!Model.GetAttrIgnoreAnimTemplate())
            {
                tasks.Add(LoadFadeConfig(EAnimTemplateType.EBase, Model.GetAttrAnimBaseTemplateFade()));
                tasks.Add(LoadBaseTemplate(template));
                // Battle and ride are optional: an empty template address also skips its fade
                // config. The false keeps the current state from being replayed during loading.
                if (Model.GetAttrAnimBattleTemplate() is { Length: > 0 } battle)
                {
                    tasks.Add(LoadFadeConfig(EAnimTemplateType.EBattle, Model.GetAttrAnimBattleTemplateFade()));
                    tasks.Add(LoadBattleTemplate(battle, false));
                }
                if (Model.GetAttrAnimRideTemplate() is { Length: > 0 } ride)
                {
                    tasks.Add(LoadFadeConfig(EAnimTemplateType.ERide, Model.GetAttrAnimRideTemplateFade()));
                    tasks.Add(LoadRideTemplate(ride, false));
                }
            }
            await ZTaskUtils.WaitAllTasks(tasks, source.CreateToken(), false);
            tasks.Add(PreLoadSkillClips());
            tasks.Add(PreloadOverrideClipByName());
            tasks.Add(PreloadModelPreloadClips());
            tasks.Add(LoadRaiseHeightConfig());
            await ZTaskUtils.WaitAllTasks(tasks, source.CreateToken(), false);
        }
        finally
        {
            ZList.Return(ref tasks!);
        }
    }

    public async VeltTask LoadAnimShortName(string? animTplAddr)
    {
        // A failed load of the names is allowed here, and Ready is told only when they have
        // changed.
        if (!string.IsNullOrEmpty(animTplAddr) && await shortNames.Load(ShortNamePath + animTplAddr, allowFail: true) == HeldLoad.Changed)
            Ready?.SetAnimShortName(shortNames.Value);
    }

    /// <param name="addr">empty for none any more</param>
    public async VeltTask LoadFadeConfig(EAnimTemplateType tplType, string? addr)
    {
        // Taken before the await, so that the numbers follow the order of the calls and not that
        // of their ends.
        var turn = ++fadeLoads[(int)tplType];
        // Stays null for an empty address, which then clears the slot of this type below.
        IAnimConfig? config = null;
        try
        {
            if (!string.IsNullOrEmpty(addr) && await ZResLoader.Instance.LoadAssetAsync<LoadedText>(FadeConfigPath + addr, (fadeSource ??= ZCancelSource.Rent()).CreateToken()) is { } file)
            {
                config = ZDensepack.Deserialize<ZAnimConfigRuntime>(file.Bytes);
                var loaded = file;
                ZResLoader.Instance.ReleaseAsset(ref loaded!);
            }
        }
        catch (ZCancelException)
        {
            // Like the failure below, a cancelled load leaves the config held so far in place.
            return;
        }
        catch (Exception e)
        {
            ZDebug.LogError("LoadFadeConfig error, tplType:{0}, addr:{1} err:{2}", tplType, addr, e.Message);
            return;
        }
        // If load 1 ends after load 2 has begun, 1 differs from 2 and its result is dropped, so an
        // older config cannot replace a newer one.
        if (turn != fadeLoads[(int)tplType])
            return;
        fadeConfig_[(int)tplType] = config;
        Ready?.SetFadeConfig(fadeConfig_);
    }

    /// <summary>Without it all bodies stand as high as their shoes make them.</summary>
    public async VeltTask LoadRaiseHeightConfig()
    {
        try
        {
            await raiseHeight.Load(RaiseHeightConfigPath);
        }
        catch (Exception e) when (e is not ZCancelException)
        {
            // A failure is only logged, so it does not break the wait in OnLoading; a cancellation
            // still passes through.
            ZDebug.LogError(e, e.Message);
        }
    }

    /// <summary>Shoes lift the body, but not where it lies or swims.</summary>
    public void ResetRaiseHeight()
    {
        // Other model types, and humans whose height config is not loaded, keep the height they
        // have.
        if (raiseHeight.Value is not { } config || Model.ModelType != EModelType.EHuman)
            return;
        var state = ControllerState;
        // Either a listed clip name or a listed base state is enough to set the height to 0; the
        // name may be null, so it is tested first.
        var isLow = state.baseClipName != null && config.NotNeedRaiseDict.Contains(state.baseClipName) || config.AnimBaseMask.Contains(state.baseStateEnum);
        Model.RenderComp?.SetRaiseHeight(isLow ? 0 : Model.GetAttr<float>(EAttrModelType.EModelMatRaiseHeight), (uint)EModelRenderMask.All);
    }

    void ReleaseAssets()
    {
        ZCancelSource.Return(ref cancelSource_);
        ZCancelSource.Return(ref fadeSource);
        shortNames.Release();
        raiseHeight.Release();
        // The numbers in fadeLoads are not reset, so a load begun after the release still gets a
        // higher one than those before.
        Array.Clear(fadeConfig_);
    }
}
