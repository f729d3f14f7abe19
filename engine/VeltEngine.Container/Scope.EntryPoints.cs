namespace VeltEngine.Container;

partial class Scope
{
    ITickable[] tickables = [];
    IPostTickable[] postTickables = [];
    int builtInFrame;

    /// <summary>Creates the entry points, then initializes them, both in the order of registration.</summary>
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

        tickables = [.. entryPoints.OfType<ITickable>()];
        postTickables = [.. entryPoints.OfType<IPostTickable>()];
        if (tickables.Length + postTickables.Length == 0 || disposed)
            return;
        builtInFrame = Time.FrameCount;
        ScopeTicks.Add(this);
    }

    public void Tick()
    {
        if (Time.FrameCount == builtInFrame)
            return;
        for (var i = 0; i < tickables.Length; i++)
            tickables[i].Tick();
    }

    public void PostTick()
    {
        if (Time.FrameCount == builtInFrame)
            return;
        for (var i = 0; i < postTickables.Length; i++)
            postTickables[i].PostTick();
    }

    void StopTicks()
    {
        // A pass under way reads the arrays anew at every step and ends here.
        tickables = [];
        postTickables = [];
        ScopeTicks.Remove(this);
    }
}
