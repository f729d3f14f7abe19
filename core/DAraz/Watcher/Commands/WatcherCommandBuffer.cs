namespace DAraz.ZWatcher;

/// <summary>
/// The events of one pass over synchronized data. They run when the pass is over, so that every handler sees the data in
/// its final state.
/// </summary>
public sealed class WatcherCommandBuffer
{
    readonly List<WatcherCommand> commands = [];

    public void AddCommand(in WatcherCommand command) => commands.Add(command);

    /// <summary>Drops what a pass that failed has left behind. To be called before each pass.</summary>
    public void Clear() => commands.Clear();

    /// <summary>Runs the commands in their order. A handler's error ends the run, and the commands after it are lost.</summary>
    public void Execute()
    {
        try
        {
            foreach (var command in commands)
                command.Execute();
        }
        finally
        {
            commands.Clear();
        }
    }
}
