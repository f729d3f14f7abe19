/*
 * Turns a dispatch description into the numbers that the shaders read, kept in Constants and
 * SpdConsts. Constants outlives the frame: SetupConstants moves the last pre-exposure aside and
 * steps the phase count and frame index on from their old values, so a second call for the same
 * frame would advance them twice. It reads displaySize without setting it, so that has to be
 * filled beforehand.
 */
namespace FidelityFX;

public sealed partial class Fsr3Context
{
    void SetupConstants(Fsr3.DispatchDescription d, bool reset)
    {
        ref var c = ref Constants;
        (c.jitterOffset, c.renderSize, c.maxRenderSize, c.inputColorResourceDimensions) = (d.JitterOffset, d.RenderSize, _contextDescription.MaxRenderSize, d.InputResourceSize);
        // The aspect turns the tangent of the vertical half angle into the horizontal one: 60
        // degrees at 1280 by 720 give 0.577 * 1.778, about 1.026.
        c.tanHalfFOV = MathF.Tan(0.5f * d.CameraFovAngleVertical) * d.RenderSize.X / d.RenderSize.Y;
        c.viewSpaceToMetersFactor = d.ViewSpaceToMetersFactor > 0 ? d.ViewSpaceToMetersFactor : 1;
        c.deviceToViewDepth = SetupDeviceDepthToViewSpaceDepthParams(d);
        c.downscaleFactor = Divide(c.renderSize, c.displaySize);
        (c.previousFramePreExposure, c.preExposure) = (c.preExposure, d.PreExposure != 0 ? d.PreExposure : 1);
        // A scale in pixels becomes a share of the picture: 1280 over a width of 1280 gives 1.
        c.motionVectorScale = Divide(d.MotionVectorScale, _contextDescription.Flags.HasFlag(Fsr3.InitializationFlags.EnableDisplayResolutionMotionVectors) ? c.displaySize : c.renderSize);
        c.motionVectorJitterCancellation = default;
        float phases = Fsr3.GetJitterPhaseCount(d.RenderSize.X, _contextDescription.DisplaySize.X);
        // Moves by one per call instead of jumping: when the width drops from 1280 to 960 on a
        // display of 1920, 18 climbs to 32 in 14 calls.
        c.jitterPhaseCount = reset || c.jitterPhaseCount == 0 ? phases : c.jitterPhaseCount + Math.Sign((int)(phases - c.jitterPhaseCount));
        c.deltaTime = Math.Clamp(d.FrameTimeDelta, 0, 1);
        c.frameIndex = reset ? 0 : c.frameIndex + 1;
        c.lumaMipLevelToUse = Fsr3Pipeline.ShadingChangeMipLevel;
        c.lumaMipDimensions = new((int)(c.maxRenderSize.X * LumaMipShare), (int)(c.maxRenderSize.Y * LumaMipShare));

        static Vector2 Divide(Vector2 a, Vector2 b) => new(a.X / b.X, a.Y / b.Y);
    }

    /// <summary>A texel z of the depth stands for the distance y / (z - x); the rest makes a place of it.</summary>
    Vector4 SetupDeviceDepthToViewSpaceDepthParams(Fsr3.DispatchDescription d)
    {
        var (isInverted, isInfinite) = (_contextDescription.Flags.HasFlag(Fsr3.InitializationFlags.EnableDepthInverted), _contextDescription.Flags.HasFlag(Fsr3.InitializationFlags.EnableDepthInfinite));
        float near = MathF.Min(d.CameraNear, d.CameraFar), far = MathF.Max(d.CameraNear, d.CameraFar);
        // After this, near is the distance at depth 0 and far the one at depth 1, whichever way
        // depth runs.
        if (isInverted)
            (near, far) = (far, near);
        var q = far / (near - far);
        // For planes at 1 and 101, not inverted, q is -1.01, so x is 1.01 and y is -1.01: depth 0
        // gives 1 and depth 1 gives 101.
        var (p, r) = (isInverted, isInfinite) switch
        {
            (false, true) => (-1 - float.Epsilon, -near - float.Epsilon),
            (true, true) => (float.Epsilon, far),
            _ => (q, q * near),
        };
        float aspect = (float)d.RenderSize.X / d.RenderSize.Y, cotangent = 1 / MathF.Tan(0.5f * d.CameraFovAngleVertical);
        return new(-p, r, aspect / cotangent, 1 / cotangent);
    }

    /// <summary>Returns how many tiles the small picture has.</summary>
    (int X, int Y) SetupSpdConstants(Fsr3.DispatchDescription d)
    {
        var (width, height) = (d.RenderSize.X, d.RenderSize.Y);
        // Rounds up, so a tile that the picture fills only in part still counts.
        var (x, y) = ((width - 1) / PyramidTile + 1, (height - 1) / PyramidTile + 1);
        // The cast cuts the logarithm: 1280 by 720 gives 10.3, so 10 levels unless MostPyramidMips
        // is lower. The offsets stay 0.
        SpdConsts = new() { mips = (uint)Math.Min((int)MathF.Log2(Math.Max(width, height)), MostPyramidMips), numWorkGroups = (uint)(x * y), renderSizeX = (uint)width, renderSizeY = (uint)height };
        return (x, y);
    }
}
