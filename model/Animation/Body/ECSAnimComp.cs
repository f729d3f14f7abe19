/*
 * Animates a crowd body, which is known by its ECS id. OnLoaded rents a controller for that id,
 * attaches the state templates held so far, registers the listeners and applies the overrides
 * before the base class finishes the setup; OnUnload gives back clips, templates and controller.
 * Templates may arrive before or after the body: they wait in their slot, and Attach puts them on
 * once there is a controller. Each group of clips has its own holder, so that one can be replaced
 * without touching the others.
 */
using DAraz;
using DAraz.Pool.Collections;
using VeltEngine;
using ZResource;

namespace Orvex.ZGame;

/// <summary>The animation of a body of the crowd.</summary>
public sealed class ECSAnimComp : AnimCompBase
{
    /// <summary>
    /// One slot for each number below Count, found by the number of the template type.
    /// </summary>
    readonly HeldStates[] templates = [.. Enumerable.Range(0, (int)EAnimTemplateType.Count).Select(_ => new HeldStates())];
    readonly HeldCrowdClips skillClips_ = new(), tempSkillClips_ = new(), overrideClips_ = new(), modelPreloadClips_ = new();
    /// <summary>
    /// Grows with each PreloadClips and is emptied as a whole by ClearPreloadClips.
    /// </summary>
    readonly List<Hash128> preloadClips_ = [];
    readonly Action<Hash128> detach;
    ECSAnimController? controller_;

    public ECSAnimComp() => detach = template =>
    {
        // A body that never stood has nothing to give back.
        if (ecsUID is not 0 and var uid)
            ECSModelResourceManager.RemoveStateTemplate(uid, template);
    };

    /// <summary>
    /// 0 means that there is no crowd body, be it that the component is missing or that it is of
    /// another kind.
    /// </summary>
    uint ecsUID => (Model.ModelGoComp as ECSModelGoComp)?.EcsUID ?? 0;

    protected override void OnLoaded()
    {
        // The base method is skipped too, since it needs a controller.
        if (ecsUID == 0)
            return;
        animController_ = controller_ = ECSAnimController.Rent(ecsUID);
        // The Speed setter could not reach a controller that did not exist yet.
        controller_.Speed = speed_;
        // If the attribute is there it replaces a value set earlier; otherwise that value stays.
        if (Model.TryGetAttr<float>(EAttrModelType.EModelAnimPersistTime, out var persistTime))
            persistTime_ = persistTime;
        // Templates that were loaded before the body came were passed over by Attach, so all slots
        // are gone through now.
        for (var type = EAnimTemplateType.EBase; type < EAnimTemplateType.Count; type++)
            Attach(type);
        TellOf(controller_);
        // This and the override by name act through Ready, so animController_ must be set by now.
        ChangeAnimStateOverride();
        if (Model.GetAttr<AnimBaseData>(EAttrModelType.EModelAnimOverrideByName) is { } instead)
            ChangeOverrideBaseState(instead.clipNames, instead.states, instead.fadeDuration);
        base.OnLoaded();
    }

    protected override void OnUnload()
    {
        skillClips_.Clear();
        tempSkillClips_.Clear();
        overrideClips_.Clear();
        modelPreloadClips_.Clear();
        ClearPreloadClips();
        // Templates are taken off while the controller is still rented.
        foreach (var template in templates)
            template.Release(detach);
        // animController_ refers to the same controller; base.OnUnload clears it, so the two calls
        // belong together.
        ECSAnimController.Return(ref controller_);
        base.OnUnload();
    }

    public override async VeltTask LoadBaseTemplate(string? addr)
    {
        if (await Load(EAnimTemplateType.EBase, addr))
            Attach(EAnimTemplateType.EBase);
    }

    public override async VeltTask LoadBattleTemplate(string? addr, bool playCurrent) => await LoadTemplate(EAnimTemplateType.EBattle, addr, playCurrent);

    public override async VeltTask LoadRideTemplate(string? addr, bool playCurrent)
    {
        // Taking the template away, with an empty address, fires no event.
        if (await LoadTemplate(EAnimTemplateType.ERide, addr, playCurrent) && !string.IsNullOrEmpty(addr))
            Model.FireEvent(EEventLocalType.RideAnimTemplateLoaded);
    }

    /// <returns>whether it is another one now</returns>
    async VeltTask<bool> LoadTemplate(EAnimTemplateType type, string? addr, bool playCurrent)
    {
        // Has to be worked out before the release, which empties the slot it looks at.
        var isRemoved = string.IsNullOrEmpty(addr) && templates[(int)type].Value != default;
        if (isRemoved)
            templates[(int)type].Release(detach);
        // Load is awaited in either case, but after a removal its result does not matter: the
        // removal is itself a change that needs Attach and perhaps a replay.
        if (!await Load(type, addr) && !isRemoved)
            return false;
        Attach(type);
        // Only getting off a mount skips the fade; a battle template that comes or goes is faded.
        if (playCurrent)
            PlayCurrentState(isRemoved && type == EAnimTemplateType.ERide, false);
        return true;
    }

    async VeltTask<bool> Load(EAnimTemplateType type, string? addr) => await templates[(int)type].Load(addr, false, detach) == HeldLoad.Changed;

    /// <summary>What one has in battle or on a mount goes over what one always has.</summary>
    void Attach(EAnimTemplateType type)
    {
        // The template stays in its slot until OnLoaded attaches it.
        if (controller_ == null)
            return;
        if (templates[(int)type].Value is var template && template != default)
            ECSModelResourceManager.AddStateTemplate(controller_.ECSUid, template, type == EAnimTemplateType.EBase);
        // Also reached with an empty slot, so that a removed template leads to a replay as well.
        controller_.MarkForceReplayState();
    }

    public override VeltTask PreLoadSkillClips(bool isTemp = false)
    {
        // Without names both lists stay as they are, and a load under way goes on.
        if (Model.GetAttr<ZList<string>>(isTemp ? EAttrModelType.EModelTempSkillAnimClips : EAttrModelType.EModelSkillAnimClips) is not { Count: > 0 } names)
            return VeltTask.Completed;
        // One of both lists loads at a time.
        (isTemp ? skillClips_ : tempSkillClips_).Cancel();
        // For temporary clips, a load of skillClips_ is cancelled and tempSkillClips_ is filled.
        // Cancel stops only what is loading; clips the other list already holds stay there.
        return (isTemp ? tempSkillClips_ : skillClips_).Load(names);
    }

    /// <summary>
    /// A missing attribute gives null, which Load treats like an empty list: the held clips stay.
    /// </summary>
    public override VeltTask PreloadOverrideClipByName() => overrideClips_.Load(Model.GetAttr<AnimBaseData>(EAttrModelType.EModelAnimOverrideByName)?.clipNames);

    public override VeltTask PreloadModelPreloadClips() => modelPreloadClips_.Load(Model.GetAttrModelPreloadClips());

    public override async VeltTask PreloadClips(ZList<string> clipNames, ZCancelSource cancelSource)
    {
        // Added to what is there, so a clip asked for twice stands in the list twice and is
        // released twice.
        if (clipNames is { Count: > 0 })
            preloadClips_.AddRange(await ECSModelResourceManager.LoadBatchClips([.. clipNames], cancelSource, true));
    }

    public override void ClearPreloadClips()
    {
        // Released before the list is emptied, since the hashes are needed for it.
        HeldCrowdClips.Release(preloadClips_);
        preloadClips_.Clear();
    }
}
