namespace VeltEngine.Behaviors;

/// <summary>Takes trees on by one step whenever it is told to, never by itself.</summary>
public sealed class BehaviorTicker : Behaviour
{
    /// <summary>Null until somebody needs it, and after its end.</summary>
    public static BehaviorTicker? Instance { get; private set; }

    public static BehaviorTicker Create()
    {
        if (Instance != null)
            return Instance;
        var node = new Scenode(nameof(BehaviorTicker));
        VeltObject.DontDestroyOnLoad(node);
        return Instance = node.AddComponent<BehaviorTicker>();
    }

    public bool IsTreeEnabled(BehaviorTree tree) => tree is { IsOn: true, Source: not null };

    public void Tick(BehaviorTree tree)
    {
        if (IsTreeEnabled(tree))
            tree.Source!.Tick();
    }

    private protected override void OnEnd() => Instance = null;
}
