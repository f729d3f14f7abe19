namespace VeltEngine;

/// <summary>Called once for each index, from several threads, each with its own copy of the job.</summary>
public interface IForJob
{
    void Execute(int index);
}
