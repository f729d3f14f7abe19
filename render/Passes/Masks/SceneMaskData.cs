namespace Halvor.Rendering;

/// <summary>How a blurred picture is to look.</summary>
/// <param name="FrameCount">steps of blurring, one in each frame</param>
public readonly record struct SceneMaskData(MaskBlurMode BlurModeData, MaskDownScale DownScaleData, int FrameCount, float BlurRadius, Color TintColor);
