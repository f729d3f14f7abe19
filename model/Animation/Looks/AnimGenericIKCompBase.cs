/*
 * Works out the direction in which a creature should look. FindWay takes the target from an
 * attribute of the model and gives the way to it if state, distance and angle allow. The limits
 * come from the table row that OnLoaded puts into Config, so callers check Config first.
 */
using Halvor;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Knows whom a creature is after, and whether it can look there.</summary>
public abstract class AnimGenericIKCompBase : ZModelComp
{
    /// <summary>
    /// Counted in body sizes: a radius of 1 and a length of 6 give max(1, 3) * 5 = 15.
    /// </summary>
    const float HandleDistance = 5;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.EBody;
    public override bool IsValid => Model.ModelType != EModelType.EWeapon;

    private protected ModelSpecialTableBase? Config { get; private set; }

    bool IsFree => (EActorState)Model.GetAttrState() is EActorState.ActorStateDefault or EActorState.ActorStateSkill;

    /// <summary>
    /// An angle set on the model wins. Without one a skill gives 0, and since FindWay asks for less
    /// than this, the creature then looks at nobody.
    /// </summary>
    float Reach => Model.GetAttr<int>(EAttrModelType.EModelHeadIKAngle) is not 0 and var own ? own
        : (EActorState)(Model.Host?.GetLocalAttrState() ?? 0) == EActorState.ActorStateSkill ? 0 : Config!.LookAtAngle;

    /// <returns>null when there is nobody, or too far or behind</returns>
    private protected Vector3? FindWay(Vector3 from, Vector3 ahead)
    {
        if (Model.GetAttr<long>(EAttrModelType.EModelHeadIKTargetUuid) is not (not 0 and var uuid) || ZEntityMgr.Instance.GetEntity(uuid)?.Model is not { ModelGoComp: not null } target)
            return null;
        var way = target.GetLookAtPosition() - from;
        return IsFree && way.Length < Config!.LookAtDistance && Vector3.Angle(ahead, way) < Reach ? way : null;
    }

    /// <summary>Looks go so far that it does not matter from where.</summary>
    private protected static float ReachOf(ModelGoCompBase body) => Math.Max(body.Radius, body.Length / 2) * HandleDistance;

    /// <summary>
    /// Config stays null when the model has no template or the template no row.
    /// </summary>
    protected override void OnLoaded()
    {
        if (ZModelTableMgr.Instance.TryGetModelTmpletId(Model.GetAttr<int>(EAttrModelType.EModelID), out var id) && ModelSpecialTableBase.Rows.TryGetValue(id, out var config))
            Config = config;
    }

    protected override void OnUnload() => Config = null;
}
