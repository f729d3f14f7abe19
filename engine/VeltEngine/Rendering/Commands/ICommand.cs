namespace VeltEngine;

/// <summary>One recorded call. Its text is a line of <see cref="CommandList.Dump"/>.</summary>
internal interface ICommand
{
    void Run(CommandList list);
}
