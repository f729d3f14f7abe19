using Orvex.Utility;

namespace Orvex.ZGame;

/// <summary>Chooses the picture on the plane that floats at a body.</summary>
public sealed class ZMaterialEmoteShowInfo : ZMaterialShowInfo<ZMaterialEmoteShowInfo>
{
    static readonly Vector4 whole_ = new(1, 1, 0, 0);

    protected override void OnShow() => Choose(Look.planeUVOffset);

    protected override void OnStop()
    {
        if (Look.restoreOnStop)
            Choose(whole_);
    }

    // The body may be another one since.
    void Choose(Vector4 part) => Host?.Model?.RenderComp?.SetMaterialValue(part, ZShaderParam.DrawPlaneUVOffset, (uint)EModelRenderMask.All);
}
