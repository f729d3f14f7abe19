/*
 * Fills the global shader values that depend on the camera and on time. AdvanceTime moves the
 * static clocks on, and the setters only record values into the command list they are given.
 * ZScriptableRenderer.Execute calls them after the passes' SetUp and before the passes run. The
 * clocks are static, so renderers made one after the other go on with the same smoothed duration.
 */
namespace Halvor.Rendering;

public sealed partial class ZScriptableRenderer
{
    /// <summary>Share of a new frame in the smoothed duration.</summary>
    const float Smoothing = 0.2f;
    /// <summary>
    /// The grain number runs from 0 to 7 and then starts again.
    /// </summary>
    const int Grains = 8;

    static float smoothDeltaTime;
    static double lastPicture;

    /// <summary>The picture is put together from several frames.</summary>
    internal static bool GathersFrames => ZTaaRenderPass.Runs || ZFSR3RenderPass.Runs;

    /// <summary>Seconds since the last picture: behind a screen that covers all, most frames draw none.</summary>
    internal static float PictureTime { get; private set; }

    /// <summary>
    /// Each call is one step of the smoothing, so a second call for the same picture would count
    /// its duration twice.
    /// </summary>
    internal static void AdvanceTime()
    {
        // Moves a fifth of the way to the new duration: from 0.020 s, a frame of 0.030 s leads to
        // 0.022 s.
        smoothDeltaTime += (Time.DeltaTime - smoothDeltaTime) * Smoothing;
        // Never below 0, even if the clock was set back. The first call measures from 0, as no
        // picture came before it.
        PictureTime = MathF.Max((float)(Time.NowDouble - lastPicture), 0);
        lastPicture = Time.NowDouble;
    }

    public static void SetCameraMatrices(CommandList cmd, in ZCameraData camera, bool setInverseMatrices)
    {
        Matrix4x4 view = camera.GetViewMatrix(), projection = camera.GetProjectionMatrix();
        cmd.SetViewProjection(view, projection);
        if (!setInverseMatrices)
            return;
        var inverseView = view.Inverse;
        // Starts from the camera's own projection, converted to the device's conventions, and not
        // from the matrix that was set above.
        var inverseProjection = GraphicsDevice.GpuProjection(camera.camera.Projection, true).Inverse;
        // Turns the sign of the view's z row, so shaders that read this matrix see the opposite
        // depth direction from the view matrix.
        var worldToCamera = Matrix4x4.Scale(new Vector3(1, 1, -1)) * view;
        cmd.SetGlobalMatrix(ZShaderPropertyId.worldToCameraMatrix, worldToCamera);
        cmd.SetGlobalMatrix(ZShaderPropertyId.cameraToWorldMatrix, worldToCamera.Inverse);
        cmd.SetGlobalMatrix(ZShaderPropertyId.inverseViewMatrix, inverseView);
        cmd.SetGlobalMatrix(ZShaderPropertyId.inverseProjectionMatrix, inverseProjection);
        // The inverse of projection * view is the product of the inverses in reverse order.
        cmd.SetGlobalMatrix(ZShaderPropertyId.inverseViewAndProjectionMatrix, inverseView * inverseProjection);
    }

    public static void SetPerCameraShaderVariables(CommandList cmd, in ZCameraData data)
    {
        var camera = data.camera;
        // The scene view is drawn at full size, whatever the render scale says.
        var scale = data.isSceneViewCamera ? 1 : data.renderScale;
        float width = data.pixelRect.Width, height = data.pixelRect.Height, scaledWidth = width * scale, scaledHeight = height * scale;
        // A plane at distance 0 gets the inverse 0 instead of infinity, which would spread into
        // the vectors below.
        float near = camera.Near, far = camera.Far, inverseNear = near == 0 ? 0 : 1 / near, inverseFar = far == 0 ? 0 : 1 / far;
        cmd.SetGlobalVector(ZShaderPropertyId.projectionParams, new Vector4(data.IsCameraProjectionMatrixFlipped() ? -1 : 1, near, far, inverseFar));
        cmd.SetGlobalVector(ZShaderPropertyId.worldSpaceCameraPos, camera.Transform.Position);
        // The last two hold 1 plus the size of a texel: a width of 1000 gives 1.001. Subtracting 1
        // in a shader yields the texel without a division.
        cmd.SetGlobalVector(ZShaderPropertyId.screenParams, new Vector4(width, height, 1 + 1 / width, 1 + 1 / height));
        cmd.SetGlobalVector(ZShaderPropertyId.scaledScreenParams, new Vector4(scaledWidth, scaledHeight, 1 + 1 / scaledWidth, 1 + 1 / scaledHeight));
        // A depth texel z stands for the distance 1 / (z * params.z + params.w).
        var ratio = far * inverseNear;
        // With near 1 and far 100 the ratio is 100 and the vector (-99, 100, -0.99, 1). Depth 0
        // then gives 1 / 1 = 1, the near plane, and depth 1 gives 1 / 0.01 = 100, the far plane.
        cmd.SetGlobalVector(ZShaderPropertyId.zBufferParams, new Vector4(1 - ratio, ratio, (1 - ratio) * inverseFar, ratio * inverseFar));
        cmd.SetGlobalVector(ZShaderPropertyId.orthoParams, new Vector4(camera.OrthoSize * data.aspectRatio, camera.OrthoSize, 0, camera.Orthographic ? 1 : 0));
        // Scale 1 and offset 0. FinalBlit may leave a flip in this value, which would turn later
        // copies upside down.
        cmd.SetGlobalVector(ZShaderPropertyId.blitScaleBias, new Vector4(1, 1));
        // Grain that nothing smooths would flicker.
        cmd.SetGlobalInt(ZShaderPropertyId.grain, GathersFrames ? Time.FrameCount % Grains : 0);
    }

    public static void SetShaderTimeValues(CommandList cmd) => SetShaderTimeValues(cmd, Time.Now, Time.DeltaTime, smoothDeltaTime);

    /// <summary>
    /// The parameter smoothDeltaTime hides the field of that name, so callers can pass times of
    /// their own.
    /// </summary>
    public static void SetShaderTimeValues(CommandList cmd, float time, float deltaTime, float smoothDeltaTime)
    {
        cmd.SetGlobalVector(ZShaderPropertyId.time, new Vector4(time / 20, time, time * 2, time * 3));
        cmd.SetGlobalVector(ZShaderPropertyId.sinTime, new Vector4(MathF.Sin(time / 8), MathF.Sin(time / 4), MathF.Sin(time / 2), MathF.Sin(time)));
        cmd.SetGlobalVector(ZShaderPropertyId.cosTime, new Vector4(MathF.Cos(time / 8), MathF.Cos(time / 4), MathF.Cos(time / 2), MathF.Cos(time)));
        // While time stands, the durations and their inverses are both 0, so shaders that multiply
        // by an inverse get no infinity.
        cmd.SetGlobalVector(ZShaderPropertyId.deltaTime, new Vector4(deltaTime, Inverse(deltaTime), smoothDeltaTime, Inverse(smoothDeltaTime)));
        cmd.SetGlobalVector(ZShaderPropertyId.timeParameters, new Vector4(time, MathF.Sin(time), MathF.Cos(time)));
    }

    /// <summary>0 while time stands.</summary>
    static float Inverse(float seconds) => seconds == 0 ? 0 : 1 / seconds;
}
