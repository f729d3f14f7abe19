/*
 * Looks up integer ids for shader property names, so that passes can bind textures, vectors and
 * matrices without passing strings around. The ids are static and filled in once, before the first
 * of them is read. The bloom and depth of field passes bind the picture they read as sourceTex,
 * and the depth of field and motion blur passes bind the camera's depth as depthTexture.
 */
namespace Halvor.Rendering;

/// <summary>Names that passes and shaders share.</summary>
public static class ZShaderPropertyId
{
    /// <summary>
    /// A shader knows only the string, so that must match its declaration letter for letter, while
    /// the field's own name may differ, as grain does from View_StateFrameIndexMod8.
    /// </summary>
    public static readonly int
        colorTexture = Shader.PropertyId("_CameraColorTexture"),
        colorTransparent = Shader.PropertyId("_CameraColorTransparent"),
        depthAttachment = Shader.PropertyId("_CameraDepthAttachment"),
        depthTexture = Shader.PropertyId("_CameraDepthTexture"),
        time = Shader.PropertyId("_Time"),
        sinTime = Shader.PropertyId("_SinTime"),
        cosTime = Shader.PropertyId("_CosTime"),
        deltaTime = Shader.PropertyId("velt_DeltaTime"),
        timeParameters = Shader.PropertyId("_TimeParameters"),
        grain = Shader.PropertyId("View_StateFrameIndexMod8"),
        scaledScreenParams = Shader.PropertyId("_ScaledScreenParams"),
        worldSpaceCameraPos = Shader.PropertyId("_WorldSpaceCameraPos"),
        screenParams = Shader.PropertyId("_ScreenParams"),
        projectionParams = Shader.PropertyId("_ProjectionParams"),
        zBufferParams = Shader.PropertyId("_ZBufferParams"),
        orthoParams = Shader.PropertyId("velt_OrthoParams"),
        blitScaleBias = Shader.PropertyId("_BlitScaleBias"),
        viewMatrix = Shader.PropertyId("velt_MatrixV"),
        viewAndProjectionMatrix = Shader.PropertyId("velt_MatrixVP"),
        inverseViewMatrix = Shader.PropertyId("velt_MatrixInvV"),
        inverseProjectionMatrix = Shader.PropertyId("velt_MatrixInvP"),
        inverseViewAndProjectionMatrix = Shader.PropertyId("velt_MatrixInvVP"),
        cameraProjectionMatrix = Shader.PropertyId("velt_CameraProjection"),
        inverseCameraProjectionMatrix = Shader.PropertyId("velt_CameraInvProjection"),
        worldToCameraMatrix = Shader.PropertyId("velt_WorldToCamera"),
        cameraToWorldMatrix = Shader.PropertyId("velt_CameraToWorld"),
        sourceTex = Shader.PropertyId("_SourceTex"),
        scaleBias = Shader.PropertyId("_ScaleBias"),
        scaleBiasRt = Shader.PropertyId("_ScaleBiasRt");
}
