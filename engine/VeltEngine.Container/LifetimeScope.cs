namespace VeltEngine.Container;

/// <summary>A container that lives on a scene object: built when the object wakes, disposed with it.</summary>
public class LifetimeScope : VeltBehaviour, IDisposable
{
    static readonly Stack<LifetimeScope> parents = new();

    Action<IContainerBuilder>? configure;
    Scope? container;

    /// <summary>Null before the scope is built and after it was disposed.</summary>
    public IObjectResolver Container => container!;

    protected virtual void Configure(IContainerBuilder b) => configure?.Invoke(b);

    protected override void Awake() => Build();

    /// <summary>Builds the container now rather than when the object wakes.</summary>
    public void Build()
    {
        if (container != null)
            return;
        var builder = new ContainerBuilder();
        Configure(builder);
        try
        {
            // Callbacks and entry points already reach the container through this component.
            builder.Build(parents.TryPeek(out var parent) ? parent.container : null, scope => container = scope);
        }
        catch
        {
            container = null;
            throw;
        }
    }

    /// <summary>Makes a built scope on an object of its own, below the parent's object if there is one.</summary>
    public static LifetimeScope Create(Action<IContainerBuilder> configure, string? name = null)
    {
        var node = new Scenode(name ?? nameof(LifetimeScope));
        node.SetActive(false);
        if (parents.TryPeek(out var parent))
            node.Transform.SetParent(parent.Transform, false);
        else
            DontDestroyOnLoad(node);
        var scope = node.AddComponent<LifetimeScope>();
        scope.configure = configure;
        try
        {
            scope.Build();
        }
        catch
        {
            Destroy(node);
            throw;
        }
        node.SetActive(true);
        return scope;
    }

    /// <summary>Scopes built until the result is disposed see everything of <paramref name="p"/>.</summary>
    public static IDisposable OverrideParent(LifetimeScope p)
    {
        parents.Push(p);
        return new ParentRegion();
    }

    /// <summary>Disposes the container and destroys the scene object.</summary>
    public void Dispose()
    {
        DisposeContainerOnly();
        if (this)
            Destroy(Scenode);
    }

    public void DisposeContainerOnly()
    {
        container?.Dispose();
        container = null;
    }

    protected override void OnDestroy() => DisposeContainerOnly();

    sealed class ParentRegion : IDisposable
    {
        bool left;

        public void Dispose()
        {
            if (!left)
                parents.Pop();
            left = true;
        }
    }
}
