/*
 * Gathers the callbacks that fill the game's container. The constructor calls registerAll, which
 * only queues them; Init then hands both queues to the game's scope, which runs them while it
 * builds. Managers reach the drivers through callbacks that run once the container is built, and
 * so before Init starts the drivers.
 */
using DAraz;
using DAraz.Interface;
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
        registerDI(TableInitUtility.RegisterTables);
        registerListed();
        registerDI(NotificationHandlers.Register);
        // The scope runs this queue after the whole of the other one, wherever this line stands.
        registerTiderunDI(ServiceRegister.RegisterAll);
    }

    /// <summary>The managers and the flows of scene changes.</summary>
    partial void registerListed();

    void registerDI(Action<IContainerBuilder> install) => diInstallers_.Add(install);

    void registerTiderunDI(Action<IContainerBuilder, TiderunOptions> install) => tiderunDIInstallers_.Add(install);

    /// <summary>The container makes it, gives it what it needs, and then it is the singleton of its class.</summary>
    void registerManager<T>() where T : class, ILifecycle => registerDI(builder =>
    {
        builder.Register(typeof(T), Lifetime.Singleton).AsSelf().AsInterfaces(interfacesExcludedFromDI_);
        builder.OnBuilt(container =>
        {
            // Resolving makes the manager here, with all registrations already in place, so it can
            // ask for any of them whatever the order of the list.
            var manager = container.Resolve<T>();
            if (!ZSingleton<T>.Install(manager))
                ZDebug.LogError("[Game] Duplicated manager instance: " + typeof(T).FullName);
            drivers_.Add(manager);
        });
    });

    /// <summary>
    /// The singleton is fetched inside the callback, thus when the container is built and not when
    /// it is queued. It exists apart from the container, which only hands it out.
    /// </summary>
    void registerGlobalManager<T>() where T : class, ILifecycle => registerDI(builder => registerInstance(builder, ZSingleton<T>.Instance));

    void registerMonoGlobalManager<T>() where T : ZMonoSingleton<T> => registerDI(builder => registerInstance(builder, ZMonoSingleton<T>.Instance!));

    void registerInstance(IContainerBuilder builder, object manager)
    {
        builder.RegisterInstance(manager).AsSelf().AsInterfaces(interfacesExcludedFromDI_);
        builder.OnBuilt(_ => drivers_.Add(manager));
    }
}
