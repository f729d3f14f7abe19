/*
 * Sets up a battle pet from its table row. OnPreInit reads the whole setup at once: the model and
 * movement flags, the follow type, and whether the pet is resident. OnCreate hands the last of
 * these on, together with the server time.
 */
using DAraz;
using DAraz.Pool;
using Halvor;
using Orvex.Utility;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(PetEnt__Storage))]
public sealed partial class PetEnt : ZEntity<PetEnt>
{
    /// <summary>
    /// Carried from OnPreInit to OnCreate, so the table is not looked up a second time.
    /// </summary>
    bool isResident;

    public PetEnt() => (Buff, Skill, Anim) = (new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EAll));

    public override EEntityType EntType => EEntityType.EntPet;

    /// <summary>
    /// The number of watchers in OnRegAttrWatchers.
    /// </summary>
    public override int WatchCount => 3;

    public EPetFollowType FollowType { get; private set; }

    public bool IsFlying { get; private set; }

    public override void Recycle() => ZObjectPool<PetEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        // An unknown BaseId fails the init. Otherwise a flying pet gets IsStickGround false and a
        // walking one gets true, so the two flags are opposites after this method.
        if (!BattlePetTableBase.Rows.TryGetValue(BaseId, out var row))
        {
            ZDebug.LogError("[PetEnt] can not find battle pet, id:{0}", BaseId);
            return false;
        }
        (IsStatic, IsStickGround, ModelId) = (false, !row.IsFlying, row.ModelID);
        (FollowType, IsFlying, isResident) = ((EPetFollowType)row.FollowType, row.IsFlying, row.IsResident);
        return true;
    }

    protected override void OnCreate()
    {
        Model!.SetAttrGoLayer(ZLayerUtils.LAYER_MONSTER);
        // The creation moment is server time, not the clock of this machine.
        PureComponents.SetCreateInfo(ZServerTime.Instance.GetServerTime(), isResident);
    }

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
