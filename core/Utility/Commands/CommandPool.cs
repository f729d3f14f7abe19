namespace Orvex.Utility;

/// <summary>The last edits, to step back and forward through. Who registers a command has carried it out already.</summary>
public sealed class CommandPool(int maxCommandCount)
{
    readonly Stack<Command> toRedoStack = [];
    readonly int maxCommandCount = maxCommandCount;
    readonly Deque<Command> toUndoDeque = new(maxCommandCount);

    public CommandPool() : this(1) { }

    public int TotalCommandCount => toUndoDeque.Count;
    public int ToUndoCommandCount => toUndoDeque.Count;
    public int ToRedoCommandCount => toRedoStack.Count;

    /// <summary>Forgets what was taken back, and the oldest edit when there are too many.</summary>
    public void Register(Command command)
    {
        toRedoStack.Clear();
        if (toUndoDeque.Count == maxCommandCount)
            toUndoDeque.RemoveHead();
        toUndoDeque.AddTail(command);
    }

    public void Undo()
    {
        if (toUndoDeque.Count == 0)
            return;
        var command = toUndoDeque.RemoveTail();
        command.Undo();
        toRedoStack.Push(command);
    }

    public void Redo()
    {
        if (!toRedoStack.TryPop(out var command))
            return;
        command.Excute();
        toUndoDeque.AddTail(command);
    }

    public string GetNextUndoCommandInfo() => toUndoDeque.Count == 0 ? "no command" : toUndoDeque.GetTail()!.ToString();

    public string GetNextRedoCommandInfo() => toRedoStack.TryPeek(out var command) ? command.ToString() : "no command";

    public override string ToString() =>
        $"this pool has {ToRedoCommandCount} to redo command left and {ToUndoCommandCount} to undo command left";
}
