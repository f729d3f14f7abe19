/*
 * Keeps each entity's cell in step with its position and its view flags. getCellIdx picks the
 * cell; enterCell leaves the old one, joins the new one and tells ZEntityMgr whether that is in
 * view. Table entities are listed through InitCellUuid, all others by enterCell and leaveCell.
 * Without a grid nothing is listed.
 */
using DAraz;
using Zproto;

namespace Orvex.ZGame;

// Who is in which cell. Entities that the client makes from its tables stay listed while they do not exist.
partial class ZViewMgr
{
    /// <summary>Lists an entity of the tables, which comes into being when its cell comes into view.</summary>
    public void InitCellUuid(long uuid, Vector3 pos, IEntityConfig row)
    {
        // A position outside the map gives no cell, so the entity stays unlisted.
        if (grid_?[getCellIdx(pos, row.IsIndependentView, row.ClientFarCull)] is not { } cell)
            return;
        cell.Add(uuid);
        // IsNear needs this position while the entity does not exist. The first one for a uuid
        // stays.
        if (cell.Idx == ViewGrid.FarCullCell)
            farCullEntityPosDict_.TryAdd(uuid, pos);
    }

    public void AddEntityToView(ZEntity entity)
    {
        if (grid_ != null && !enterCell(entity, getCellIdx(entity)))
            LogOutside(entity);
    }

    public void RemoveEntityFromView(ZEntity entity) => leaveCell(entity);

    public bool IsInView(Vector3 pos, bool isIndependentView, bool clientFarCull) =>
        grid_ != null && grid_[getCellIdx(pos, isIndependentView, clientFarCull)] is { IsInView: true };

    /// <summary>
    /// Asks for the cell, not the distance: the far-cull cell stays in InView, so its entities
    /// count wherever they are.
    /// </summary>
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
        if (grid_ == null)
            return;
        // Read before enterCell leaves the old cell, so the error comes when the entity steps off
        // the map and not with each move outside.
        var wasInside = entity.ViewCellIdx >= 0;
        if (!enterCell(entity, getCellIdx(entity)) && wasInside)
            LogOutside(entity);
        // Such an entity keeps its cell when it moves, so Update has to measure its distance
        // again.
        farCullCellDirty_ |= entity.ViewCellIdx == ViewGrid.FarCullCell;
    }

    int getCellIdx(ZEntity entity) => getCellIdx(entity.GetLocalAttrVirtualPos(), entity.GetLocalAttrIsIndependentView(), entity.GetLocalAttrClientFarCull());

    /// <summary>
    /// Independent view wins over far culling, and the position matters only when neither is set.
    /// That last case needs a grid.
    /// </summary>
    int getCellIdx(Vector3 pos, bool isIndependentView, bool clientFarCull) =>
        isIndependentView ? ViewGrid.GlobalCell : clientFarCull ? ViewGrid.FarCullCell : grid_!.IndexAt(pos);

    /// <returns>False outside the map, where it is in no cell.</returns>
    bool enterCell(ZEntity entity, int cellIdx)
    {
        if (entity.ViewCellIdx == cellIdx)
            return true;
        // Leaving comes before the check of the new number, otherwise an entity off the map would
        // stay listed in its old cell.
        leaveCell(entity);
        if (!grid_!.Has(cellIdx))
            return false;
        var cell = grid_[cellIdx]!;
        if (IsListedByItself(entity))
            cell.Add(entity.Uuid);
        ZEntityMgr.Instance.EnterCell(entity, cellIdx, cell.IsInView);
        return true;
    }

    void LogOutside(ZEntity entity) =>
        ZDebug.LogError($"enterCell, uuid={entity.Uuid}, pos={entity.GetLocalAttrVirtualPos()}, serverPos={entity.GetAttrPos()} 非法的格子下标:{getCellIdx(entity)}, {grid_}");

    void leaveCell(ZEntity entity)
    {
        if (entity.ViewCellIdx < 0)
            return;
        if (IsListedByItself(entity))
            grid_?[entity.ViewCellIdx]?.Remove(entity.Uuid);
        ZEntityMgr.Instance.LeaveCell(entity);
    }

    /// <summary>
    /// The others are listed by InitCellUuid and must stay so when they cease to exist, or their
    /// cell could not bring them back.
    /// </summary>
    static bool IsListedByItself(ZEntity entity) => entity.SourceType == EEntitySourceType.EntitySourceServer || entity.IsSummon;
}
