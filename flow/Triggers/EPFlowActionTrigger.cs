namespace Weftwright.Logic;

/// <summary>
/// Stays on its node and reacts to occasions, which its kinds bring: each time its effects run if its conditions hold, and it may end
/// itself or the node.
/// </summary>
public partial class EPFlowActionTrigger
{
    readonly List<EPFlowEvaluator> runTimeEndCondition = [], runTimeTriggerCondition = [];
    readonly List<EPFlowAction> triggerEffects = [];
    protected readonly List<EPFlowAction> endEffects = [];

    protected float triggerElapsedTime;
    protected bool isFinished;

    /// <summary>The effects of an occasion are running; others that come meanwhile are none.</summary>
    protected bool triggerSuccess;

    /// <summary>Occasions, the present one included, whether its conditions held or not.</summary>
    internal int enterTriggeredCount;

    /// <summary>Occasions whose effects have run.</summary>
    internal int triggeredEffectCount;

    internal bool IsFinished => isFinished;

    /// <summary>Occasions count for nothing any more once effects have ended the trigger.</summary>
    protected bool IsOpen => IsRunning && !isFinished && !triggerSuccess;

    public override void OnEnter()
    {
        base.OnEnter();
        AddConditions(triggerRes!.endConditions, runTimeEndCondition);
        AddConditions(triggerRes.triggerConditions, runTimeTriggerCondition);
        AddEffects(triggerRes.triggerEffects, triggerEffects);
        AddEffects(triggerRes.endEffects, endEffects);
    }

    public override void OnTick(float deltaTime)
    {
        base.OnTick(deltaTime);
        if (!isFinished)
            triggerElapsedTime += deltaTime;
    }

    public override void OnLeave()
    {
        base.OnLeave();
        triggerElapsedTime = enterTriggeredCount = triggeredEffectCount = 0;
        isFinished = triggerSuccess = false;
        FreeConditions(runTimeEndCondition);
        FreeConditions(runTimeTriggerCondition);
        RetireAll(triggerEffects);
        RetireAll(endEffects);
    }

    /// <summary>One occasion.</summary>
    /// <returns>whether the effects ran</returns>
    protected bool TriggerEffect()
    {
        if (!IsOpen || CurrentFlow?.IsRunningNode(node) != true)
            return false;
        enterTriggeredCount++;
        if (!CheckCondition(runTimeTriggerCondition, true))
            return false;
        triggeredEffectCount++;
        Execute(triggerEffects);
        return true;
    }

    /// <summary>Whether this was the last occasion; then the end effects have run.</summary>
    protected bool TriggerEnd()
    {
        if (!IsOpen)
            return false;
        isFinished = CheckCondition(runTimeEndCondition, false);
        if (isFinished)
            Execute(endEffects);
        return isFinished;
    }

    /// <returns>whether the flow has something to notice</returns>
    protected bool StopActionTrigger() => StopActionTrigger(triggerRes!.finishTriggerMode, triggerRes.finishNodeIndex);

    /// <inheritdoc cref="StopActionTrigger()"/>
    protected bool StopActionTrigger(EPFlowFinishTriggerMode mode, int port)
    {
        switch (mode)
        {
            case EPFlowFinishTriggerMode.FinishNode:
                node!.SetEndPort(port);
                node.SetToFinish();
                return true;
            case EPFlowFinishTriggerMode.FinishAction:
                SetToFinish();
                return true;
            default:
                return false;
        }
    }

    /// <summary>One that ends the trigger, or its flow, is the last.</summary>
    protected void Execute(List<EPFlowAction> effects)
    {
        triggerSuccess = true;
        for (var i = 0; i < effects.Count && IsRunning && CurrentFlow?.IsStopSet() != true; i++)
            effects[i].Run();
        triggerSuccess = false;
    }

    protected void AddEffects(List<IEPFlowAction>? templates, List<EPFlowAction> effects)
    {
        foreach (var template in templates ?? [])
            if (Clone(template, node) is { } effect)
                effects.Add(effect);
    }

    void AddConditions(List<IEPFlowEvaluator>? templates, List<EPFlowEvaluator> conditions)
    {
        foreach (var template in templates ?? [])
            if (EPFlowCacheMgr.Instance.CloneFlowEvaluator(template as EPFlowEvaluator) is { } condition)
            {
                condition.trigger = this;
                condition.node = node;
                conditions.Add(condition);
            }
    }

    static void FreeConditions(List<EPFlowEvaluator> conditions)
    {
        foreach (var condition in conditions)
            EPFlowCacheMgr.Instance.FreeEvaluator(condition);
        conditions.Clear();
    }

    static bool CheckCondition(List<EPFlowEvaluator> conditions, bool result)
    {
        for (var i = 0; i < conditions.Count; i++)
            result = conditions[i].Join(result, i == 0);
        return result;
    }
}
