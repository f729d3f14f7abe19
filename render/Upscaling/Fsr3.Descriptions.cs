namespace FidelityFX;

public static partial class Fsr3
{
    public struct ContextDescription
    {
        public InitializationFlags Flags;
        public Vector2Int MaxRenderSize, DisplaySize;
        public IFsr3Callbacks Callbacks;
        /// <summary>Smaller textures, for weak devices.</summary>
        public bool LowQuality;
    }

    /// <summary>What a frame gives to the large picture.</summary>
    public sealed class DispatchDescription
    {
        public RenderTargetId Color, Depth, MotionVectors, Output;
        /// <summary>Depths of the frame before, as plain numbers.</summary>
        public RenderTargetId PreDepth;
        /// <summary>Depth is read as such, not as a colour.</summary>
        public bool DepthFormat = true;
        public RenderTargetId Exposure;
        /// <summary>What changes without moving, like smoke: there the past counts less.</summary>
        public RenderTargetId Reactive, TransparencyAndComposition;
        /// <summary>Fine lines that were drawn into the picture; white where there is none.</summary>
        public RenderTargetId LockInputCustom;
        /// <summary>In pixels of the small picture.</summary>
        public Vector2 JitterOffset;
        /// <summary>What makes pixels of the motion vectors.</summary>
        public Vector2 MotionVectorScale;
        public Vector2Int RenderSize, InputResourceSize;
        public bool EnableSharpening;
        /// <summary>0 to 1.</summary>
        public float Sharpness;
        /// <summary>In seconds.</summary>
        public float FrameTimeDelta;
        /// <summary>0 counts as 1.</summary>
        public float PreExposure;
        /// <summary>Nothing of the past counts.</summary>
        public bool Reset;
        public float CameraNear, CameraFar;
        /// <summary>In radians.</summary>
        public float CameraFovAngleVertical;
        public float ViewSpaceToMetersFactor;
        /// <summary>Both masks are made from the colours of solid things alone.</summary>
        public bool EnableAutoReactive;
        public RenderTargetId ColorOpaqueOnly;
        public float AutoTcThreshold = 0.05f, AutoTcScale = 1, AutoReactiveScale = 5, AutoReactiveMax = 0.9f;
        /// <summary>How bright the picture is isn't measured.</summary>
        public bool closeLuminance;
    }

    /// <summary>Finds what changes without moving: that which was drawn over the solid things.</summary>
    public sealed class GenerateReactiveDescription
    {
        public RenderTargetId ColorOpaqueOnly, ColorPreUpscale, OutReactive;
        /// <summary>Black where nothing moves by itself.</summary>
        public RenderTargetId MotionMask;
        public Vector2Int RenderSize;
        /// <summary>Differences below the threshold don't count; the rest times the scale is how little of the past is left, up to the highest value.</summary>
        public float Scale = 0.5f, CutoffThreshold = 0.2f, BinaryValue = 0.9f;
        public GenerateReactiveFlags Flags = GenerateReactiveFlags.ApplyTonemap | GenerateReactiveFlags.ApplyThreshold | GenerateReactiveFlags.UseComponentsMax;
    }
}
