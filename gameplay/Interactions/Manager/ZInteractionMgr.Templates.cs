/*
 * Creates the templates that hosts offer, finds the one that a character uses, and keeps them in
 * sets by tag and by condition. Remember and Forget work out the keys from the template's
 * configuration, so that must be the same at both calls. A condition event looks up the set of its
 * type, and the scope of the event decides which templates in it are told.
 */
using DAraz.Pool;
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

// What is offered at the moment, by what it hangs on.
partial class ZInteractionMgr
{
    /// <summary>
    /// The key is the first number of a trigger condition, which is looked up as an
    /// EGlobalConditionType. A template with several conditions can stand in several sets.
    /// </summary>
    readonly Dictionary<int, HashSet<InteractionTemplate>> conditionTemplateSet_ = [];

    /// <summary>Of the templates of one tag only the nearest can be used.</summary>
    public Dictionary<int, HashSet<InteractionTemplate>> TemplateTagSetDict { get; } = [];

    public InteractionTemplate CreateTemplate(ZEntity host, InteractionLoadInfo info) => Create<ZDisInteractionTemplate>(host, info);

    public ZBeHitInteraction CreateBeHitTemplate(ZEntity host, InteractionLoadInfo info) => Create<ZBeHitInteraction>(host, info);

    public SubInteractionTemplate CreateSubTemplate(ZEntity host, InteractionLoadInfo info) => Create<SubInteractionTemplate>(host, info);

    /// <summary>The one that a character uses.</summary>
    public InteractionTemplate? GetCharInteractionTemplate(long uuid, int interactionCfgId, ZEntity character)
    {
        // Templates of static objects are found by uuid and position. The interaction's id plays
        // no part, but the character must already have its position id.
        if (ZEntity.UuidToEntType(uuid) == EEntityType.EntStaticObject)
            return staticInteractionDict_.GetValueOrDefault((uuid, character.GetStaticInteractionPosId()));
        if (ZEntityMgr.Instance.GetEntity(uuid) is not { } host || !host.PureComponents.Has<InteractionComponent>())
            return null;
        // Whole templates go before parts, and in both rounds those from the host's state go
        // before the dynamic ones. A part is found only if no whole template has the same id.
        return Find(host.GetInteractionDict()) ?? Find(host.GetDynamicInteractionDict()) ?? FindPart(host.GetInteractionDict()) ?? FindPart(host.GetDynamicInteractionDict());

        InteractionTemplate? Find(ZDictionary<int, IObjPooled>? templates) =>
            templates != null && templates.TryGetValue(interactionCfgId, out var found) ? (InteractionTemplate)found : null;

        // The dictionaries are searched by the id of the whole, so a part can only be found by
        // going through the templates one by one.
        InteractionTemplate? FindPart(ZDictionary<int, IObjPooled>? templates)
        {
            if (templates != null)
                foreach (var (_, whole) in templates)
                    if (((InteractionTemplate)whole).SubTemplates.Find(part => part.InteractionCfgId == interactionCfgId) is { } part)
                        return part;
            return null;
        }
    }

    /// <summary>
    /// A template without configuration gets into no set, and tag 0 means that it has no tag.
    /// </summary>
    internal void Remember(InteractionTemplate template)
    {
        if (template.InterCfg is not { } config)
            return;
        if (config.TagId != 0)
            Add(TemplateTagSetDict, config.TagId, template);
        foreach (var condition in config.TriggerCondition)
            Add(conditionTemplateSet_, condition[0], template);
    }

    internal void Forget(InteractionTemplate template)
    {
        if (template.InterCfg is not { } config)
            return;
        if (config.TagId != 0)
            Remove(TemplateTagSetDict, config.TagId, template);
        foreach (var condition in config.TriggerCondition)
            Remove(conditionTemplateSet_, condition[0], template);
    }

    void onReceiveConditionEvent(EGlobalConditionType type, long sourceUuid)
    {
        if (!conditionTemplateSet_.TryGetValue((int)type, out var concerned))
            return;
        var whose = ZConditionMgr.Instance.GetConditionEventType(type);
        // World and player events reach all templates of the set, an entity event only those on
        // the entity it came from: with source 7, a template whose host is 8 hears nothing.
        foreach (var template in concerned)
            if (whose is EConditionEventType.World or EConditionEventType.Player || whose == EConditionEventType.Entity && template.HostUuid == sourceUuid)
                template.OnTriggerCondition();
    }

    /// <summary>
    /// Takes the template from the pool of its concrete type and binds it to its host before
    /// anybody else gets it.
    /// </summary>
    static T Create<T>(ZEntity host, InteractionLoadInfo info) where T : InteractionTemplate
    {
        var template = ZObjectPool<T>.Shared.Rent();
        template.Init(host, info);
        return template;
    }

    static void Add(Dictionary<int, HashSet<InteractionTemplate>> sets, int key, InteractionTemplate template)
    {
        if (!sets.TryGetValue(key, out var templates))
            sets.Add(key, templates = []);
        // A set holds a template once, even if two of its conditions begin with the same number.
        templates.Add(template);
    }

    /// <summary>
    /// An unknown key is passed over, and a set that has become empty stays for later templates.
    /// </summary>
    static void Remove(Dictionary<int, HashSet<InteractionTemplate>> sets, int key, InteractionTemplate template) =>
        sets.GetValueOrDefault(key)?.Remove(template);
}
