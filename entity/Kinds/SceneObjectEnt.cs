/*
 * Sets up a static object of the scene. OnPreInit relies on the base for the setup and then marks
 * the entity as static, and OnCreate leaves the choice of layer to SetConfiguredLayer.
 */
using DAraz.Pool;
using Orvex.ZGame.Pure;
using Zproto;

namespace Orvex.ZGame;

[ZPureComponentStorageType(typeof(SceneObjectEnt__Storage))]
public sealed partial class SceneObjectEnt : ZEntity<SceneObjectEnt>
{
    /// <summary>
    /// Skills and bullets are loaded for display with EBeAttack, unlike buffs, which use EAll.
    /// </summary>
    public SceneObjectEnt() => (Skill, Buff, Bullet) = (new(this, EShowLoadType.EBeAttack), new(this, EShowLoadType.EAll), new(this, EShowLoadType.EBeAttack));

    public override EEntityType EntType => EEntityType.EntSceneObject;

    /// <summary>
    /// Both watchers in OnRegAttrWatchers are counted here.
    /// </summary>
    public override int WatchCount => 2;

    public override CtrlCompBase? CtrlCompBase => GetComponent<EntityCtrlComp>();

    public override void Recycle() => ZObjectPool<SceneObjectEnt>.Shared.Recycle(this);

    protected override bool OnPreInit()
    {
        if (!base.OnPreInit())
            return false;
        // Set after the base call, so the base cannot overwrite it.
        IsStatic = true;
        return true;
    }

    protected override void OnCreate() => SetConfiguredLayer();

    protected override void OnRegComponents()
    {
        RegComponent<EntityCtrlComp>();
        RegComponent<ClientBuffComp>();
        RegComponent<ObjComp>();
        RegComponent<MaterialComp>();
        RegComponent<BuffComp>();
        RegComponent<HurtComp>();
        RegComponent<InsightComp>();
        RegComponent<MoveModuleComp>();
    }

    protected override void OnRegAttrWatchers()
    {
        RegAttrWatcher<HpAttrWatcher>();
        RegAttrWatcher<SceneDimensionAttrWatcher>();
    }
}
