/*
 * Gives the player a client buff when a boss within BKDisplayDis, with him on its hate list, has
 * its guard broken. Each BreakShowEvent is handled by itself, and no state is kept between them.
 */
using Halvor;
using Halvor.Table;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Tells the player whom a boss near him fights that its guard has been broken, seen or not.</summary>
[RegisterService]
public sealed class BreakShowService : ZSystemBase
{
    public BreakShowService(ISubscriber<BreakShowEvent> breaks) => breaks.Subscribe(static broken => onBreakShow(broken.Target)).DisposeWith(this);

    static void onBreakShow(ZEntity target)
    {
        var global = ZGlobalMgr<Global>.Instance;
        // The length check protects the index 0 or 1 below, and the walk through the hate list
        // comes last.
        if (!target.IsBoss || ZEntityMgr.Instance.PlayerEnt is not { } player || global.BKClientBuff.Length < 2
            || (target.GetAttrGoPosition() - player.GetAttrGoPosition()).Length > global.BKDisplayDis
            || !IsAfter(player, target))
            return;
        // Entry 0 is for a boss inside the camera view, entry 1 for one outside; an id of 0 adds
        // nothing.
        var buff = global.BKClientBuff[CameraManager.Instance.CheckPointInCameraView(target.GetAttrGoPosition()) ? 0 : 1];
        if (buff != 0)
            ZEntityHelper.AddClientBuff(player, buff);
    }

    static bool IsAfter(ZEntity player, ZEntity boss)
    {
        var hated = boss.GetAttr<RepeatedField<HateInfo>?>(EAttrType.AttrHateList);
        // Without a list the comparison with null is false, so the loop is skipped.
        for (var i = 0; i < hated?.Count; i++)
            if (hated[i].Uuid == player.Uuid)
                return true;
        return false;
    }
}
