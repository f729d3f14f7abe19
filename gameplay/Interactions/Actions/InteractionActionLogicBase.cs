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

    public virtual bool InitConfig(InteractionActionConfigDataBase configData) => true;

    public virtual void InitStageData(InteractionActionDataBase data, InteractionTemplate template) { }

    public virtual bool Check(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => true;

    public void Begin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character)
    {
        data.StartTime = ZTimeUtils.FrameTime;
        data.MaxTime = data.ActionTypeCfg.MaxTime >= 1 ? data.StartTime + data.ActionTypeCfg.MaxTime / 1000f : 0;
        OnBegin(data, template, character);
    }

    public virtual bool CanEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) => true;

    public virtual void End(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    public virtual void Abort(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    public virtual void InteractionEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    public virtual void SyncStageBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    public virtual void SyncStageEnd(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    public bool IsTimeout(InteractionActionDataBase data) => data.MaxTime != 0 && ZTimeUtils.FrameTime > data.MaxTime;

    public virtual void EndTrigger(InteractionActionConfigDataBase configData, InteractionTemplate template) { }

    protected virtual void OnBegin(InteractionActionDataBase data, InteractionTemplate template, ZEntity character) { }

    /// <summary>Hair and clothes don't swing after a body that jumps.</summary>
    protected static void DisableDynamicBoneOneFrame(ZEntity character)
    {
        if (character.Model?.GetZModelComp<DynamicBoneComp>() is not { } swinging)
            return;
        swinging.SetDynamicBoneEnableForce(false);
        swinging.SetDynamicBoneEnableForce(true);
    }
}
