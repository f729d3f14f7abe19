/*
 * Lays out the constant blocks that the upscaler's shaders read. Fsr3Context fills Fsr3Constants
 * and SpdConstants from a dispatch, and RcasConstants.Of packs the sharpening strength. Memory
 * follows the order of declaration, so a field that is added, moved or resized here has to change
 * in the shader as well.
 */
using System.Runtime.InteropServices;

namespace FidelityFX;

public static partial class Fsr3
{
    // The shaders' blocks have the same order.
    [StructLayout(LayoutKind.Sequential)]
    internal struct Fsr3Constants
    {
        public Vector2Int renderSize, maxRenderSize, displaySize, inputColorResourceDimensions, lumaMipDimensions;
        public int lumaMipLevelToUse, frameIndex;
        public Vector4 deviceToViewDepth;
        public Vector2 jitterOffset, motionVectorScale, downscaleFactor, motionVectorJitterCancellation;
        public float preExposure, previousFramePreExposure, tanHalfFOV, jitterPhaseCount, deltaTime, dynamicResChangeFactor, viewSpaceToMetersFactor;
        /// <summary>
        /// Fills the block to 32 values of four bytes, 128 bytes in all, a multiple of the 16 that
        /// constant buffers go by.
        /// </summary>
        public int dummy;
    }

    [StructLayout(LayoutKind.Sequential)]
    internal struct SpdConstants
    {
        public uint mips, numWorkGroups, workGroupOffsetX, workGroupOffsetY, renderSizeX, renderSizeY;
    }

    [StructLayout(LayoutKind.Sequential)]
    internal struct GenerateReactiveConstants
    {
        public float scale, threshold, binaryValue;
        public uint flags;
    }

    [StructLayout(LayoutKind.Sequential)]
    internal struct GenerateReactiveConstants2
    {
        public float autoTcThreshold, autoTcScale, autoReactiveScale, autoReactiveMax;
    }

    /// <summary>The strength as a number, and twice as a half one.</summary>
    [StructLayout(LayoutKind.Sequential)]
    internal readonly struct RcasConstants(uint sharpness, uint halfSharp)
    {
        public readonly uint sharpness = sharpness, halfSharp = halfSharp, dummy0, dummy1;

        public static RcasConstants Of(float strength)
        {
            // The cast rounds to the nearest half: 0.3 becomes about 0.30005, which the next step
            // lowers to about 0.2998.
            var half = (Half)strength;
            // The nearest one may be greater.
            uint bits = BitConverter.HalfToUInt16Bits((float)half > strength ? Half.BitDecrement(half) : half);
            // A strength of 0.5 gives 0x3F000000 and, with its half 0x3800 written twice,
            // 0x38003800.
            return new(BitConverter.SingleToUInt32Bits(strength), bits << 16 | bits);
        }
    }
}
