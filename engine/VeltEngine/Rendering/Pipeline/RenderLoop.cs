namespace VeltEngine;

/// <summary>The frame's drawing: the pipeline's part, then the picture's way into the window.</summary>
internal static class RenderLoop
{
    /// <summary>Opens the window, unless the run has none. A window that is open already is kept.</summary>
    public static void Start(HostOptions options)
    {
        if (options.Headless)
        {
            GraphicsDevice.StartNull();
            return;
        }
        if (!MainWindow.IsOpen)
        {
            MainWindow.Open(options.Title, Screen.Width, Screen.Height, options.Hidden);
            MainWindow.CloseRequested += EngineHost.RequestQuit;
        }
        GraphicsDevice.StartOpenGL();
        RenderQuality.VSyncCount = RenderQuality.VSyncCount;
    }

    public static void Render()
    {
        RenderTargets.Bind(RenderTargetId.CameraTarget);
        RenderTargets.Clear(ClearFlag.All, Color.Black, 1, 0);
    }

    public static void Present()
    {
        FrameTarget.Present();
        RenderTexturePool.EndFrame();
    }
}
