namespace VeltEngine.Behaviors;

/// <summary>The tasks and variables of one tree, which can serve one owner after the other.</summary>
/// <param name="owner">null for nobody</param>
public sealed partial class TreeSource(BehaviorTree? owner)
{
    readonly Dictionary<string, SharedVariable> variables = [];
    TreeTask[] tasks = [];
    bool hasAborts;

    /// <summary>Grows when the tasks are stopped.</summary>
    int runs;

    public BehaviorTree? Owner { get; internal set; } = owner;

    public string Name { get; set; } = "";

    public TreeData Data { get; set; } = new();

    /// <summary>How often it has been ticked.</summary>
    internal long Ticks { get; private set; }

    public SharedVariable? GetVariable(string name) => variables.GetValueOrDefault(name);

    internal void Tick()
    {
        if (tasks.Length == 0)
            return;
        Ticks++;
        var (run, root) = (runs, tasks[0]);
        if (hasAborts)
            root.Recheck();
        if (root.Step() == TreeStatus.Running || run != runs)
            return;
        var tree = Owner!;
        Complete();
        tree.EndRun();
    }

    /// <summary>Breaks off what runs. All tasks end, whatever one of them does.</summary>
    internal void Stop()
    {
        runs++;
        if (tasks is not [{ IsActive: true } root, ..])
            return;
        try
        {
            root.Stop();
        }
        finally
        {
            Complete();
        }
    }

    void Complete()
    {
        foreach (var task in tasks)
            task.OnBehaviorComplete();
    }
}
