namespace VeltEngine.Entities;

/// <summary>Work that is done on entities once a frame, at its place in a <see cref="SystemGroup"/>.</summary>
public abstract class EntitySystem
{
    readonly List<EntityQuery> queries = [];
    bool isRunning, needsMatch;

    public EntityWorld World { get; private set; } = null!;
    public EntityStore Store => World.Store;
    public bool Enabled { get; set; } = true;

    /// <summary>Jobs that write what the system reads.</summary>
    public JobHandle Dependency { get; set; }

    internal SystemGroup? Group { get; set; }

    protected virtual void OnCreate() { }
    protected virtual void OnStartRunning() { }
    protected virtual void OnUpdate() { }
    protected virtual void OnStopRunning() { }
    protected virtual void OnDestroy() { }

    /// <summary>Keeps a query, which decides with the others whether there is work: see <see cref="OnlyWithMatchesAttribute"/>.</summary>
    protected EntityQuery Keep(QueryBuilder query)
    {
        queries.Add(query.Build());
        return queries[^1];
    }

    internal void Create(EntityWorld world)
    {
        World = world;
        needsMatch = GetType().IsDefined(typeof(OnlyWithMatchesAttribute), true);
        OnCreate();
    }

    internal void Update()
    {
        var runs = Enabled && (!needsMatch || HasMatches());
        if (runs != isRunning)
        {
            isRunning = runs;
            if (runs)
                OnStartRunning();
            else
                OnStopRunning();
        }
        if (runs)
            OnUpdate();
    }

    internal void Destroy()
    {
        if (isRunning)
            OnStopRunning();
        isRunning = false;
        OnDestroy();
    }

    bool HasMatches()
    {
        foreach (var query in queries)
            if (!query.IsEmpty)
                return true;
        return false;
    }
}
