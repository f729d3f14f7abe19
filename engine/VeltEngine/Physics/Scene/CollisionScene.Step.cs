using ZPhysx;

namespace VeltEngine.Physics;

/// <summary>
/// A step finds out who is in which trigger, and lets bodies fall that no code moves. Who came and went since the last one is
/// reported when somebody asks for it.
/// </summary>
partial class CollisionScene
{
    readonly record struct Pair(ulong Trigger, ulong Other);

    readonly HashSet<SceneCollider> triggers = [];
    readonly List<Pair> entered = [], left = [];
    HashSet<Pair> inside = [], found = [];
    StepTask? task;
    FallingBodies? falling;
    bool isStepping;

    public CCCallback? TriggerEntered, TriggerLeft;

    /// <summary>Triggers are looked for by this only.</summary>
    public void Watch(SceneCollider collider)
    {
        lock (changes)
            if (collider.IsTrigger)
                triggers.Add(collider);
            else
                triggers.Remove(collider);
    }

    /// <summary>Hands the work out as one task, which has to be run before the end of the step.</summary>
    public void Begin(bool handsOut, float deltaTime)
    {
        if (isStepping)
            return;
        TimeStep = deltaTime;
        isStepping = true;
        Refresh();
        task ??= new(this);
        task.IsWaiting = true;
        if (handsOut)
            options?.Submit?.Invoke(task.Handle);
    }

    public void End()
    {
        if (!isStepping)
            return;
        isStepping = false;
        task!.Run();
        found.RemoveWhere(task.IsGone);
        foreach (var pair in found)
            if (!inside.Contains(pair))
                entered.Add(pair);
        foreach (var pair in inside)
            if (!found.Contains(pair))
                left.Add(pair);
        (inside, found) = (found, inside);
        Fall();
    }

    /// <summary>All who entered come first: zones made of several pieces rely on that. Listeners may change the scene.</summary>
    public void ReportTriggers()
    {
        for (var i = 0; i < entered.Count; i++)
            if (Find<SceneCollider>(entered[i].Trigger) != null)
                TriggerEntered?.Invoke(Handle, entered[i].Trigger, entered[i].Other);
        entered.Clear();
        for (var i = 0; i < left.Count; i++)
            if (Find<SceneCollider>(left[i].Trigger) != null)
                TriggerLeft?.Invoke(Handle, left[i].Trigger, left[i].Other);
        left.Clear();
    }

    public static void RunTask(nint task) => LibraryObject.Find<StepTask>(task)?.Run();

    void Fall()
    {
        if (falling == null && !movers.Exists(actor => !actor.IsKinematic))
            return;
        Refresh();
        (falling ??= new(tree, options)).Step(movers, TimeStep);
    }

    void FindTriggers()
    {
        lock (changes)
        {
            found.Clear();
            foreach (var trigger in triggers)
                if (trigger.IsActive && trigger.IsPlaced)
                {
                    var search = new TriggerSearch(trigger, options, found);
                    tree.Query((trigger.Min + trigger.Max) / 2, (trigger.Max - trigger.Min) / 2, ref search);
                }
        }
    }

    sealed class StepTask(CollisionScene scene) : LibraryObject
    {
        public readonly Predicate<Pair> IsGone = pair => scene.slots.Find(pair.Trigger) == null || scene.slots.Find(pair.Other) == null;

        public volatile bool IsWaiting;

        public void Run()
        {
            lock (this)
            {
                if (!IsWaiting)
                    return;
                IsWaiting = false;
                try
                {
                    scene.FindTriggers();
                }
                catch (Exception e)
                {
                    // It may run on a thread that nobody watches.
                    EngineConsole.LogException(e);
                }
            }
        }
    }

    readonly struct TriggerSearch(SceneCollider trigger, SceneOptions? options, HashSet<Pair> found) : IColliderVisitor
    {
        public float Reach => 0;

        public void Visit(SceneCollider other)
        {
            if (other.IsActive && !other.IsTrigger && (other.Actor != trigger.Actor || trigger.Actor.IsStatic)
                && (options == null || options.Collisions[trigger.SimulationGroup % SceneOptions.Groups].Contains(other.SimulationGroup))
                && trigger.Overlaps(other))
                found.Add(new(trigger.Handle, other.Handle));
        }
    }
}
