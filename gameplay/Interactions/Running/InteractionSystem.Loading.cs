/*
 * Loads and unloads the templates that an entity offers, and notes in its InteractionComponent
 * what is loaded. The object's state picks a list from the entity's row, and TryLoadInteraction
 * makes templates of it if the host is valid and either near the player or free of the range
 * limit. A change of state unloads the old list and loads the new one. Dynamic interactions have a
 * dictionary of their own and are exchanged separately. Before templates are cleared, the
 * interactions of those who use them are ended.
 */
using DAraz;
using DAraz.Pool.Collections;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

// What entities offer: by their state, and what the server grants besides.
partial class InteractionSystem
{
    void Begin(ZPureEntity? created)
    {
        if (created is not ZEntity host)
            return;
        // Must come before loading, which reads this flag to decide whether distance counts.
        checkIgnoreRangeLimit(host);
        TryLoadInteraction(host);
    }

    void SetValid(ZEntity host)
    {
        using var writer = AttrComponentUtil.GetWriter<InteractionComponent>(host);
        writer.Value.IsValid = interactionManager_.CheckInteractionIsValid(host);
    }

    public void TryLoadInteraction(ZEntity host)
    {
        ref readonly var offered = ref host.PureComponents.Get<InteractionComponent>();
        // IsLoadInteraction keeps a second call from adding everything twice. The distance is
        // measured only where the range limit holds.
        if (!offered.IsValid || offered.IsLoadInteraction || !offered.IsIgnoreRangeLimit && !IsNear(host))
            return;
        using var writer = AttrComponentUtil.GetWriter<InteractionComponent>(host);
        // Set before the row is looked up, so a host with no row or list counts as loaded too and
        // isn't searched again until it has been unloaded.
        writer.Value.IsLoadInteraction = true;
        if (!TryGetRow(host, out var row) || !row.TryGetTemplateIDList(host.GetAttrObjState(), out var list))
            return;
        foreach (var info in list)
            if (!interactionManager_.TryGetInteractionConfig(info.InteractionCfgId, out var config))
                ZDebug.LogError("interactionCfg Id = {0} Is Null, host = {1}", info.InteractionCfgId, host.Uuid);
            else if (config.TriggerMode == EInteractionTriggerType.ESkill)
            {
                // What a blow begins goes into a list that onBeHit runs through. In the dictionary
                // for the others an id can stand only once, and a second one is logged and left
                // out.
                writer.Value.NeedBeHitCheck = true;
                writer.Value.AddBeHitTemplate(interactionManager_.CreateBeHitTemplate(host, info));
            }
            else if (writer.Value.InteractionDict?.ContainsKey(info.InteractionCfgId) == true)
                ZDebug.LogError("ZInteractionMgr LoadInteraction Conflict Uuid = {0} interactionCfgId = {1}", host.Uuid, info.InteractionCfgId);
            else
                writer.Value.AddInteractionTemplate(info.InteractionCfgId, interactionManager_.CreateTemplate(host, info));
    }

    public void TryUnLoadInteraction(ZEntity host)
    {
        if (!host.PureComponents.Get<InteractionComponent>().IsLoadInteraction)
            return;
        using var writer = AttrComponentUtil.GetWriterNotifyNo<InteractionComponent>(host);
        writer.Value.IsLoadInteraction = false;
        // Users are stopped while the templates are still in the dictionary; after the clearing
        // there would be none left to go through.
        onUnload(writer.Value.InteractionDict);
        writer.Value.ClearInteractionTemplate();
        if (writer.Value.BeHitList is { } begunByBlows)
        {
            // These templates are not in the dictionary, so onUnload hasn't reached them.
            foreach (var template in begunByBlows)
                onUnloadInteractionTemplate((InteractionTemplate)template);
            begunByBlows.Clear();
        }
        (writer.Value.NeedBeHitCheck, writer.Value.BeHitSkillId) = (false, 0);
    }

    void ChangeLoadInteraction(ZEntity host)
    {
        // Loading returns at once while the host counts as loaded, so unloading has to come first.
        TryUnLoadInteraction(host);
        TryLoadInteraction(host);
    }

    void OnAttrStateChanged(ZPureEntity entity)
    {
        if (entity is not ZEntity host || !host.PureComponents.Has<InteractionComponent>() || !TryGetRow(host, out _))
            return;
        // The new state may have another list, and with it another answer about the range limit.
        checkIgnoreRangeLimit(host);
        ChangeLoadInteraction(host);
    }

    void onDynamicInteractionIdChange(ZPureEntity entity)
    {
        if (entity is not ZEntity host || !host.PureComponents.Has<InteractionComponent>())
            return;
        // Everything granted is built anew, even what stays: from 3 and 4 to 4 and 5, the template
        // of 4 is replaced too, and whoever was using it is stopped.
        unloadDynamicInteraction(host);
        if (host.GetDynamicInteractionId() is not { } granted)
            return;
        using var writer = AttrComponentUtil.GetWriterNotifyNo<InteractionComponent>(host);
        foreach (var (id, _) in granted)
            writer.Value.AddDynamicInteractionTemplate(id, interactionManager_.CreateTemplate(host, new(id, 0, 0)));
    }

    void unloadDynamicInteraction(ZEntity host)
    {
        ref readonly var offered = ref host.PureComponents.Get<InteractionComponent>();
        onUnload(offered.DynamicInteractionDict);
        offered.ClearDynamicInteractionTemplate();
    }

    /// <summary>Nobody goes on with what is no longer there.</summary>
    void onUnload(ZDictionary<int, DAraz.Pool.IObjPooled>? templates)
    {
        if (templates == null)
            return;
        foreach (var (_, template) in templates)
        {
            onUnloadInteractionTemplate((InteractionTemplate)template);
            // Parts keep their own users, so stopping those of the whole isn't enough.
            foreach (var part in ((InteractionTemplate)template).SubTemplates)
                onUnloadInteractionTemplate(part);
        }
    }

    void onUnloadInteractionTemplate(InteractionTemplate template)
    {
        if (Player?.GetCharInteractingTemplate() == template)
            interactionManager_.AbortInteractionStage(template);
        // For the other users the stages are ended right here. Somebody who can't be found, or has
        // no stage list, is passed over.
        foreach (var uuid in template.InteractionCharUuidSet)
            if (ZEntityMgr.Instance.GetEntity(uuid) is { } character && character.GetInteractionStageDataList() is { } stages)
            {
                // Needs the stage list, so it runs before the list is cleared.
                endInteraction(stages, template, character);
                character.ClearInteractionStageData();
                character.SetInteractionStageIndex(0);
            }
    }

    void checkIgnoreRangeLimit(ZEntity host)
    {
        using var writer = AttrComponentUtil.GetWriter<InteractionComponent>(host);
        // Starts from false because the loop can only switch it on: a single interaction without
        // range limit frees the whole host from it.
        writer.Value.IsIgnoreRangeLimit = false;
        if (TryGetRow(host, out var row) && row.TryGetTemplateIDList(host.GetAttrObjState(), out var list))
            foreach (var info in list)
                writer.Value.IsIgnoreRangeLimit |= interactionManager_.TryGetInteractionConfig(info.InteractionCfgId, out var config) && config.IgnoreRangeLimit;
    }

    static void onBeHit(OnClientBeHitEvent blow)
    {
        if (!blow.Target.PureComponents.Has<InteractionComponent>() || blow.Target.PureComponents.Get<InteractionComponent>().BeHitList is not { } list)
            return;
        // Put on the host before any action starts, so that it can already be read there.
        blow.Target.SetInteractionBeHitSkillId(blow.HitInfo.Id);
        // What begins may change the host, and so the list.
        for (var i = 0; i < list.Count; i++)
            ((ZBeHitInteraction)list[i]).DoAction();
    }

    /// <summary>
    /// Compares squares, which saves the root: with a SqrMaxDis of 100, anything closer than 10
    /// would be near. Without a player nothing is.
    /// </summary>
    static bool IsNear(ZEntity host) =>
        Player is { } player && (player.GetLocalAttrVirtualPos() - host.GetLocalAttrVirtualPos()).SquaredLength < InteractionComponent.SqrMaxDis;

    /// <summary>
    /// The row may be used only after true; the exclamation mark merely quiets the compiler about
    /// null.
    /// </summary>
    bool TryGetRow(ZEntity host, out IEntityConfig row) => sceneConfigMgr_.TryGetEntityRow(host.ConfigUuid, out row!, host.EntId, host.SourceType, false);
}
