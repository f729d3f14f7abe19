/*
 * Steps a CommandPool of three commands back and forth, with each Step logging "+" or "-" and its
 * name so that the order of calls shows.
 */
using Orvex.Utility;

namespace Core.Tests;

public class CommandPoolTests
{
    sealed class Step(string name, List<string> log) : Command
    {
        public override string ToString() => name;
        public override void Excute() => log.Add("+" + name);
        public override void Undo() => log.Add("-" + name);
    }

    [Fact]
    public void The_last_edits_can_be_stepped_through()
    {
        var log = new List<string>();
        var pool = new CommandPool(3);
        foreach (var name in (string[])["1", "2", "3", "4"])
            pool.Register(new Step(name, log));
        // Command 1 was pushed out by the fourth, so the last Undo finds nothing and logs nothing.
        for (var i = 0; i < 4; i++)
            pool.Undo();
        Assert.Equal("this pool has 3 to redo command left and 0 to undo command left", pool.ToString());
        pool.Redo();
        Assert.Equal(["-4", "-3", "-2", "+2"], log);
        Assert.Equal(("2", "3"), (pool.GetNextUndoCommandInfo(), pool.GetNextRedoCommandInfo()));

        // Registering after an Undo discards the commands still to redo, leaving 2 and 5.
        pool.Register(new Step("5", log));
        Assert.Equal((2, 0, "no command"), (pool.TotalCommandCount, pool.ToRedoCommandCount, pool.GetNextRedoCommandInfo()));
    }
}
