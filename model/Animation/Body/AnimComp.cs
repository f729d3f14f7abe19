/*
 * Drives the controller of a body with templates, clip overrides and preloaded clips. Templates
 * are kept in slots by type, so they can be loaded while there is no controller, and OnLoaded
 * hands them over once it is found. Later loads touch the controller only when the slot has
 * changed. OnUnload disables the controller and lets go of slots and clip sets.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZAnim;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The animation of a body that is an object of the scene.</summary>
public class AnimComp : AnimCompBase
{
    /// <summary>By level of detail: poses are made every so many frames.</summary>
    static readonly int[] DIFF_FRAME_COUNTS = [0, 0, 0, 0, 2, 0];

    // What a body plays is held from its first load on.
    readonly HeldAsset<ZAnimTemplate>?[] templates = new HeldAsset<ZAnimTemplate>?[(int)EAnimTemplateType.Count];
    /// <summary>
    /// Made at their first load and cleared at unload, so the same sets serve the next load.
    /// </summary>
    HeldClips? skillClips_, tempSkillClips_, overrideClips_, modelPreloadClips_;

    /// <summary>How many clips of skills are ready, and of those that it has for a while.</summary>
    internal (int Own, int Temporary) SkillClips => (skillClips_?.Count ?? 0, tempSkillClips_?.Count ?? 0);
    /// <summary>
    /// Gathers the clips of successive PreloadClips calls until ClearPreloadClips gives the list
    /// back.
    /// </summary>
    ZList<AnimationClip>? preloadClips_;
    /// <summary>
    /// Read it through Controller, which also tests whether the object still lives.
    /// </summary>
    ZAnimController? controller_;

    /// <summary>Null while there is no body.</summary>
    public ZAnimController? Controller => controller_ is { } found && found ? found : null;

    public Animator? Animator => Controller?.AnimPlayer.Animator;

    public override AnimatorCullingMode CullingMode
    {
        get => base.CullingMode;
        set
        {
            // The base keeps the mode even without a body, and OnLoaded passes it on later.
            base.CullingMode = value;
            if (Controller is { } player)
                player.CullingMode = value;
        }
    }

    /// <summary>
    /// Index 4 gives 2 and the other levels give 0; in a cutscene the level does not matter.
    /// </summary>
    int FramesBetweenPoses => Model.InCutScene ? 0 : DIFF_FRAME_COUNTS[(int)CurrentLod];

    protected override void OnLoaded()
    {
        if (ZModelScenode.Find<ZAnimController>(Model.ModelGoComp?.ModelScenode) is not { } player)
            return;
        animController_ = controller_ = player;
        // A time set on the model before its body was there is taken over here, ahead of
        // base.OnLoaded.
        if (Model.TryGetAttr<float>(EAttrModelType.EModelAnimPersistTime, out var persistTime))
            persistTime_ = persistTime;
        player.Enabled = true;
        player.Speed = speed_;
        // At the EUi level the stored culling mode is passed over, and the body animates even when
        // it is not visible.
        player.CullingMode = CurrentLod == EModelLod.EUi ? AnimatorCullingMode.AlwaysAnimate : CullingMode;
        player.SetDiffUpdateFrameCount(FramesBetweenPoses);
        // Nothing is cleared here, as false marks the templates as new to this player; they go in
        // before the overrides that follow.
        AddTemplates(EAnimTemplateType.EBase, false);
        TellOf(player);
        ChangeAnimStateOverride();
        if (Model.GetAttr<AnimBaseData>(EAttrModelType.EModelAnimOverrideByName) is { } instead)
            ChangeOverrideBaseState(instead.clipNames, instead.states, instead.fadeDuration);
        base.OnLoaded();
    }

    protected override void OnUnload()
    {
        skillClips_?.Clear();
        tempSkillClips_?.Clear();
        overrideClips_?.Clear();
        modelPreloadClips_?.Clear();
        ClearPreloadClips();
        if (Controller is { } player)
            player.Enabled = false;
        // From here on Controller is null, so base.OnUnload no longer reaches the player through
        // it.
        controller_ = null;
        foreach (var template in templates)
            template?.Release();
        base.OnUnload();
    }

    protected override void OnLodChanged(EModelLod lastLod)
    {
        if (Controller is not { Enabled: true } player)
            return;
        var isHeld = !Mathf.Approximately(persistTime_, Running);
        player.PauseGraph = isHeld;
        player.SetDiffUpdateFrameCount(FramesBetweenPoses);
        // A held body has its graph paused, so its state is played once more for the new level; a
        // running one simply goes on.
        if (isHeld)
            PlayCurrentState(false, false);
    }

    public override async VeltTask LoadBaseTemplate(string? addr)
    {
        // Must be read before the load, which may fill the slot. A battle template already held
        // makes even a first base template count as a change, so the whole stack is rebuilt.
        var isChange = IsHeld(EAnimTemplateType.EBase) || IsHeld(EAnimTemplateType.EBattle);
        // An empty address leaves the base template as it is, whereas battle and ride templates
        // are released by one.
        if (!string.IsNullOrEmpty(addr) && await SlotOf(EAnimTemplateType.EBase).Load(addr) == HeldLoad.Changed)
            AddTemplates(EAnimTemplateType.EBase, isChange);
    }

    public override async VeltTask LoadBattleTemplate(string? addr, bool playCurrent) => await LoadTemplate(EAnimTemplateType.EBattle, addr, playCurrent);

    public override async VeltTask LoadRideTemplate(string? addr, bool playCurrent)
    {
        // Listeners hear of a ride template only when another one has come, not when it was
        // released or stayed the same.
        if (await LoadTemplate(EAnimTemplateType.ERide, addr, playCurrent) && !string.IsNullOrEmpty(addr))
            Model.FireEvent(EEventLocalType.RideAnimTemplateLoaded);
    }

    /// <returns>whether it is another one now</returns>
    async VeltTask<bool> LoadTemplate(EAnimTemplateType type, string? addr, bool playCurrent)
    {
        var slot = SlotOf(type);
        var wasHeld = IsHeld(type);
        bool isChanged;
        if (string.IsNullOrEmpty(addr))
        {
            // Releasing an empty slot changes nothing, so it must not restart the animation.
            isChanged = wasHeld;
            slot.Release();
        }
        else
            isChanged = await slot.Load(addr) == HeldLoad.Changed;
        if (!isChanged)
            return false;
        // A first template is added without clearing; a replaced or released one makes the
        // controller drop all and take the held ones again.
        AddTemplates(type, wasHeld);
        // The first argument is true only when a ride template was taken away.
        if (playCurrent)
            PlayCurrentState(string.IsNullOrEmpty(addr) && type == EAnimTemplateType.ERide, false);
        return true;
    }

    HeldAsset<ZAnimTemplate> SlotOf(EAnimTemplateType type) => templates[(int)type] ??= new();

    bool IsHeld(EAnimTemplateType type) => templates[(int)type]?.Value != null;

    /// <summary>Later ones go over those before. What comes new leaves the body in its state; what takes another's place lets it begin anew.</summary>
    void AddTemplates(EAnimTemplateType first, bool isChange)
    {
        if (isChange)
            Controller?.ClearAnimTemplate();
        // After a clear the loop starts at 0. Otherwise it starts at the new template and adds the
        // held ones behind it again, so they still lie over it.
        for (var i = isChange ? 0 : (int)first; i < templates.Length; i++)
            if (templates[i]?.Value is { } held)
                Controller?.AddAnimTemplate(held);
    }

    public override VeltTask PreLoadSkillClips(bool isTemp = false)
    {
        // With no names the method ends before the cancel below, so the other list goes on
        // loading.
        if (Model.GetAttr<ZList<string>>(isTemp ? EAttrModelType.EModelTempSkillAnimClips : EAttrModelType.EModelSkillAnimClips) is not { Count: > 0 } names)
            return VeltTask.Completed;
        // One of both lists loads at a time.
        (isTemp ? skillClips_ : tempSkillClips_)?.Cancel();
        // The ref picks the field itself, so a newly made set is stored in the one that was
        // chosen.
        return ((isTemp ? ref tempSkillClips_ : ref skillClips_) ??= new()).Load(names);
    }

    public override VeltTask PreloadOverrideClipByName() => (overrideClips_ ??= new()).Load(Model.GetAttr<AnimBaseData>(EAttrModelType.EModelAnimOverrideByName)?.clipNames);

    public override VeltTask PreloadModelPreloadClips() => (modelPreloadClips_ ??= new()).Load(Model.GetAttrModelPreloadClips());

    public override async VeltTask PreloadClips(ZList<string> clipNames, ZCancelSource cancelSource)
    {
        if (clipNames is not { Count: > 0 })
            return;
        // Loading into a list of its own means that preloadClips_ gains clips only after the await
        // has succeeded; finally returns this list in either case.
        var loaded = ZList<AnimationClip>.Rent(clipNames.Count);
        try
        {
            await ZAnimClipManager.Instance.PreloadClips(clipNames, loaded, cancelSource);
            preloadClips_ ??= ZList<AnimationClip>.Rent(clipNames.Count);
            foreach (var clip in loaded)
                preloadClips_.Add(clip);
        }
        finally
        {
            ZList.Return(ref loaded!);
        }
    }

    public override void ClearPreloadClips() => ZAnimClips.Return(ref preloadClips_);
}
