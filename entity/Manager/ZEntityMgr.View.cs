using Zproto;

namespace Orvex.ZGame;

// Who comes into view or leaves it, and whose body is awaited before a new scene is shown.
partial class ZEntityMgr
{
    readonly HashSet<long> firstEnterEntitySet_ = new(512);
    ZEventHandler<long>? onModelLoadFinished_;

    /// <summary>Everything that stood in the scene at the start has its body.</summary>
    public bool IsLoadFinish => firstEnterEntitySet_.Count == 0;

    public bool IsFirstAppearEntity(long uid) => firstEnterEntitySet_.Contains(uid);

    /// <summary>The cell of this uuid came into view.</summary>
    public void EnterView(long uuid)
    {
        if (TryGetEntity(uuid, out var entity))
            entity.UpdateView(true);
        else
            ZClientEntityMgr.Instance.EnterView(uuid);
    }

    /// <summary>The cell of this uuid left the view. What only the client knows goes with it.</summary>
    public void ExitView(long uuid)
    {
        if (TryGetEntity(uuid, out var entity) && (entity.SourceType == EEntitySourceType.EntitySourceServer || entity.IsSummon))
            entity.UpdateView(false);
        else
            ZClientEntityMgr.Instance.ExitView(uuid);
    }

    /// <summary>The entity has come into another cell.</summary>
    public void EnterCell(ZEntity entity, int viewIdx, bool inView)
    {
        entity.ViewCellIdx = viewIdx;
        if (inView == entity.IsInView)
            return;
        if (inView)
            EnterView(entity.Uuid);
        else
            ExitView(entity.Uuid);
    }

    public void LeaveCell(ZEntity entity) => entity.ViewCellIdx = -1;

    /// <summary>The player has arrived: all that waits for its creation is created.</summary>
    public void OnFirstAppear()
    {
        ZEntityCreator.ProcessAddEntity();
        firstEnterEntitySet_.Clear();
        foreach (var entity in entityDict_.Values)
            if (entity is { EntType: EEntityType.EntSceneObject or EEntityType.EntZone, Model.LoadStatus: EModelLoadStatus.ELoading })
                firstEnterEntitySet_.Add(entity.Uuid);
        if (!IsLoadFinish)
            ZWorld.Instance.RegWorldEvent(EEventLocalType.ModelLoadFinished, onModelLoadFinished_ ??= new(OnModelLoadFinish));
    }

    public void OnModelLoadFinish(long uuid)
    {
        if (firstEnterEntitySet_.Remove(uuid) && IsLoadFinish)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.ModelLoadFinished, onModelLoadFinished_!);
    }

    void StopWaitingForModels()
    {
        if (!IsLoadFinish)
            ZWorld.Instance.UnregWorldEvent(EEventLocalType.ModelLoadFinished, onModelLoadFinished_!);
        firstEnterEntitySet_.Clear();
    }
}
