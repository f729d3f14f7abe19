/*
 * Derives the local walk, run and dash speeds of an entity as base speed times rate. Characters
 * take the base speeds from the global settings, monsters and NPCs from the table row of their
 * AttrId. A change of any of the six rate parts works all of them out again, and OnCreate does so
 * once at the start.
 */
using DAraz;
using Halvor;
using Halvor.Table;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Works out how fast an entity moves from its base speeds and what raises or lowers them.</summary>
public sealed class MoveVelocityWatcher : ZEntityAttrWatcher
{
    /// <summary>
    /// Each rate has two parts, one from the server and one set locally, and both are watched.
    /// AttrId is read below but does not start a calculation by itself.
    /// </summary>
    static readonly uint[] sCheckAttrIndex_ =
    [
        ZAttrCreator.ToIndex(EAttrType.AttrWalkVelocity), ZAttrCreator.ToIndex(EAttrType.AttrRunVelocity), ZAttrCreator.ToIndex(EAttrType.AttrDashVelocity),
        ZAttrCreator.ToIndex(EAttrLocalType.EAttrWalkVelocityFix), ZAttrCreator.ToIndex(EAttrLocalType.EAttrRunVelocityFix), ZAttrCreator.ToIndex(EAttrLocalType.EAttrDashVelocityFix),
    ];

    protected override uint[] CheckAttrIndex => sCheckAttrIndex_;

    protected override void OnCreate() => OnAttrChanged();

    public override void OnAttrChanged()
    {
        var id = Host.GetAttr<int>(EAttrType.AttrId);
        // The two parts are added and not multiplied: 2000 from the server and a fix of 0.1 give
        // 0.2 + 1 + 0.1 = 1.3. With both at 0 the rate is 1, the plain base speed.
        var walk = Rate(EAttrType.AttrWalkVelocity, EAttrLocalType.EAttrWalkVelocityFix);
        var run = Rate(EAttrType.AttrRunVelocity, EAttrLocalType.EAttrRunVelocityFix);
        var dash = Rate(EAttrType.AttrDashVelocity, EAttrLocalType.EAttrDashVelocityFix);
        // Entities of other types match no case, and nothing is written for them.
        switch (Host.EntType)
        {
            case EEntityType.EntChar:
                var global = ZGlobalMgr<Global>.Instance;
                Set(walk * global.WalkVelocity, run * global.RunVelocity);
                Host.SetAttr(EAttrLocalType.EDashVelocity, dash * global.DashVelocity);
                break;
            case EEntityType.EntMonster:
                // Without a row the error is logged and the speeds stay as they were.
                if (!MonsterTableBase.Rows.TryGetValue(id, out var monster, false))
                {
                    ZDebug.LogError("[ZMoveDataMgr.GetSpeed] Can not find monster:{0} in MonsterTable!", id);
                    break;
                }
                Set(walk * monster.WalkSpeed, run * monster.RunSpeed);
                Host.SetAttr(EAttrLocalType.EDashVelocity, dash * monster.DashSpeed);
                // The alert speed comes straight from the table; no rate is applied to it.
                Host.SetAttr(EAttrLocalType.EAlertVelocity, monster.AlertSpeed);
                break;
            case EEntityType.EntNpc:
                if (!NpcTableBase.Rows.TryGetValue(id, out var npc, false))
                {
                    ZDebug.LogError("[ZMoveDataMgr.GetSpeed] Can not find npc:{0} in NPCTable!", id);
                    break;
                }
                // Only walk and run are set for NPCs; the dash rate is not used for them.
                Set(walk * npc.WalkSpeed, run * npc.RunSpeed);
                break;
        }
    }

    /// <summary>The server sends ten-thousandths.</summary>
    float Rate(EAttrType type, EAttrLocalType fix) => Host.GetAttr<int>(type) * 0.0001f + 1 + Host.GetAttr<float>(fix);

    void Set(float walk, float run)
    {
        Host.SetAttr(EAttrLocalType.EWalkVelocity, walk);
        Host.SetAttr(EAttrLocalType.ERunVelocity, run);
    }
}
