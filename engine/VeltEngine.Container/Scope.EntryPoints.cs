namespace VeltEngine.Container;

partial class Scope
{
    ITickable[] tickables = [];
    IPostTickable[] postTickables = [];

    /// <summary>Creates the entry points, then initializes them, both in the order of registration. Their ticks begin with the next frame.</summary>
    public void Start(List<Registration> registrations)
    {
        var entryPoints = new List<object>();
        foreach (var registration in registrations)
            if (registration.IsEntryPoint && registration.HasRole)
                entryPoints.Add(Get(registration));

        foreach (var entryPoint in entryPoints)
        {
            try
            {
                (entryPoint as IInitializable)?.Initialize();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
        }

        if (disposed)
            return;
        tickables = [.. entryPoints.OfType<ITickable>()];
        postTickables = [.. entryPoints.OfType<IPostTickable>()];
        if (tickables.Length > 0)
            FrameLoop.Attach<Update.ContainerTicks>(Tick);
        if (postTickables.Length > 0)
            FrameLoop.Attach<Update.ContainerPostTicks>(PostTick);
    }

    // One that fails does not keep the others from running.
    void Tick()
    {
        for (var i = 0; i < tickables.Length; i++)
            try
            {
                tickables[i].Tick();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
    }

    void PostTick()
    {
        for (var i = 0; i < postTickables.Length; i++)
            try
            {
                postTickables[i].PostTick();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
    }

    void StopTicks()
    {
        if (tickables.Length > 0)
            FrameLoop.Detach<Update.ContainerTicks>(Tick);
        if (postTickables.Length > 0)
            FrameLoop.Detach<Update.ContainerPostTicks>(PostTick);
        // A pass under way reads the arrays anew at every step and ends here.
        tickables = [];
        postTickables = [];
    }
}
