/*
 * Builds a container with the archetypes, brokers and systems of the entity framework, and lets a
 * test play the part of the game loop. The constructor registers, builds and then initializes the
 * systems. After that Create adds an entity to its archetype's collection, Update ticks the
 * systems once, EndFrame runs the work after the tick, and Destroy removes the entity. Errors
 * reported through the broker options gather in Errors, where a test can look for them.
 */
using Orvex;
using Orvex.ZGame;
using Orvex.ZGame.DI;
using Orvex.ZGame.Pure;
using Tiderun;
using Tiderun.Container;
using VeltEngine.Container;

namespace Ecs.Tests;

/// <summary>All archetypes and the framework's own systems. Entities are driven through their lives by hand.</summary>
sealed class World : IStageStatus, IDisposable
{
    readonly IObjectResolver scope;

    /// <param name="register">adds systems before the framework's own</param>
    /// <param name="services">get the queries that they ask for, too</param>
    public World(Action<IContainerBuilder>? register = null, params ReadOnlySpan<Type> services)
    {
        var builder = new ContainerBuilder();
        var options = builder.InstallTiderun();
        options.OnError = Errors.Add;
        builder.RegisterInstance(this).As(typeof(IStageStatus));
        builder.RegisterBroker<ZPureWriteDelayEvent>(options);
        builder.Register(typeof(ZPureEntityQuery<LifetimeComponent>), Lifetime.Singleton).AsInterfaces();
        GameScopeSetup__Generated__PureEntities.RegisterPureEntities(builder, options);
        register?.Invoke(builder);
        // Holds what is registered already, so that two services asking for the same query share
        // one registration.
        var queries = new HashSet<Type> { typeof(IPureEntityQuery<LifetimeComponent>) };
        foreach (var service in services)
        {
            builder.Register(service, Lifetime.Singleton).AsInterfaces();
            foreach (var parameter in service.GetConstructors()[0].GetParameters())
                if (parameter.ParameterType.Name.StartsWith("IPureEntityQuery") && queries.Add(parameter.ParameterType))
                    builder.Register(QueryOf(parameter.ParameterType), Lifetime.Singleton).AsInterfaces();
        }
        builder.RegisterEntryPoint<ZPureWriteDelayNotifySystem>();
        builder.RegisterEntryPoint<ZPureComponentStorageLifetimeSystem>();
        scope = builder.Build();
        // Initialized by hand, and after scope is set, because Get resolves through it.
        foreach (var system in Get<IEnumerable<IInitializable>>())
            system.Initialize();
    }

    public List<Exception> Errors { get; } = [];
    public bool IsSwitching { get; set; }
    public bool IsLoading => false;
    public bool IsResLoaded => true;

    public T Get<T>() => scope.Resolve<T>();

    public IEnumerable<IPureEntityCollection> Collections => Get<IEnumerable<IPureEntityCollection>>();

    public T Create<T>() where T : ZEntity, new() => Create(new T());

    /// <summary>Begins a life of an entity object.</summary>
    public T Create<T>(T entity) where T : ZEntity
    {
        // Joins the collection first, so listeners of the event published there find the entity in
        // it.
        Of(entity).Add(entity);
        Of(entity).Publish(new AfterCreateLegacyComponentEvent { Entity = entity });
        return entity;
    }

    public void Destroy(ZEntity entity)
    {
        // Leaves the collection before its storage is destroyed, so those told of the leaving
        // still find the components intact.
        Of(entity).Remove(entity);
        entity.PureComponents.OnDestroy();
    }

    /// <summary>
    /// Requires that the entity's kind is registered with a world, which is what gives its
    /// archetype a collection.
    /// </summary>
    public static IPureEntityCollection Of(ZEntity entity) => entity.EntityArchetype.EntityCollection!;

    public void Hear<T>(Action<PureComponentChangedEvent<T>> handler) where T : struct =>
        Get<ISubscriber<PureComponentChangedEvent<T>>>().Subscribe(handler);

    /// <summary>Runs the systems once, as if all these entities were updated in this frame.</summary>
    public void Update(float deltaTime, params ReadOnlySpan<ZEntity> entities)
    {
        // This tag marks an entity as due in this frame. It is cleared after the ticks, so a later
        // Update with other entities does not take these along.
        foreach (var entity in entities)
            entity.PureComponents.Get<ZPureUpdateTag>() = new() { NeedUpdate = true, DeltaTime = deltaTime };
        foreach (var system in Get<IEnumerable<ITickable>>())
            system.Tick();
        foreach (var entity in entities)
            entity.PureComponents.Get<ZPureUpdateTag>().NeedUpdate = false;
    }

    public void EndFrame() => Get<IPostTickable>().PostTick();

    public void Dispose() => scope.Dispose();

    static Type QueryOf(Type asked) =>
        asked.Assembly.GetType(asked.Namespace + ".Z" + asked.Name[1..])!.MakeGenericType(asked.GenericTypeArguments);
}
