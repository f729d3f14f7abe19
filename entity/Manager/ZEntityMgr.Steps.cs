/*
 * Drives a frame in three calls that must come in order: Update, PostUpdate, LateUpdate. Unless
 * the stage is loading, each hands its step to Run, which copies the entities into pass and calls
 * those with IsAfterUpdate behind the others. Update fills afterUpdateTmpList_, which the two
 * later steps reuse. LateUpdate ends the frame by letting ZEntityCreator work off its removals and
 * then its additions.
 */
using DAraz;
using Orvex.Physx;
using Orvex.Util;
using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

// The steps of a frame. Entities that matter less skip some frames and then make up for the time.
partial class ZEntityMgr
{
    readonly List<ZEntity> afterUpdateTmpList_ = new(16);
    /// <summary>
    /// One buffer for all steps, emptied after each; Run must therefore not be entered again from
    /// within a step.
    /// </summary>
    readonly List<ZEntity> pass = new(256);

    public void Update(float deltaTime)
    {
        ClearDestroying();
        afterUpdateTmpList_.Clear();
        if (StageMgr.Instance.IsLoading)
            return;
        foreach (var entity in entityDict_.Values)
            if (entity.IsAfterUpdate)
                afterUpdateTmpList_.Add(entity);
        Run(Step.Update, deltaTime);
    }

    public void PostUpdate(float deltaTime)
    {
        if (!StageMgr.Instance.IsLoading)
            Run(Step.PostUpdate, deltaTime);
    }

    public void LateUpdate(float deltaTime)
    {
        if (!StageMgr.Instance.IsLoading)
            Run(Step.LateUpdate, deltaTime);
        if (StageMgr.Instance.IsSwitching)
            return;
        ZEntityCreator.ProcessRemoveEntity();
        ZEntityCreator.ProcessAddEntity();
    }

    /// <summary>Entities add and remove others in their steps: who comes takes part in the next pass, who has gone in none.</summary>
    void Run(Step step, float deltaTime)
    {
        foreach (var entity in entityDict_.Values)
            if (!entity.IsAfterUpdate)
                pass.Add(entity);
        pass.AddRange(afterUpdateTmpList_);
        pass.AddRange(delayRemoveDict_.Keys);
        foreach (var entity in pass)
            if (!entity.IsDestroying)
                Run(step, entity, deltaTime);
        pass.Clear();
    }

    void Run(Step step, ZEntity entity, float deltaTime)
    {
        try
        {
            ref readonly var tag = ref entity.PureComponents.Get<ZPureUpdateTag>();
            if (step == Step.Update)
                Update(entity, in tag, deltaTime);
            else if (tag.NeedUpdate && step == Step.PostUpdate)
            {
                entity.PostUpdate(tag.DeltaTime);
                CallChangedWatchers(entity);
            }
            else if (tag.NeedUpdate)
                entity.LateUpdate(entity.UpdateFrameCount == 1 ? deltaTime : tag.DeltaTime);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, "uuid={0}, entType={1}, step={2}", entity.Uuid, entity.EntType, step);
        }
    }

    static void Update(ZEntity entity, in ZPureUpdateTag tag, float deltaTime)
    {
        // The ground may be missing just now.
        if (entity.IsPlayer && GamePhysics.Instance.IsSceneChanging)
            return;
        var interval = entity.UpdateFrameCount;
        // With UpdateTime still 0 the time since then would be the whole FrameTime, so the first
        // call gets the frame's deltaTime. An interval of 0 or less gives no update.
        if (interval == 1 || (interval > 1 && tag.UpdateTime == 0))
            entity.Update(deltaTime);
        else if (interval > 1 && (VeltEngine.Time.FrameCount - tag.CreateFrameCount) % interval == 0)
            entity.Update((float)(ZTimeUtils.FrameTime - tag.UpdateTime));
    }

    enum Step
    {
        Update,
        PostUpdate,
        LateUpdate,
    }
}
