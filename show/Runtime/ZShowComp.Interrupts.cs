using DAraz;

namespace Orvex.ZGame;

// What ends infos before their time. Whose host it is only matters when they start.
partial class ZShowComp
{
    /// <summary>Ends what this kind of end concerns, of one cast or, with 0, of all.</summary>
    public virtual void Interrupt(EShowInfoLifeCycleEndType lifeCycleEndType, long showUuid, bool isPassiveSkill)
    {
        var list = isPassiveSkill ? passiveInfoList_ : infoList_;
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            if (!list![i].IsStopped)
                list[i].Interrupt(lifeCycleEndType, showUuid);
    }

    /// <summary>The same for one show record; the category -1 stands for all.</summary>
    public virtual void InterruptBy(EShowInfoLifeCycleEndType lifeCycleEndType, long showId, int categoryId, long showUuid)
    {
        for (var i = InfoCount - 1; i >= 0; i--)
            if (infoList_![i] is { IsStopped: false } info && info.ShowId == showId && (categoryId == -1 || info.CategoryId == categoryId))
                info.Interrupt(lifeCycleEndType, showUuid);
    }

    /// <summary>A new stage begins. Loops of the very same one go on.</summary>
    public void InterruptSkillStage(long showUuid, int stageId, bool isPassiveSkill)
    {
        var list = isPassiveSkill ? passiveInfoList_ : infoList_;
        for (var i = (list?.Count ?? 0) - 1; i >= 0; i--)
            if (list![i] is { IsStopped: false } info && (!isPassiveSkill || info.ShowUuid == showUuid)
                && (info.IsStopLastFrameClip || info.LifeCycleConfig == EShowInfoLifeCycleEndType.EStage && !(info.IsLoopClip && info.IsContinueLoop(showUuid, stageId))))
                info.Stop();
    }

    /// <summary>A buff enters a stage that it is in.</summary>
    public void InterruptBuffReStage(long buffId, long buffUuid, int stageId)
    {
        for (var i = InfoCount - 1; i >= 0; i--)
        {
            if (infoList_![i] is not { IsStopped: false } info || info.ShowId != buffId || info.ShowUuid != buffUuid || info.CategoryId != stageId)
                continue;
            if (info.LifeCycleConfig == EShowInfoLifeCycleEndType.EParent || info.IsLoopClip)
                ZDebug.LogError($"请策划处理，Buff配置异常，会重复进入的阶段不应该有Parent生命周期或循环。buffId:{buffId} stageId:{stageId} infoType:{info.GetType().Name} life:{info.LifeCycleConfig} loop:{info.IsLoopClip}");
            if (info.LifeCycleConfig is EShowInfoLifeCycleEndType.EStage or EShowInfoLifeCycleEndType.EParent)
                info.Stop();
        }
    }
}
