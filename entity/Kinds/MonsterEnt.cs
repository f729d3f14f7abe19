/*
 * Sets up a monster from its table row and handles its layer and death. OnPreInit lets the base
 * run, then reads type and flight from the monster table and body parts from the model table.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Halvor.Table;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

using EDisappearType = Zproto.EDisappearType;

[ZPureComponentStorageType(typeof(MonsterEnt__Storage))]
public sealed partial class MonsterEnt : ZEntity<MonsterEnt>
{
    public MonsterEnt() => (Skill, Buff, Bullet, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntMonster;

    public override int WatchCount => 18;

    public EMonsterType MonsterType { get; private set; }

    public bool IsFlying { get; private set; }

    public override void Recycle() => ZObjectPool<MonsterEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        if (!base.OnPreInit())
            return false;
        // A monster without a row cannot be used, so this fails the init before MonsterType and
        // IsFlying are assigned.
        if (!MonsterTableBase.Rows.TryGetValue(BaseId, out var row))
        {
            ZDebug.LogError("nonexist monster in MonsterTable, id={0}", BaseId);
            return false;
        }
        (MonsterType, IsFlying) = ((EMonsterType)row.MonsterType, row.IsFlying);
        // ModelId has to be set by now, which is why this follows the base call. A missing model
        // row does not fail the init.
        if (ModelTableBase.Rows.TryGetValue(ModelId, out var model))
            IsBodyPart = model.BodyParts.Length > 0;
        return true;
    }

    protected override void OnCreate() => Model!.SetAttrGoLayer(IsBoss ? ZLayerUtils.LAYER_BOSS : ZLayerUtils.LAYER_MONSTER);

    protected override void OnDisappear(EDisappearType disappearType)
    {
        // Only a death adds the buff, and it does so before the base handles the disappearance.
        if (disappearType == EDisappearType.EDisappearDead)
            ZEntityHelper.AddClientBuff(this, ZGlobalMgr<Global>.Instance.DeadChemicalBuff);
        base.OnDisappear(disappearType);
    }
}
