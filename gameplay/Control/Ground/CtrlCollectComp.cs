/*
 * Starts the pick-up action that the collection table gives for the interaction target, turns the
 * player towards it and stops the movement, all once on entry.
 */
using Halvor;
using Orvex.Utility;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Bends down to what the player picks up.</summary>
public sealed class CtrlCollectComp : ZPlayerCtrlComponent
{
    public override void Init(EActorState fromState)
    {
        base.Init(fromState);
        if (ZEntityMgr.Instance.GetEntity(Host.GetInteractionUuid()) is not { } target)
            return;
        if (!CollectionTableBase.Rows.TryGetValue(target.BaseId, out var row, false))
        {
            DAraz.ZDebug.LogError("nonexist collection in CollectionTable, id={0}", target.BaseId);
            return;
        }
        Host.Model.SetAttrActionInfo(row.PickActionID);
        // Without its height the way gives a level rotation, so the body does not tilt towards a
        // target that lies higher or lower.
        var way = target.GetLocalAttrVirtualPos() - Host.GetLocalAttrVirtualPos();
        way.Y = 0;
        Host.MoveModuleComp!.MoveComp.SimpleRotGo(ZMathExtension.LookRotation(way.Normalized, Host.GetLocalAttrVirtualRot()), 0);
        MoveContext.Reset();
    }
}
