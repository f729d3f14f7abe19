namespace ZPhysx.Velt;

public static partial class PhysxContext
{
    /// <summary>Brings what moved in the game into the scene.</summary>
    public static void PreSimulate()
    {
        foreach (var manager in Managers)
            Guard(manager, static m => m.PreSimulate());
    }

    public static void BeginSimulate(float dt) => defaultScene_?.BeginSimulate(dt);

    /// <summary>The memory must stay until the step has ended.</summary>
    public static void BeginSimulate(float dt, nint scratchBuffer, uint scratchBufferSize) => defaultScene_?.BeginSimulate(dt, scratchBuffer, scratchBufferSize);

    public static void EndSimulate() => defaultScene_?.EndSimulate();

    /// <summary>Brings what moved in the scene back into the game, and tells who came into which trigger.</summary>
    public static void PostSimulate()
    {
        foreach (var manager in Managers)
            Guard(manager, static m => m.PostSimulate());
        defaultScene_?.ProcessEvents();
        defaultScene_?.GcUpdate(1);
        DefaultMeshCollection.ProcessDispose();
    }

    /// <summary>A whole step at once.</summary>
    public static void PhysicsUpdate(float dt)
    {
        if (defaultScene_ == null)
            return;
        PreSimulate();
        BeginSimulate(dt);
        EndSimulate();
        PostSimulate();
    }

    /// <summary>The step belongs to the frame: one manager that fails must not cost the picture.</summary>
    static void Guard(IPhysxManager? manager, Action<IPhysxManager> work)
    {
        try
        {
            if (manager != null)
                work(manager);
        }
        catch (Exception e)
        {
            HandleCallbackException(e);
        }
    }
}
