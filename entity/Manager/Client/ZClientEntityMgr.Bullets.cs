/*
 * Makes client bullets in two steps. CreateBulletById gives out a uuid at once and puts the
 * request into addBulletCache_; trySummonClientBullet turns such a request into an entity. It
 * checks the tables, the view and the summoner before it creates anything, then fills in the
 * attributes and calls Init last. A uuid given out is therefore no promise that a bullet will
 * exist.
 */
using DAraz;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

// Bullets that fly on this client alone.
partial class ZClientEntityMgr
{
    const int StagesOfBullet = 100;

    /// <summary>
    /// Tells an entity that is still queued from one that never came into being;
    /// ZClientBulletEntMgr forgets a bullet only when it neither exists nor waits.
    /// </summary>
    public bool IsWaiting(long uuid) => addEntityCache_.ContainsKey(uuid) || addBulletCache_.ContainsKey(uuid);

    /// <returns>the uuid that the bullet will have; 0 if there is no such kind</returns>
    public long CreateBulletById(int bulletId, in ClientBulletEntParams param)
    {
        // Only bulletId is checked here, while trySummonClientBullet reads param.CfgId, so both
        // must carry the same id.
        if (!BulletTableBase.Rows.ContainsKey(bulletId))
            return 0;
        var data = ClientBulletData.Rent(bulletId, param);
        addBulletCache_.Add(data.Uuid, data);
        return data.Uuid;
    }

    static ZEntity? trySummonClientBullet(in ClientBulletData data)
    {
        var param = data.Params;
        // Both tables are looked up by this number: CfgId 2001 gives 200100.
        long stage = param.CfgId * StagesOfBullet;
        if (!BulletShapeTableBase.Rows.ContainsKey(stage))
        {
            ZDebug.LogError("bullet not in BulletShapeTable, id={0}", stage);
            return null;
        }
        if (!BulletRunTableBase.Rows.TryGetValue(stage, out var run, false))
        {
            ZDebug.LogError("bullet not in BulletRunTable, id={0}", stage);
            return null;
        }
        // The offset turns with the summoner: at (10, 0, 5), turned half round about Y, an offset
        // of (0, 1, 2) gives (10, 1, 3).
        var position = param.SummonerPos + param.SummonerRot * param.SummonerOffset;
        // Being out of view is an ordinary case and is not logged, unlike missing rows or a
        // missing summoner.
        if (!ZViewMgr.Instance.IsInView(position, false, false))
            return null;
        if (ZEntityMgr.Instance.GetEntity(param.SummonerId) is not { } summoner)
        {
            ZDebug.LogError("Summoner not exist, uuid={0} cfgId = {1}", param.SummonerId, param.CfgId);
            return null;
        }
        // Init is held back until the attributes are set, so that it finds them in place.
        if (ZEntityCreator.CreateEntity(data.Uuid, EEntityType.EntClientBullet, baseId: param.CfgId, sourceType: EEntitySourceType.EntitySourceClient, init: false) is not { } bullet)
            return null;
        var target = ZBattleUtils.GetTargetPos(param.TargetUuid, param.TargetPartId, run.DirectionType != 0);
        var rotation = param.SummonerRot * param.SummonerRotOffset;
        // Only a run with a direction type and a real target turns the bullet towards that target;
        // otherwise it keeps the summoner's rotation combined with its own offset.
        if (run.DirectionType != 0 && param.TargetUuid != 0)
            rotation = ZMathExtension.LookRotation(target - position, rotation);
        TakeFrom(bullet, summoner, param, position, target);
        Place(bullet, position, target, rotation.EulerAngles);
        // The block closes the writer before Init runs.
        using (var writer = AttrComponentUtil.GetWriterNotifyNo<AttrBulletComponent>(bullet))
            (writer.Value.CheckCode, writer.Value.TargetPos, writer.Value.CanMove, writer.Value.IsFake) = (param.CheckCode, target, true, true);
        if (bullet.Init())
            return bullet;
        // An entity that was created but could not be initialised has to be given back here, as
        // the caller only sees null.
        bullet.Recycle();
        return null;
    }

    static void TakeFrom(ZEntity bullet, ZEntity summoner, in ClientBulletEntParams param, Vector3 position, Vector3 target)
    {
        var layer = summoner.GetAttr<int>(EAttrType.AttrLayer);
        bullet.SetAttr(EAttrType.AttrState, (int)EActorState.ActorStateDefault);
        bullet.SetAttr(EAttrType.AttrTopSummonerId, param.TopSummonerId);
        bullet.SetAttr(EAttrType.AttrSummonerId, param.SummonerId);
        bullet.SetAttr(EAttrType.AttrCamp, param.Camp);
        // This is where the bullet starts, with the offset included, not param.SummonerPos.
        bullet.SetAttr(EAttrType.AttrSummonerPos, position);
        bullet.SetAttr(EAttrType.AttrBulletTargetPos, target);
        bullet.SetAttr(EAttrType.AttrBulletCantHit, false);
        bullet.SetAttr(EAttrType.AttrLayer, layer);
        bullet.SetAttr(EAttrType.AttrTopSummonerSkillSkin, param.SkinId);
        bullet.SetAttrTargetId(param.TargetUuid);
        bullet.SetAttrTargetPartId(param.TargetPartId);
        bullet.SetCampId(summoner.GetCampId(), WriteNotify.No);
        bullet.SetAttrScale(1, WriteNotify.No);
        // Without a player entity the right side is null, and the result is false.
        bullet.IsSameSceneDimension = layer == ZEntityMgr.Instance.PlayerEnt?.GetAttr<int>(EAttrType.AttrLayer);
    }

    static void Place(ZEntity bullet, Vector3 position, Vector3 target, Vector3 angles)
    {
        // Has to come before the target is set, because stand makes the entity's own position its
        // target.
        stand(bullet, position, angles);
        bullet.SetAttrTargetPos(target, WriteNotify.No);
    }
}
