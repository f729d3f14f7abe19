namespace VeltEngine;

/// <summary>What a pipeline draws through. Everything is carried out at once, so recorded and immediate values keep their order.</summary>
public sealed class RenderContext
{
    static readonly int timeId = Shader.PropertyId("_Time"), screenId = Shader.PropertyId("_ScreenParams"), projectionId = Shader.PropertyId("_ProjectionParams"),
        depthId = Shader.PropertyId("_ZBufferParams"), positionId = Shader.PropertyId("_WorldSpaceCameraPos");

    const int FewDraws = 3;

    static long submitted;

    public CullingResults Cull(ref CullingParameters p) => CullingResults.Of(p);
    public void Execute(CommandList c) => c.Run();

    /// <summary>The device begins with what was drawn, unless that is hardly worth it. By then it should have done with the last picture.</summary>
    public void Submit()
    {
        if (!GraphicsDevice.HasGl || Drawing.Count - submitted < FewDraws)
            return;
        submitted = Drawing.Count;
        GraphicsDevice.Gl.Flush();
        FrameTarget.Show();
    }

    /// <summary>Makes a camera's target, viewport and values current.</summary>
    public void SetupCamera(Camera c)
    {
        Camera.Current = c;
        RenderTargets.Bind(c.Target is null ? RenderTargetId.CameraTarget : c.Target);
        var r = c.PixelRect;
        RenderTargets.SetViewport(new RectInt((int)r.X, (int)r.Y, c.PixelWidth, c.PixelHeight));
        Drawing.SetViewProjection(c.WorldToCamera, c.Projection);
        Shader.SetGlobalVector(positionId, c.Transform.Position);
        Shader.SetGlobalVector(screenId, new Vector4(r.Width, r.Height, 1 + 1 / r.Width, 1 + 1 / r.Height));
        Shader.SetGlobalVector(projectionId, new Vector4(1, c.Near, c.Far, 1 / c.Far));
        // A depth texel z stands for the distance 1 / (z * params.z + params.w).
        Shader.SetGlobalVector(depthId, new Vector4(1 - c.Far / c.Near, c.Far / c.Near, (1 - c.Far / c.Near) / c.Far, 1 / c.Near));
    }

    internal static void SetTime()
    {
        var t = Time.Now;
        Shader.SetGlobalVector(timeId, new Vector4(t / 20, t, t * 2, t * 3));
    }
}
