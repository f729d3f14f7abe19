/*
 * Takes a frame from cameras to window in two steps, after Start has set up the device. Render
 * decides whether the frame is skipped, chooses the pipeline and lets it draw the running cameras.
 * Present relies on that decision in IsSkipped, so it has to come after Render.
 */
namespace VeltEngine;

/// <summary>The frame's drawing: the pipeline's part, then the picture's way into the window.</summary>
internal static class RenderLoop
{
    static readonly RenderContext context = new();
    static readonly List<Camera> cameras = [];
    static RenderPipelineAsset? asset;
    /// <summary>
    /// Made from asset, and a null asset goes with PlainPipeline; ChoosePipeline changes both
    /// together.
    /// </summary>
    static RenderPipeline pipeline = new PlainPipeline();
    static double drawn;

    /// <summary>Opens the window, unless the run has none. A window that is open already is kept.</summary>
    public static void Start(HostOptions options)
    {
        LastPicture = -1;
        RenderSettings.Reset();
        Shader.ResetGlobals();
        if (options.Headless)
        {
            GraphicsDevice.StartNull();
            return;
        }
        // Handlers are added only on opening, so a second Start with the window still open does
        // not subscribe them twice.
        if (!MainWindow.IsOpen)
        {
            MainWindow.Open(options.Title, Screen.Width, Screen.Height, options.Hidden);
            MainWindow.CloseRequested += EngineHost.RequestQuit;
            MainWindow.FocusChanged += Application.RaiseFocusChanged;
            MainWindow.MinimizedChanged += Application.FollowMinimized;
        }
        GraphicsDevice.StartOpenGL();
        // Runs the setter again now that the device has started.
        RenderQuality.VSyncCount = RenderQuality.VSyncCount;
    }

    /// <summary>The last frame in which a camera drew.</summary>
    public static int LastPicture { get; private set; } = -1;

    /// <summary>This frame leaves the last picture where it is.</summary>
    public static bool IsSkipped { get; private set; }

    public static void Render()
    {
        // Measured from the last picture presented: with a least time of 0.03 s, a frame 0.01 s
        // later is skipped. Zero turns skipping off.
        IsSkipped = RenderQuality.LeastPictureTime > 0 && Time.RealtimeSinceStartupDouble - drawn < RenderQuality.LeastPictureTime;
        if (IsSkipped)
        {
            FrameTarget.Show();
            return;
        }
        RenderContext.SetTime();
        ChoosePipeline();
        if (MainWindow.IsMinimized)
            return;
        LodGroup.ChooseAll();
        cameras.Clear();
        cameras.AddRange(Camera.Running);
        if (cameras.Count > 0)
            LastPicture = Time.FrameCount;
        try
        {
            pipeline.Render(context, cameras);
        }
        finally
        {
            // Raises the end event only if the pipeline failed before doing so; the exception
            // still reaches the caller.
            RenderEvents.Close(context, cameras);
            Camera.Current = null;
        }
    }

    public static void Present()
    {
        if (!IsSkipped)
        {
            FrameTarget.Present();
            drawn = Time.RealtimeSinceStartupDouble;
        }
        // Pooled textures and culling results end their frame even when the picture was skipped.
        RenderTexturePool.EndFrame();
        CullingResults.EndFrame();
    }

    static void ChoosePipeline()
    {
        var wanted = RenderPipelineAsset.Current;
        // The pipeline lives as long as its asset stays current, so it is not made anew each
        // frame.
        if (ReferenceEquals(wanted, asset))
            return;
        pipeline.Dispose();
        asset = wanted;
        pipeline = wanted?.CreatePipeline() ?? new PlainPipeline();
    }
}
