using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>A monster turns its head to whom it is after, and a line warns the player and who is with him.</summary>
public sealed class MonsterTargetAttrWatcher : ZEntityAttrWatcher
{
    static readonly uint[] sCheckAttrIndex_ = [ZAttrCreator.ToIndex(EAttrType.AttrTargetUuid)];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    public override void OnAttrChanged()
    {
        var target = Host.GetAttr<long>(EAttrType.AttrTargetUuid);
        Host.Model?.SetAttr(EAttrModelType.EModelHeadIKTargetUuid, target);
        if (ZEntityMgr.Instance.GetEntity(target) is { } enemy && (enemy.IsPlayer || ZCampMgr.Instance.IsTeam(ZEntityMgr.Instance.PlayerEnt, enemy)))
            ZEntityHelper.AddClientBuff(Host, ZGlobalMgr<Global>.Instance.MonsterTargetLineBuff);
    }
}
