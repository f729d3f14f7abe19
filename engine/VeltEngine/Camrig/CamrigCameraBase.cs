namespace VeltEngine.Camrig;

/// <summary>A place for the picture to be taken from. Of all that are active the brain shows the most urgent, then the newest.</summary>
public abstract class CamrigCameraBase : VeltBehaviour
{
    static readonly List<CamrigCameraBase> active = [];

    public int m_Priority;
    public Transform? Follow, LookAt;
    public float FollowTargetAttachment = 1, LookAtTargetAttachment = 1;
    public RigStandbyUpdate m_StandbyUpdate;

    readonly List<CamrigExtension> extensions = [];

    public abstract CameraState State { get; }

    internal abstract RigBlendHint BlendHint { get; }

    /// <summary>It has not been seen since it was switched on: nothing to move on from.</summary>
    private protected bool IsFresh { get; private set; } = true;

    internal static CamrigCameraBase? Live
    {
        get
        {
            CamrigCameraBase? live = null;
            foreach (var camera in active)
                if (live is null || camera.m_Priority >= live.m_Priority)
                    live = camera;
            return live;
        }
    }

    /// <summary>Begins anew where it belongs, without moving there.</summary>
    public void Restart() => IsFresh = true;

    internal void Advance(float deltaTime)
    {
        Compute(IsFresh ? -1 : deltaTime);
        IsFresh = false;
    }

    /// <param name="deltaTime">Negative for a camera that starts where it belongs.</param>
    private protected abstract void Compute(float deltaTime);

    private protected void Extend(RigStage stage, ref CameraState state, float deltaTime)
    {
        foreach (var extension in extensions)
            if (extension && extension.IsActiveAndEnabled)
                extension.Run(this, stage, ref state, deltaTime);
    }

    /// <summary>Finds extensions that were added since.</summary>
    public void CollectExtensions()
    {
        extensions.Clear();
        GetComponents(extensions);
    }

    protected override void OnEnable()
    {
        CollectExtensions();
        IsFresh = true;
        active.Add(this);
    }

    protected override void OnDisable() => active.Remove(this);
}
