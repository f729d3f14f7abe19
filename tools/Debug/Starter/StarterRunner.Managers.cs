/*
 * Fills diInstallers_ with what goes into the container; register itself resolves nothing.
 * StarterRunner.init calls it first and then runs the installers while the container is
 * configured. Callbacks after the build resolve the managers and fill initList and asyncInitList,
 * which init runs later: the first right after the build, the second once resources, quality and
 * Lua are ready. Managers that are needed before there is a container go through
 * registerGlobalManager and get their Init during the build instead.
 */
using DAraz;
using DAraz.Interface;
using Halvor.Rendering;
using Orvex.Hud;
using Orvex.Module;
using Orvex.Physx;
using Orvex.ZAnim;
using Orvex.ZEffect;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZInput;
using Orvex.ZUi;
using Quilmet.ZRpc;
using Tiderun;
using VeltEngine;
using VeltEngine.Container;
using ZPhysx.Velt;
using ZResource;
using ZRpc;

namespace Orvex.Development;

// Which managers take part, and in what order.
partial class StarterRunner
{
    /// <summary>
    /// Must be complete before init builds the scope, since the entries are walked only there, in
    /// this order.
    /// </summary>
    readonly List<Action<IContainerBuilder, TiderunOptions>> diInstallers_ = [];
    /// <summary>
    /// Filled by initSingleton. The entries are awaited one by one, so a later one can rely on what
    /// an earlier one loaded.
    /// </summary>
    readonly List<Func<VeltTask>> asyncInitList = [];
    readonly List<Action> initList = [];

    void register()
    {
        // Global because init asks DIScopeManager.Instance to build the very container that would
        // otherwise have to make it.
        registerGlobalManager<DIScopeManager>();
        diInstallers_.Add((builder, _) => TableInitUtility.RegisterTables(builder));
        diInstallers_.Add((builder, _) => builder.Register(typeof(WorldNetworkController), Lifetime.Singleton).AsSelf());
        diInstallers_.Add((builder, _) => builder.Register(typeof(ZRpcBasedPathFindingService), Lifetime.Singleton).As(typeof(IPathFindingService)));
        diInstallers_.Add((builder, _) => Zservice.NotificationHandlers.Register(builder));
        // Only Init is queued here. init awaits this loader's InitAsync by name, ahead of
        // asyncInitList, so that the tables find it ready.
        registerManager<ZResLoader>(loader => loader.Init());
        registerManager<MeshCookFactory>();
        registerManager<GamePhysics>();
        registerManager<ZRpcCallRegister>();
        registerManager<ZRpcFactory>();
        registerManager<ZRpcCtrl>();
        registerWithLoading<TableInitUtility>();
        registerWithLoading<SceneConfigMgr>();
        registerWithLoading<ZGameConfig>();
        registerWithLoading<ProfessionConfigMgr>();
        registerManager<ZCurveMgr>();
        registerGlobalManager<ZWorld>();
        registerManager<ZEntityMgr>();
        registerManager<ZModelLodManager>();
        registerGlobalManager<ZModelManager>();
        registerManager<SteerMgr>();
        registerManager<ZModelMeshMgr>();
        registerManager<ZModelCombineTexMgr>();
        registerManager<ZIgnoreMgr>();
        registerWithLoading<ZStatusSwitchMgr>();
        registerManager<ZInputManager>();
        registerManager<ZMouseManager>();
        registerManager<ZTouchManager>();
        registerManager<ZInputMapModeMgr>();
        registerManager<PlayerInputController>();
        registerManager<ZUiRoot>();
        registerManager<LuaManager>();
        registerManager<ZAnimClipManager>();
        registerGlobalManager<ZEffectManager>();
        registerManager<MiniMapManager>();
        registerManager<HudMgr>();
        registerManager<ZLogicCache>();
        registerManager<ZModelStringPool>();
        registerManager<ZInteractionMgr>();
        registerGlobalManager<ZVegetationMgr>();
        registerManager<GoalGuideMgr>();
        registerManager<ZCampMgr>();
        registerManager<CameraManager>();
        registerManager<ZParkourDataMgr>();
        registerManager<ZUiEffectMgr>();
        registerWithLoading<ZBattleDataMgr>();
        registerManager<ZClientEntityMgr>();
        registerManager<TerrainVTMgr>();
        registerManager<ZConditionMgr>();
        registerManager<SceneSwitchController>();
        registerManager<StageMgr>();
        registerManager<ZViewMgr>();
        registerManager<ZTimeEventSchedulerService>();
        registerManager<ZCfgTimerService>();
        registerManager<QuestMgr>();
        registerGlobalManager<TerrainsMgr>();
        registerManager<ZModelMaterialMgr>();
        registerManager<SkillControlDataMgr>();
        registerManager<ZPathFindingMgr>();
        // Portraits in the screens, and the characters' faces.
        registerManager<ZModel2RT>();
        registerWorkFlows();
    }

    void registerWorkFlows()
    {
        // Each pass has its own build variable, so each closure keeps its own workflow. The
        // options are dropped, as these builders take only the container builder.
        foreach (var build in (Action<IContainerBuilder>[])
            [ReqSwitchSceneOnOldSceneSubWorkFlow.BuildFromContainer, EnterNewSceneSubWorkFlow.BuildFromContainer, TeleportSubWorkFlow.BuildFromContainer, LocalSwitchWorkFlow.BuildFromContainer,
                RequestTransferWorkFlow.BuildFromContainer, NotifyRequestTransferWorkFlow.BuildFromContainer, NotifyTeleportWorkFlow.BuildFromContainer, DirectEnterSceneWorkFlow.BuildFromContainer])
            diInstallers_.Add((builder, _) => build(builder));
    }

    void registerManager<T>() where T : class, ILifecycle => registerManager<T>(static manager => manager.Init());

    /// <summary>
    /// InitAsync goes to asyncInitList, so it starts after the queued Init calls, the resource
    /// loader and Lua.
    /// </summary>
    void registerWithLoading<T>() where T : class, ILifecycle, IInitAsync => registerManager<T>(static manager => manager.Init(), static manager => manager.InitAsync());

    /// <summary>The container makes it; it is initialized when all are there.</summary>
    void registerManager<T>(Action<T>? init, Func<T, VeltTask>? asyncInit = null) where T : class, ILifecycle => diInstallers_.Add((builder, _) =>
    {
        builder.Register(typeof(T), Lifetime.Singleton).AsSelf().AsInterfaces();
        // Resolving needs a finished container, so it waits for the build. It also brings the
        // manager to life when nobody else asks for it.
        builder.OnBuilt(container => initSingleton(container, init, asyncInit));
    });

    void initSingleton<T>(IObjectResolver container, Action<T>? init, Func<T, VeltTask>? asyncInit) where T : class, ILifecycle
    {
        var manager = container.Resolve<T>();
        // Queued and not called, so that Init of one manager can reach others that are resolved
        // after it.
        if (init != null)
            initList.Add(() => init(manager));
        if (asyncInit != null)
            asyncInitList.Add(() => asyncInit(manager));
        if (!ZSingleton<T>.Install(manager))
            ZDebug.LogError("[Game] Duplicated manager instance: " + typeof(T).FullName);
    }

    /// <summary>Others use it before there is a container: it is initialized while that is built.</summary>
    void registerGlobalManager<T>() where T : class, ILifecycle => diInstallers_.Add((builder, _) =>
    {
        // The container hands out the instance that already exists, so ZSingleton and injection
        // lead to the same object.
        builder.RegisterInstance(ZSingleton<T>.Instance).AsSelf().AsInterfaces();
        // Runs before init starts on initList, so this Init cannot count on managers that are
        // initialized from that list.
        builder.OnBuilt(static _ => ZSingleton<T>.Instance.Init());
    });
}
