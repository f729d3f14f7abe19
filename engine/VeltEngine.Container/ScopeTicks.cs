namespace VeltEngine.Container;

/// <summary>The container's two steps in the frame, which serve all living scopes.</summary>
static class ScopeTicks
{
    sealed class Ticks;
    sealed class PostTicks;

    static readonly List<Scope> scopes = [];

    public static void Add(Scope scope)
    {
        scopes.Add(scope);
        Install();
    }

    public static void Remove(Scope scope) => scopes.Remove(scope);

    static void Install()
    {
        var root = FrameLoop.Get();
        if (Array.Exists(root.Steps[(int)FramePhase.Update].Steps, step => step.Type == typeof(Ticks)))
            return;
        Append(ref root.Steps[(int)FramePhase.Update], typeof(Ticks), () => Run(scope => scope.Tick()));
        Append(ref root.Steps[(int)FramePhase.LastUpdate], typeof(PostTicks), () => Run(scope => scope.PostTick()));
        FrameLoop.Set(root);
    }

    static void Append(ref FrameStep phase, Type type, Action update) =>
        phase.Steps = [.. phase.Steps ?? [], new FrameStep { Type = type, Update = update }];

    // An exception ends the pass of its scope; the next frame runs it from the start.
    static void Run(Action<Scope> pass)
    {
        for (var i = 0; i < scopes.Count; i++)
        {
            try
            {
                pass(scopes[i]);
            }
            catch (Exception e)
            {
                EngineConsole.LogException(e);
            }
        }
    }
}
