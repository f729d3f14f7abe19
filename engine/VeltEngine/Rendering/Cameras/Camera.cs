namespace VeltEngine;

/// <summary>A view of the world. It looks along its z axis; the field of view is vertical.</summary>
public sealed partial class Camera : Behaviour
{
    static readonly List<Camera> running = [];

    [SerializeField] CameraKind kind_ = CameraKind.Game;
    [SerializeField] float depth_;
    [SerializeField] float fieldOfView_ = 60;
    [SerializeField] float near_ = 0.3f;
    [SerializeField] float far_ = 1000;
    [SerializeField] float orthoSize_ = 5;
    [SerializeField] bool orthographic_;
    [SerializeField] Rect viewport_ = new(0, 0, 1, 1);
    [SerializeField] int cullingMask_ = -1;
    [SerializeField] RenderTexture? target_;
    [SerializeField] Color background_ = new(0.19f, 0.3f, 0.47f, 0);
    float? aspect;

    /// <summary>The first running camera with the tag "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            foreach (var camera in running)
                if (camera.Scenode.Tag == "MainCamera")
                    return camera;
            return null;
        }
    }

    /// <summary>The one that is being drawn.</summary>
    public static Camera? Current { get; internal set; }

    /// <summary>Enabled cameras of active objects, in no special order.</summary>
    internal static List<Camera> Running => running;

    public CameraKind Kind { get => kind_; set => kind_ = value; }
    public float Depth { get => depth_; set => depth_ = value; }

    // What gives no picture changes nothing.
    public float FieldOfView { get => fieldOfView_; set => fieldOfView_ = value is > 0 and < 180 ? value : fieldOfView_; }
    public float Near { get => near_; set => near_ = float.IsFinite(value) && (value > 0 || orthographic_) ? value : near_; }
    public float Far { get => far_; set => far_ = float.IsFinite(value) && value != near_ ? value : far_; }

    /// <summary>Half the height that an orthographic camera sees.</summary>
    public float OrthoSize { get => orthoSize_; set => orthoSize_ = value; }
    public bool Orthographic { get => orthographic_; set => orthographic_ = value; }
    /// <summary>The part of the target that is drawn, in fractions.</summary>
    public Rect Viewport { get => viewport_; set => viewport_ = value; }
    public int CullingMask { get => cullingMask_; set => cullingMask_ = value; }
    /// <summary>Null draws into the frame.</summary>
    public RenderTexture? Target { get => target_; set => target_ = value; }
    public Color Background { get => background_; set => background_ = value; }
    public DepthTextureMode DepthTextures { get; set; }
    public bool AllowHdr { get; set; } = true;
    public bool AllowDynamicResolution { get; set; }
    public bool OcclusionCulling { get; set; } = true;
    public bool JitterTransparent { get; set; }
    public bool SphericalLayerCull { get; set; }
    /// <summary>Farthest distance for each layer; 0 leaves it to <see cref="Far"/>.</summary>
    public float[] LayerCullDistances { get; set; } = new float[32];
    public OpaqueSort OpaqueSort { get; set; }

    public Rect PixelRect
    {
        get
        {
            var (w, h) = TargetSize;
            return new Rect(viewport_.X * w, viewport_.Y * h, viewport_.Width * w, viewport_.Height * h);
        }
        set
        {
            var (w, h) = TargetSize;
            viewport_ = new Rect(value.X / w, value.Y / h, value.Width / w, value.Height / h);
        }
    }

    public int PixelWidth => (int)MathF.Round(PixelRect.Width);
    public int PixelHeight => (int)MathF.Round(PixelRect.Height);

    /// <summary>Width by height. Follows the viewport until it is set.</summary>
    public float Aspect
    {
        get => aspect ?? (PixelRect is { Height: > 0 } r ? r.Width / r.Height : 1);
        set => aspect = value;
    }

    (float Width, float Height) TargetSize => target_ is { } t ? (t.Width, t.Height) : (Screen.Width, Screen.Height);

    private protected override void OnRun() => running.Add(this);
    private protected override void OnStop() => running.Remove(this);
}
