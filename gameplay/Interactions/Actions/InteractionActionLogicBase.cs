/*
 * Gives the kinds of action a common frame: most public steps pass to protected hooks, which do
 * nothing or agree unless a subclass overrides them. Begin does more, as it stamps the start and
 * the time limit before its hook runs, and IsTimeout later compares that limit with the frame
 * clock. CanEnd and the two sync steps have no hook and are overridden directly. What belongs to
 * one use is written to the data passed in, not to the logic.
 */
using Orvex.Util;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame.Interaction.Action;

/// <inheritdoc/>
public abstract class InteractionActionLogicBase : ZSystemBase, IInteractionActionLogic
{
    public virtual EInteractionAction ActionType => EInteractionAction.EInteractionActionNone;

    public virtual InteractionActionConfigDataBase NewConfigData() => new();

    public virtual InteractionActionDataBase NewData() => new();

    public bool InitConfig(InteractionActionConfigDataBase configData) => OnInitConfig(configData);

    public void InitStageData(InteractionActionDataBase data, InteractionTemplate template) => OnInitStageData(data, template);

    public bool Check(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnCheck(data, template, character);

    /// <summary>
    /// The times are set first, so OnBegin can read or change them. A subclass that needs the start
    /// time for a synced character has to call Begin, not OnBegin.
    /// </summary>
    public void Begin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        data.StartTime = ZTimeUtils.FrameTime;
        // The table holds milliseconds: with MaxTime 2500 and a start at 100 the limit is 102.5.
        // Anything below 1 gives 0, which switches the limit off.
        data.MaxTime = data.ActionTypeCfg.MaxTime >= 1 ? data.StartTime + data.ActionTypeCfg.MaxTime / 1000f : 0;
        OnBegin(data, template, character);
    }

    public virtual bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => true;

    public void End(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnEnd(data, template, character);

    public void Abort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnAbort(data, template, character);

    public void InteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => OnInteractionEnd(data, template, character);

    public virtual void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    public virtual void SyncStageEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    /// <summary>
    /// A MaxTime still at 0, as before Begin, never times out. Otherwise the limit itself is still
    /// in time and only a later frame is too late.
    /// </summary>
    public bool IsTimeout(InteractionActionDataBase data) => data.MaxTime != 0 && ZTimeUtils.FrameTime > data.MaxTime;

    public void EndTrigger(InteractionActionConfigDataBase configData, InteractionTemplate template) => OnEndTrigger(configData, template);

    protected virtual bool OnInitConfig(InteractionActionConfigDataBase configData) => true;

    protected virtual void OnInitStageData(InteractionActionDataBase data, InteractionTemplate template) { }

    protected virtual bool OnCheck(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => true;

    protected virtual void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    protected virtual void OnEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    protected virtual void OnAbort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    protected virtual void OnInteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    protected virtual void OnEndTrigger(InteractionActionConfigDataBase configData, InteractionTemplate template) { }

    /// <summary>Hair and clothes don't swing after a body that jumps.</summary>
    protected static void DisableDynamicBoneOneFrame(ZEntity character)
    {
        // Without a model or this component there is nothing to switch.
        if (character.Model?.GetZModelComp<DynamicBoneComp>() is not { } swinging)
            return;
        swinging.SetDynamicBoneEnableForce(false);
        swinging.SetDynamicBoneEnableForce(true);
    }
}
