namespace Halvor.Rendering;

/// <summary>The place of a vendor's enlarger whose library is not here. It never runs; <see cref="ZFSR3RenderPass"/> does its work.</summary>
public sealed partial class DLSSRenderPass : ZScriptableRendererPassSingleton<DLSSRenderPass>
{
    public float SettingScale { get; set; } = 0.75f;
    public float sharpness { get; set; } = 0.5f;
    internal DLSSClear dlssClear { get; private set; }

    public override bool runtimeActive { get => base.runtimeActive && SettingScale <= 1; set => base.runtimeActive = value; }

    public override bool OnInitialize() => runtimeActive = false;

    public override bool OnConfigure(ref CullingParameters cullingParameters, ref ZCameraData cameraData, ZScriptableRenderer renderer) => false;

    public void SetClear(bool clearAll) => dlssClear = clearAll ? DLSSClear.ClearAll : DLSSClear.Reset;

    public static bool IsSupported() => false;
}
