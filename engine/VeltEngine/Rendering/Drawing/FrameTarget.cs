using Silk.NET.OpenGL;

namespace VeltEngine;

/// <summary>
/// The picture that a frame draws. It is a texture of ours and not the window, so that its format is the same on every
/// machine and screen reads need no window.
/// </summary>
internal static class FrameTarget
{
    static RenderTexture? texture;
    static uint view;
    static bool isFinished;

    /// <summary>So many pictures have reached the window.</summary>
    public static int Shown { get; private set; }

    public static RenderTexture Texture
    {
        get
        {
            if (texture is null || texture.Width != Screen.Width || texture.Height != Screen.Height)
                Resize();
            return texture!;
        }
    }

    /// <summary>Shows the picture in the window, stretched where their sizes differ.</summary>
    public static void Present()
    {
        if (!GraphicsDevice.HasGl || MainWindow.IsMinimized)
            return;
        Show();
        var gl = GraphicsDevice.Gl;
        var picture = Texture;
        if (view == 0)
        {
            // The texels are encoded already: a view without sRGB keeps GL from converting them again.
            view = gl.GenTexture();
            gl.TextureView(view, GLEnum.Texture2D, picture.Handle, GLEnum.Rgba8, 0, 1, 0, 1);
        }
        var size = MainWindow.PixelSize;
        var source = Framebuffers.Get([new Attachment(view, 0, RenderTargetId.AllSlices)], default);
        gl.Disable(EnableCap.FramebufferSrgb);
        gl.Disable(EnableCap.ScissorTest);
        RenderTargets.BindWindow();
        gl.BlitNamedFramebuffer(source, 0, 0, 0, picture.Width, picture.Height, 0, 0, size.X, size.Y, ClearBufferMask.ColorBufferBit,
            size.X == picture.Width && size.Y == picture.Height ? BlitFramebufferFilter.Nearest : BlitFramebufferFilter.Linear);
        gl.Enable(EnableCap.FramebufferSrgb);
        isFinished = true;
        if (GraphicsDevice.DrawsWithProcessor)
            gl.Flush();
        else
            Show();
    }

    /// <summary>A processor may go on drawing while the game prepares the next picture: waiting for it comes last.</summary>
    public static void Show()
    {
        if (!isFinished)
            return;
        MainWindow.Swap();
        Shown++;
        isFinished = false;
    }

    static void Resize()
    {
        if (view != 0)
        {
            Framebuffers.Forget(view);
            GraphicsDevice.Gl.DeleteTexture(view);
            view = 0;
        }
        texture?.Release();
        texture = new RenderTexture(new RenderTextureDescriptor { Width = Screen.Width, Height = Screen.Height, Format = GraphicsFormat.R8G8B8A8_SRGB, DepthBits = 32 }) { Name = "frame" };
    }
}
