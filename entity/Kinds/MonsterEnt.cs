using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(MonsterEnt__Storage))]
public sealed partial class MonsterEnt : ZEntity<MonsterEnt>
{
    public MonsterEnt() => (Skill, Buff, Bullet, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntMonster;

    public override int WatchCount => 18;

    public EMonsterType MonsterType { get; private set; }

    public bool IsFlying { get; private set; }

    public override void Recycle() => ZObjectPool<MonsterEnt>.Shared.Recycle(this);
}
