using VeltEngine.Playback;

namespace VeltEngine;

// Jobs change the pose after all else, in the order in which they were inserted.
public sealed partial class Animator
{
    readonly List<JobNode> jobs = [];

    /// <summary>A bone that jobs read and change.</summary>
    public StreamTransform BindStream(Transform t) => new(t);

    /// <summary>Any object that jobs read.</summary>
    public SceneTransform BindScene(Transform t) => new(t);

    internal JobNode Insert<T>(in T job) where T : struct, IPoseJob
    {
        var node = new JobNode<T>(jobs, job);
        jobs.Add(node);
        return node;
    }

    void RunJobs()
    {
        for (var i = 0; i < jobs.Count; i++)
            jobs[i].Process(new(this, changes));
    }
}
