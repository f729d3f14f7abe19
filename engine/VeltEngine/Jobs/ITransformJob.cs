namespace VeltEngine;

/// <summary>Called once for each transform, from several threads, each with its own copy of the job.</summary>
public interface ITransformJob
{
    void Execute(int index, ref TransformAccess t);
}
