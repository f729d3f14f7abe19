using System.Reflection;
using DAraz;
using DAraz.Interface;
using Orvex.Utility;
using Orvex.ZGame.DI;
using Tiderun;
using VeltEngine.Container;
using Zservice;

namespace Orvex.Core;

partial class Game
{
    /// <summary>Parts that managers play for the game alone; nobody gets a manager by them.</summary>
    static readonly Type[] interfacesExcludedFromDI_ =
    [
        typeof(ILifecycle), typeof(IInitAsync), typeof(IUpdate), typeof(ILateUpdate), typeof(IFixedUpdate),
        typeof(ILoginLogout), typeof(ISceneLifecycle), typeof(ICharEnterExit),
    ];

    readonly List<Action<IContainerBuilder>> diInstallers_ = [];
    readonly List<Action<IContainerBuilder, TiderunOptions>> tiderunDIInstallers_ = [];

    void registerAll()
    {
        var catalog = new TypeCatalog(typeof(Game).Assembly);
        var types = new ManagerTypes(catalog);
        registerDI(builder => builder.RegisterInstance(catalog));
        registerDI(TableInitUtility.RegisterTables);
        var last = ManagerList.Managers[^1];
        foreach (var manager in ManagerList.Managers.AsSpan(..^1))
            registerManager(types, manager);
        foreach (var flow in ManagerList.WorkFlows)
            if (types.Find(flow) is { } type)
                registerDI(type.GetMethod("BuildFromContainer")!.CreateDelegate<Action<IContainerBuilder>>());
        // It replaces the scope of a scene, which all others still use when they enter the next.
        registerManager(types, last);
        registerTiderunDI(ServiceRegister.RegisterAll);
    }

    void registerDI(Action<IContainerBuilder> install) => diInstallers_.Add(install);

    void registerTiderunDI(Action<IContainerBuilder, TiderunOptions> install) => tiderunDIInstallers_.Add(install);

    void registerManager(ManagerTypes types, (string Name, ManagerKind Kind) manager)
    {
        if (types.Find(manager.Name) is not { } type)
            return;
        var register = manager.Kind switch
        {
            ManagerKind.Container => nameof(registerManager),
            ManagerKind.Global => nameof(registerGlobalManager),
            _ => nameof(registerMonoGlobalManager),
        };
        typeof(Game).GetMethod(register, BindingFlags.Instance | BindingFlags.NonPublic, [])!
            .MakeGenericMethod(type).Invoke(this, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    /// <summary>The container makes it, gives it what it needs, and then it is the singleton of its class.</summary>
    void registerManager<T>() where T : class, ILifecycle => registerDI(builder =>
    {
        builder.Register(typeof(T), Lifetime.Singleton).AsSelf().AsInterfaces(interfacesExcludedFromDI_);
        builder.OnBuilt(container =>
        {
            var manager = container.Resolve<T>();
            if (!ZSingleton<T>.Install(manager))
                ZDebug.LogError("[Game] Duplicated manager instance: " + typeof(T).FullName);
            drivers_.Add(manager);
        });
    });

    void registerGlobalManager<T>() where T : class, ILifecycle => registerDI(builder => registerInstance(builder, ZSingleton<T>.Instance));

    void registerMonoGlobalManager<T>() where T : ZMonoSingleton<T> => registerDI(builder => registerInstance(builder, ZMonoSingleton<T>.Instance!));

    void registerInstance(IContainerBuilder builder, object manager)
    {
        builder.RegisterInstance(manager).AsSelf().AsInterfaces(interfacesExcludedFromDI_);
        builder.OnBuilt(_ => drivers_.Add(manager));
    }
}
