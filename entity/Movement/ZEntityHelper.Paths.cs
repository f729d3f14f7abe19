/*
 * Starts and ends the walk of an entity along a path. ApplyWayPoint writes the path into local
 * attributes and then tells CtrlWayPointComp; DiscardWayPoint takes back flag and index, makes the
 * entity idle and tells the same component.
 */
using DAraz.Pool.Collections;
using Zproto;

namespace Orvex.ZGame;

// Entities that walk an authored path.
partial class ZEntityHelper
{
    /// <summary>Sends an entity along a path. The path stays the caller's.</summary>
    public static void ApplyWayPoint(ZPathWayItem wayItem, ZEntity entity)
    {
        entity.SetAttr(EAttrLocalType.EIsWayPointMove, true);
        entity.SetAttr(EAttrLocalType.EWayPointIndex, 0);
        entity.SetAttr(EAttrLocalType.EWayPointSample, (int)wayItem.WayPointSample);
        // Empties the attribute's own list.
        entity.SetAttr<ZList<ZPathWayPoint>?>(EAttrLocalType.EWayPointList, null);
        // Fetched after the emptying and filled with clones, so the caller's points are not shared
        // with the entity.
        var points = entity.GetAttr<ZList<ZPathWayPoint>>(EAttrLocalType.EWayPointList);
        foreach (var point in wayItem.Points)
            points.Add(((ZPathWayPoint)point).Clone());
        entity.SetAttr(EAttrLocalType.EWayPointOriginalPos, wayItem.OriginalPos);
        // Comes last, so that the component finds the whole path in place.
        entity.GetComponent<CtrlWayPointComp>()?.OnApplyWayPoint();
    }

    /// <summary>
    /// Points, sample and original position are not reset here; the next ApplyWayPoint replaces
    /// them.
    /// </summary>
    public static void DiscardWayPoint(ZEntity entity)
    {
        entity.SetAttr(EAttrLocalType.EIsWayPointMove, false);
        entity.SetAttr(EAttrLocalType.EWayPointIndex, 0);
        entity.SetLocalAttrVirtualMoveType(EMoveType.MoveIdle);
        entity.GetComponent<CtrlWayPointComp>()?.OnDiscardWayPoint();
    }
}
