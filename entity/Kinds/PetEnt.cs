using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(PetEnt__Storage))]
public sealed partial class PetEnt : ZEntity<PetEnt>
{
    public PetEnt() => (Buff, Skill, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntPet;

    public override int WatchCount => 3;

    public EPetFollowType FollowType { get; private set; }

    public bool IsFlying { get; private set; }

    public override void Recycle() => ZObjectPool<PetEnt>.Shared.Recycle(this);

    protected override void OnRegComponents()
    {
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<PetComp>();
        RegComponent<MoveModuleComp>();
        RegComponent<ClientBuffComp>();
    }

    protected override void OnRegStateActionComp()
    {
        RegComponent<ZStateMoveLevelComp>();
        RegComponent<ZStateMoveComp>();
        RegComponent<ZStateFollowComp>();
        RegComponent<ZStateSkillComp>();
        RegComponent<ZStateJumpComp>();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<HpAttrWatcher>();
        RegAttrWatcher<SceneDimensionAttrWatcher>();
        RegAttrWatcher<BuffListAttrWatcher>();
    }
}
