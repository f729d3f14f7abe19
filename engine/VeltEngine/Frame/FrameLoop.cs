namespace VeltEngine;

/// <summary>The frame as data: code outside the engine reads it, adds steps of its own and installs it again.</summary>
public static partial class FrameLoop
{
    static FrameStep root = Default();

    /// <summary>Number of the running frame from its very first step on; <see cref="Time.FrameCount"/> follows a little later.</summary>
    internal static int Frame { get; private set; }

    /// <summary>A copy, free to be changed.</summary>
    public static FrameStep Get() => Copy(root);

    /// <summary>Takes effect with the next frame.</summary>
    public static void Set(FrameStep root) => FrameLoop.root = Copy(root);

    /// <summary>Adds work to the step with this marker type, after what it does already. Starts with the next frame.</summary>
    public static void Attach<TStep>(Action work) => Change(typeof(TStep), update => update + work);

    public static void Detach<TStep>(Action work) => Change(typeof(TStep), update => update - work);

    internal static void Reset() => root = Default();

    internal static void Run()
    {
        Frame++;
        var frame = root;
        foreach (ref readonly var phase in frame.Steps.AsSpan())
        {
            if (phase.Type != typeof(FixedUpdate))
                Run(phase);
            else
                while (Time.AdvanceFixed())
                    Run(phase);
        }
    }

    static void Run(in FrameStep step)
    {
        if (step.Update != null)
        {
            try
            {
                step.Update();
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
        }
        foreach (ref readonly var inner in step.Steps.AsSpan())
            Run(inner);
    }

    static void Change(Type type, Func<Action?, Action?> change)
    {
        var copy = Copy(root);
        if (!Change(ref copy, type, change))
            throw new ArgumentException($"The frame has no step {type}.");
        root = copy;
    }

    static bool Change(ref FrameStep step, Type type, Func<Action?, Action?> change)
    {
        if (step.Type == type)
        {
            step.Update = change(step.Update);
            return true;
        }
        foreach (ref var inner in step.Steps.AsSpan())
            if (Change(ref inner, type, change))
                return true;
        return false;
    }

    static FrameStep Copy(FrameStep step)
    {
        step.Steps = Array.ConvertAll(step.Steps ?? [], Copy);
        return step;
    }
}
