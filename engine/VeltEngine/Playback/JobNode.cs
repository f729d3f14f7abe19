namespace VeltEngine.Playback;

/// <summary>The place of a job in the evaluation of a body.</summary>
public abstract class JobNode
{
    readonly List<JobNode> list;

    private protected JobNode(List<JobNode> list) => this.list = list;

    /// <summary>Gives the job other data; its type stays.</summary>
    public void SetData<T>(in T job) where T : struct, IPoseJob => ((JobNode<T>)this).Job = job;

    public void Remove() => list.Remove(this);

    /// <summary>Takes a removed job up again, after all others.</summary>
    public void Insert() => list.Add(this);

    internal abstract void Process(PoseStream s);
}

sealed class JobNode<T>(List<JobNode> list, T job) : JobNode(list) where T : struct, IPoseJob
{
    public T Job = job;

    internal override void Process(PoseStream s)
    {
        Job.ProcessRootMotion(s);
        Job.ProcessAnimation(s);
    }
}
