using DAraz.Pool;
using Orvex.ZGame.Interaction;

namespace Orvex.ZGame;

/// <summary>
/// One interaction that one host offers. It looks whether the player may use it now, and is offered, or begins by itself, as long as that is so.
/// </summary>
public abstract class InteractionTemplate : IObjPooled
{
    readonly HashSet<long> interactionCharUuidSet_ = [];
    InteractionCheck interactionCheck_ = null!;
    InteractionTrigger interactionTrigger_ = null!;
    BoneTransformBinder sitPointBinder_;

    /// <summary>Null for a place of the scene that is no entity.</summary>
    public ZEntity? Host { get; private set; }

    public long HostUuid { get; private set; }

    public EInteractionTemplateState TemplateState { get; set; }

    public InteractionConfig? InterCfg { get; private set; }

    public int InteractionCfgId { get; private set; }

    public int ParentInteractionCfgId { get; private set; }

    /// <summary>Which of the places of its host it is; -1 where that does not matter.</summary>
    public int PosId { get; protected set; } = -1;

    /// <summary>Another one of the same tag is nearer.</summary>
    public bool IsTagFiltered { get; set; }

    public bool Inited { get; private set; }

    /// <summary>What has to be so before anything else is looked at. It is asked again when somebody tells of a change.</summary>
    public bool TriggerConditionMet { get; private set; }

    /// <summary>Who is doing it.</summary>
    public IReadOnlySet<long> InteractionCharUuidSet => interactionCharUuidSet_;

    /// <summary>Those that are offered in its place, in the order of the table.</summary>
    public List<SubInteractionTemplate> SubTemplates { get; } = [];

    protected abstract InteractionCheck Checks { get; }

    public void Init(ZEntity host, InteractionLoadInfo info)
    {
        Host = host;
        ParentInteractionCfgId = info.ParentInteractionCfgId;
        if (info.PosId != -1)
            host.Model?.ModelGoComp?.TryBindTransform($"sit_{info.PosId}_point", ref sitPointBinder_);
        OnInit(info.InteractionCfgId, host.Uuid);
    }

    public virtual bool Check() => interactionCheck_.CheckValid(this);

    public virtual void Trigger()
    {
        if (TemplateState != EInteractionTemplateState.ENotTrigger)
            return;
        TemplateState = EInteractionTemplateState.ETrigger;
        interactionTrigger_.DoTrigger(this);
    }

    public void EndTrigger() => interactionTrigger_.EndTrigger(this);

    /// <summary>The server has been asked.</summary>
    public void OnRequest()
    {
        TemplateState = EInteractionTemplateState.ERequest;
        RemoveUI(EInteractionTriggerType.EUI);
    }

    public void OnBegin()
    {
        TemplateState = EInteractionTemplateState.EIng;
        RemoveUI(EInteractionTriggerType.EUI);
    }

    public void OnRequestFail()
    {
        if (IsByItself)
            WaitForNextTime();
        else
            EndTrigger();
    }

    public void End() => WaitForNextTime();

    public void Abort() => WaitForNextTime();

    public void Reset() => TemplateState = EInteractionTemplateState.ENotTrigger;

    public virtual void Update(float deltaTime)
    {
        if (TemplateState == EInteractionTemplateState.ENotTrigger && Check())
            Trigger();
        if (TemplateState == EInteractionTemplateState.ETrigger && !Check())
            EndTrigger();
    }

    public void AddInteractionCharInfo(ZEntity? character)
    {
        if (Inited && character != null)
            interactionCharUuidSet_.Add(character.Uuid);
    }

    public void RemoveInteractionCharInfo(ZEntity? character)
    {
        if (character != null)
            interactionCharUuidSet_.Remove(character.Uuid);
    }

    public void OnTriggerCondition() => TriggerConditionMet = ZConditionMgr.Instance.CheckConditions(InterCfg?.TriggerCondition, HostUuid, false);

    public void TriggerSubTemplates()
    {
        foreach (var part in SubTemplates)
            if (part.Check())
                part.Trigger();
    }

    public void EndTriggerSubTemplates()
    {
        foreach (var part in SubTemplates)
            part.EndTrigger();
    }

    public virtual Vector3 GetHostPosition() => Host!.GetLocalAttrVirtualPos();

    public virtual Quaternion GetHostRotation() => Host!.GetLocalAttrVirtualRot();

    /// <summary>Zero where nobody can sit.</summary>
    public virtual Vector3 GetSitPosition() => sitPointBinder_.IsBound ? sitPointBinder_.Position : Vector3.Zero;

    public void OnRent() { }

    public virtual void OnRecycle()
    {
        if (Inited)
            EndTrigger();
        Inited = false;
        ZInteractionMgr.Instance.Forget(this);
        foreach (var part in SubTemplates)
            part.Recycle();
        SubTemplates.Clear();
        interactionCharUuidSet_.Clear();
        sitPointBinder_.Clear();
        (Host, HostUuid, InterCfg, InteractionCfgId, PosId) = (null, 0, null, 0, -1);
        IsTagFiltered = TriggerConditionMet = false;
        Reset();
    }

    public abstract void Recycle();

    protected void OnInit(int interactionCfgId, long hostUuid)
    {
        var interactions = ZInteractionMgr.Instance;
        (InteractionCfgId, HostUuid) = (interactionCfgId, hostUuid);
        interactions.TryGetInteractionConfig(interactionCfgId, out var config);
        InterCfg = config;
        interactionCheck_ = Checks;
        interactionTrigger_ = InteractionTrigger.Of(this);
        Reset();
        Inited = true;
        interactions.Remember(this);
        OnTriggerCondition();
        for (var i = 0; i < (config?.SubInteraction.Length ?? 0); i++)
            if (Host != null && !SubTemplates.Exists(part => part.InteractionCfgId == config!.SubInteraction[i]))
                SubTemplates.Add(interactions.CreateSubTemplate(Host, new(config!.SubInteraction[i], 0, interactionCfgId)));
    }

    /// <summary>Nobody has to press a button for it.</summary>
    bool IsByItself => InterCfg?.TriggerMode == EInteractionTriggerType.EExecute;

    /// <summary>What begins by itself does so again only after the player has been away.</summary>
    void WaitForNextTime()
    {
        TemplateState = IsByItself ? EInteractionTemplateState.ETrigger : EInteractionTemplateState.ENotTrigger;
        RemoveUI(EInteractionTriggerType.EContinuesUI);
    }

    void RemoveUI(EInteractionTriggerType mode)
    {
        if (InterCfg?.TriggerMode == mode)
            interactionTrigger_.RemoveUI(this);
    }
}
