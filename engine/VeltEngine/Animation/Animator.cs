using VeltEngine.Playback;

namespace VeltEngine;

/// <summary>
/// Moves what lies below its object: by the named states of its controller, or as the <see cref="AnimPlayer"/> beside it says.
/// </summary>
public sealed partial class Animator : Behaviour
{
    static readonly List<Animator> running = [], turn = [];

    [SerializeField] float speed_ = 1;
    Skeleton? skeleton;
    Pose? pose;
    AnimPlayer? player;

    public float Speed { get => speed_; set => speed_ = value; }

    /// <summary>Reads the set of bones again after it was changed. Those that stay keep the poses of rest they always had.</summary>
    public void Rebind()
    {
        skeleton = new Skeleton(Transform, skeleton);
        pose = new Pose(skeleton);
    }

    /// <summary>Advances by a time and shows the pose; without time it only shows what was set.</summary>
    public void Update(float dt)
    {
        Graph.Advance(dt * speed_);
        Show(Graph);
    }

    internal void Show(PlayGraph graph)
    {
        if (pose == null)
            Rebind();
        graph.Sample(pose!);
        pose!.Write();
    }

    PlayGraph Graph => (player ? player : player = GetComponent<AnimPlayer>()) is { IsRunning: true } driver ? driver.Graph : states;

    /// <summary>All times first: who is told of an end may change what another animator shows.</summary>
    internal static void RunAll()
    {
        turn.AddRange(running);
        foreach (var animator in turn)
            if (animator.IsRunning)
                animator.Graph.Advance(Time.DeltaTime * animator.speed_);
        foreach (var animator in turn)
            if (animator.IsRunning)
                animator.Show(animator.Graph);
        turn.Clear();
    }

    private protected override void OnAwake() => Rebind();
    private protected override void OnRun() => running.Add(this);
    private protected override void OnStop() => running.Remove(this);
}
