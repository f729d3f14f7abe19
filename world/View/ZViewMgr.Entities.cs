using DAraz;
using Orvex.Core;
using Zproto;

namespace Orvex.ZGame;

// Who is in which cell. Entities that the client makes from its tables stay listed while they do not exist.
partial class ZViewMgr
{
    /// <summary>Lists an entity of the tables, which comes into being when its cell comes into view.</summary>
    public void InitCellUuid(long uuid, Vector3 pos, IEntityConfig row)
    {
        if (grid_?[getCellIdx(pos, row.IsIndependentView, row.ClientFarCull)] is not { } cell)
            return;
        cell.Add(uuid);
        if (cell.Idx == ViewGrid.FarCullCell)
            farCullEntityPosDict_.TryAdd(uuid, pos);
    }

    public void AddEntityToView(ZEntity entity)
    {
        if (grid_ != null)
            enterCell(entity, getCellIdx(entity.GetLocalAttrVirtualPos(), entity.GetLocalAttrIsIndependentView(), entity.GetLocalAttrClientFarCull()));
    }

    public void RemoveEntityFromView(ZEntity entity) => leaveCell(entity);

    public bool IsInView(Vector3 pos, bool isIndependentView, bool clientFarCull) =>
        grid_ != null && grid_[getCellIdx(pos, isIndependentView, clientFarCull)] is { IsInView: true };

    public bool IsInView(long uuid)
    {
        if (uuid == ZEntityMgr.Instance.PlayerUuid)
            return true;
        if (grid_ != null)
            foreach (var cell in grid_.InView)
                if (cell.Contains(uuid))
                    return true;
        return false;
    }

    void onPosChanged(ZEntity entity)
    {
        AddEntityToView(entity);
        farCullCellDirty_ |= entity.ViewCellIdx == ViewGrid.FarCullCell;
    }

    int getCellIdx(Vector3 pos, bool isIndependentView, bool clientFarCull) =>
        isIndependentView ? ViewGrid.GlobalCell : clientFarCull ? ViewGrid.FarCullCell : grid_!.IndexAt(pos);

    void enterCell(ZEntity entity, int cellIdx)
    {
        if (entity.ViewCellIdx == cellIdx)
            return;
        leaveCell(entity);
        if (grid_![cellIdx] is not { } cell)
        {
            ZDebug.LogError($"enterCell, uuid={entity.Uuid}, pos={entity.GetLocalAttrVirtualPos()}, serverPos={entity.GetAttrPos()} 非法的格子下标:{cellIdx}, {grid_}");
            return;
        }
        if (IsListedByItself(entity))
            cell.Add(entity.Uuid);
        entity.ViewCellIdx = cellIdx;
        if (entity.IsInView != cell.IsInView)
            SetInView(entity.Uuid, cell.IsInView);
    }

    void leaveCell(ZEntity entity)
    {
        if (entity.ViewCellIdx < 0)
            return;
        if (IsListedByItself(entity))
            grid_?[entity.ViewCellIdx]?.Remove(entity.Uuid);
        entity.ViewCellIdx = -1;
    }

    static bool IsListedByItself(ZEntity entity) => entity.SourceType == EEntitySourceType.EntitySourceServer || entity.IsSummon;
}
