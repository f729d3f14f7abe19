/*
 * Looks over a dispatch description and logs what seems wrong: doubtful values as warnings,
 * missing textures and unusable numbers as errors. Nothing is thrown or corrected, so the caller
 * goes on with the same values. What is expected depends on the flags and MaxRenderSize that the
 * context was created with.
 */
using static FidelityFX.Fsr3ShaderIDs;

namespace FidelityFX;

public sealed partial class Fsr3Context
{
    const float LeastDistance = 0.075f;

    /// <summary>Tells what a caller has probably forgotten, and goes on.</summary>
    void DebugCheckDispatch(Fsr3.DispatchDescription d)
    {
        if (!_firstExecution && !d.Reset)
        {
            CheckTexture(d.Color, SrvInputColor, "Color");
            CheckTexture(d.Depth, SrvInputDepth, "Depth");
            CheckTexture(d.MotionVectors, SrvInputMotionVectors, "MotionVectors");
            CheckTexture(d.Output, UavUpscaledOutput, "Output");
        }
        var (flags, most) = (_contextDescription.Flags, _contextDescription.MaxRenderSize);
        // After the first frame it is the one that was put there.
        Warn(d.Exposure != RenderTargetId.None && d.Exposure != _resources.AutoExposure && flags.HasFlag(Fsr3.InitializationFlags.EnableAutoExposure), "Exposure resource provided, however auto exposure flag is present");
        // GetJitterOffset stays within half a pixel either way, so a value beyond 1 hints at
        // another unit.
        Warn(MathF.Abs(d.JitterOffset.X) > 1 || MathF.Abs(d.JitterOffset.Y) > 1, "JitterOffset contains value outside of expected range [-1.0, 1.0]");
        Warn(d.MotionVectorScale.X > most.X || d.MotionVectorScale.Y > most.Y, "MotionVectorScale contains scale value greater than MaxRenderSize");
        Warn(d.MotionVectorScale.X == 0 || d.MotionVectorScale.Y == 0, "MotionVectorScale contains zero scale value");
        Warn(d.RenderSize.X > most.X || d.RenderSize.Y > most.Y, "RenderSize is greater than context MaxRenderSize");
        // SetupConstants divides by the height for the aspect and, through GetJitterPhaseCount, by
        // the width.
        Warn(d.RenderSize.X == 0 || d.RenderSize.Y == 0, "RenderSize contains zero dimension");
        // SetupConstants clamps the time to 1, so 16.6 meant as milliseconds would count as a
        // whole second.
        Warn(d.FrameTimeDelta > 1, "FrameTimeDelta is greater than 1.0f - this value should be seconds (~0.0166 for 60fps)");
        // Logged as an error, yet SetupConstants goes on with 1 in its place.
        Fail(d.PreExposure == 0, "PreExposure provided as 0.0f which is invalid");
        var isInfinite = flags.HasFlag(Fsr3.InitializationFlags.EnableDepthInfinite);
        if (flags.HasFlag(Fsr3.InitializationFlags.EnableDepthInverted))
        {
            // With inverted depth the planes are expected swapped: 0.1 and 1000 come as near 1000
            // and far 0.1. SetupDeviceDepthToViewSpaceDepthParams sorts the two itself, so their
            // order doesn't alter its result.
            Warn(d.CameraNear < d.CameraFar, "EnableDepthInverted flag is present yet CameraNear is less than CameraFar");
            Warn(isInfinite && d.CameraNear < float.MaxValue, "EnableDepthInfinite and EnableDepthInverted present, yet CameraNear != float.MaxValue");
            // Once swapped, CameraFar is the plane close to the eye, so the least distance is held
            // against it.
            Warn(d.CameraFar < LeastDistance, "EnableDepthInverted present, CameraFar value is very low which may result in depth separation artefacting");
        }
        else
        {
            Warn(d.CameraNear > d.CameraFar, "CameraNear is greater than CameraFar in non-inverted-depth context");
            Warn(isInfinite && d.CameraFar < float.MaxValue, "EnableDepthInfinite present, yet CameraFar != float.MaxValue");
            Warn(d.CameraNear < LeastDistance, "CameraNear value is very low which may result in depth separation artefacting");
        }
        // An angle of 0 has the tangent 0, which would make the cotangent in the depth parameters
        // infinite.
        Fail(d.CameraFovAngleVertical <= 0, "CameraFovAngleVertical is 0.0f - this value should be > 0.0f");
        Fail(d.CameraFovAngleVertical > MathF.PI, "CameraFovAngleVertical is greater than 180 degrees/PI");

        // None passes as long as a global texture is bound under the same shader id.
        static void CheckTexture(RenderTargetId texture, int id, string name) => Fail(texture == RenderTargetId.None && Shader.GetGlobalTexture(id) is null, $"{name} resource is null");

        static void Warn(bool isWrong, string text)
        {
            if (isWrong)
                ZDebug.LogWarning(text);
        }

        static void Fail(bool isWrong, string text)
        {
            if (isWrong)
                ZDebug.LogError(text);
        }
    }
}
