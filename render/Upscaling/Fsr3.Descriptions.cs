namespace FidelityFX;

public static partial class Fsr3
{
    /// <summary>What a frame gives to the large picture.</summary>
    public sealed class DispatchDescription
    {
        public RenderTargetId Color, Depth, MotionVectors, Output;
        /// <summary>Depths of the frame before, as plain numbers.</summary>
        public RenderTargetId PreDepth;
        /// <summary>What changes without moving, like smoke: there the past counts less.</summary>
        public RenderTargetId Reactive;
        /// <summary>In pixels of the small picture.</summary>
        public Vector2 JitterOffset;
        public Vector2Int RenderSize;
        /// <summary>0 to 1.</summary>
        public float Sharpness;
        public float CameraNear, CameraFar;
        /// <summary>Nothing of the past counts.</summary>
        public bool Reset;
    }

    /// <summary>Finds what changes without moving: that which was drawn over the solid things.</summary>
    public sealed class GenerateReactiveDescription
    {
        public RenderTargetId ColorOpaqueOnly, ColorPreUpscale, OutReactive;
        public Vector2Int RenderSize;
        /// <summary>Differences below the threshold don't count; the rest times the scale is how little of the past is left, up to the highest value.</summary>
        public float Scale = 0.5f, CutoffThreshold = 0.2f, BinaryValue = 0.9f;
    }
}
