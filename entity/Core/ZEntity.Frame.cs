using Orvex.Util;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

// The steps of a frame. An entity that matters less takes part in few of them.
partial class ZEntity
{
    int? updateFrameCount_;

    /// <summary>Every how many frames the entity updates. It is found anew after it came into view or left it, and after its body changed.</summary>
    public int UpdateFrameCount => updateFrameCount_ ??= IsPlayer || !ZViewMgr.IsWatching
        ? 1 : ZViewMgr.Instance.GetFrameCount(this, IsInView, IsStatic, Model is null or { LoadStatus: EModelLoadStatus.ENone });

    public void Update(float deltaTime)
    {
        SetEntityUpdateTag(true);
        battleLogicStageMgr_?.Update(deltaTime);
        EntityArchetype.Update(CompList, componentsOff_, deltaTime);
        StateMachine.Update(deltaTime);
        Model?.Update(deltaTime);
        foreach (var show in Shows)
            if (show is { Enabled: true })
                show.Update(deltaTime);
    }

    public void PostUpdate(float deltaTime)
    {
        watchers_.OnAttrChanged();
        Model?.PostUpdate(deltaTime);
    }

    public void LateUpdate(float deltaTime)
    {
        SetEntityUpdateTag(false);
        EntityArchetype.LateUpdate(CompList, deltaTime);
        Model?.LateUpdate(deltaTime);
    }

    public void CheckAttrChanged()
    {
        if (Attrs.HasAttrChanged())
            watchers_.OnAttrChanged();
    }

    public virtual void UpdateView(bool isInView)
    {
        IsInView = isInView;
        updateFrameCount_ = null;
    }

    void SetEntityCreateFrameCount(bool forLoading) =>
        PureComponents.Get<ZPureUpdateTag>().CreateFrameCount = VeltEngine.Time.FrameCount + (forLoading ? Random.Shared.Next(10) : 0);

    void SetEntityUpdateTag(bool needUpdate)
    {
        ref var tag = ref PureComponents.Get<ZPureUpdateTag>();
        tag.NeedUpdate = needUpdate;
        if (!needUpdate)
            return;
        var now = ZTimeUtils.FrameTime;
        tag.DeltaTime = tag.UpdateTime == 0 ? VeltEngine.Time.DeltaTime : (float)(now - tag.UpdateTime);
        tag.UpdateTime = now;
    }
}
