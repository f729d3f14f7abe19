using VeltEngine.Playback;

namespace VeltEngine;

/// <summary>
/// Moves what lies below its object: by the named states of its controller, or as the <see cref="AnimPlayer"/> beside it says.
/// </summary>
public sealed partial class Animator : Behaviour
{
    /// <summary>Bodies that a thread takes at a time: for fewer it costs more than it saves.</summary>
    const int Batch = 128;

    static readonly List<Animator> running = [], turn = [], posed = [];

    [SerializeField] float speed_ = 1;
    [SerializeField] AnimatorCullingMode cullingMode_;
    [SerializeField] bool applyRootMotion_;
    Pose? pose;
    AnimPlayer? player;
    readonly List<Renderer> renderers = [];

    public float Speed { get => speed_; set => speed_ = value; }
    public AnimatorCullingMode CullingMode { get => cullingMode_; set => cullingMode_ = value; }

    /// <summary>What clips do with the root bone moves the object itself; else it stays in the pose.</summary>
    public bool ApplyRootMotion { get => applyRootMotion_; set => applyRootMotion_ = value; }

    /// <summary>Reads the set of bones again after it was changed. Those that stay keep the poses of rest they always had.</summary>
    public void Rebind()
    {
        changes.TakeBack();
        pose = new Pose(new Skeleton(Transform, pose?.Skeleton));
        Scenode.GetComponentsInChildren(true, renderers);
        (body, goals) = (null, null);
    }

    /// <summary>Whether a clip moves anything of this body.</summary>
    public bool Fits(AnimationClip clip) => Skeleton.Fits(clip);

    /// <summary>Advances by a time and shows the pose; without time it only shows what was set.</summary>
    public void Update(float dt)
    {
        Graph.Advance(dt * speed_);
        Show(Graph);
    }

    /// <summary>What tracks of timelines lay over everything else, the last of them over the others.</summary>
    internal List<PlayLayer> Above { get; } = [];

    internal Skeleton Skeleton
    {
        get
        {
            if (pose == null)
                Rebind();
            return pose!.Skeleton;
        }
    }

    internal void Show(PlayGraph graph)
    {
        graph.Bind(Skeleton, Above);
        pose!.HasRootMotion = applyRootMotion_;
        graph.Sample(pose, Above);
        Write(graph);
    }

    PlayGraph Graph => (player ? player : player = GetComponent<AnimPlayer>()) is { IsRunning: true } driver ? driver.Graph : states;

    /// <summary>Something of the body could be seen, but no camera has seen it.</summary>
    bool IsUnseen => cullingMode_ != AnimatorCullingMode.AlwaysAnimate && renderers.Count > 0 && !renderers.Exists(static renderer => renderer && renderer.MayBeVisible);

    /// <summary>All times first: who is told of an end may change what another animator shows. Then the poses, side by side.</summary>
    internal static void RunAll()
    {
        turn.AddRange(running);
        foreach (var animator in turn)
            if (animator.IsRunning && !(animator.cullingMode_ == AnimatorCullingMode.CullCompletely && animator.IsUnseen))
                animator.Graph.Advance(Time.DeltaTime * animator.speed_);
        foreach (var animator in turn)
            if (animator.IsRunning && animator.Graph is { IsPlaying: true } graph && !animator.IsUnseen)
            {
                graph.Bind(animator.Skeleton, animator.Above);
                animator.pose!.HasRootMotion = animator.applyRootMotion_;
                posed.Add(animator);
            }
        turn.Clear();
        Jobs.ScheduleFor(new SampleJob(), posed.Count, Batch);
        foreach (var animator in posed)
            if (animator.IsRunning)
                animator.Write(animator.Graph);
        posed.Clear();
    }

    void Write(PlayGraph graph)
    {
        changes.TakeBack();
        pose!.Write();
        ReachGoals(graph);
        RunJobs();
    }

    private protected override void OnAwake() => Rebind();
    private protected override void OnRun() => running.Add(this);

    private protected override void OnStop()
    {
        running.Remove(this);
        changes.TakeBack();
    }

    readonly struct SampleJob : IForJob
    {
        public void Execute(int index) => posed[index].Graph.Sample(posed[index].pose!, posed[index].Above);
    }
}
