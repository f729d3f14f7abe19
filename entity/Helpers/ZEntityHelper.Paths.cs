/*
 * Starts and stops movement along way points by writing the path into entity attributes and then
 * telling CtrlWayPointComp. The attributes come first, so that the component finds them complete
 * when it is called.
 */
using DAraz.Pool.Collections;

namespace Orvex.ZGame;

public static partial class ZEntityHelper
{
    /// <summary>Sends an entity along a path. The path stays the caller's.</summary>
    public static void ApplyWayPoint(ZPathWayItem wayItem, ZEntity entity)
    {
        entity.SetAttr(EAttrLocalType.EIsWayPointMove, true);
        entity.SetAttr(EAttrLocalType.EWayPointIndex, 0);
        entity.SetAttr(EAttrLocalType.EWayPointSample, (int)wayItem.WayPointSample);
        entity.SetAttr(EAttrLocalType.EWayPointList, wayItem.Points);
        entity.SetAttr(EAttrLocalType.EWayPointOriginalPos, wayItem.OriginalPos);
        entity.GetComponent<CtrlWayPointComp>()?.OnApplyWayPoint();
    }

    public static void DiscardWayPoint(ZEntity entity)
    {
        // Only the flag is lowered; list, index and sample stay in the attributes until the next
        // ApplyWayPoint.
        entity.SetAttr(EAttrLocalType.EIsWayPointMove, false);
        entity.GetComponent<CtrlWayPointComp>()?.OnDiscardWayPoint();
    }
}
