/*
 * Stores commands of one struct type in a growing array, so that a list can run, describe and
 * clear them through the abstract base without knowing the type. The index that Add returns stays
 * valid until Clear.
 */
namespace VeltEngine;

/// <summary>All commands of one type in a list, side by side and without boxing.</summary>
internal abstract class CommandStore
{
    public abstract void Run(int index, CommandList list);
    public abstract string Describe(int index);
    public abstract void Clear();
}

internal sealed class CommandStore<T> : CommandStore where T : struct, ICommand
{
    T[] commands = new T[4];
    int count;

    public int Add(in T command)
    {
        if (count == commands.Length)
            Array.Resize(ref commands, count * 2);
        commands[count] = command;
        return count++;
    }

    public override void Run(int index, CommandList list) => commands[index].Run(list);
    public override string Describe(int index) => commands[index].ToString() ?? "";

    public override void Clear()
    {
        // Overwrites the used entries so that they no longer keep textures or buffers alive; the
        // array keeps its size.
        Array.Clear(commands, 0, count);
        count = 0;
    }
}
