using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that let a body burst.

public sealed class BreakMaterialTrack : TrackAssetEx<BreakMaterialBehaviour>;

public sealed class BreakMaterialChange : PlayableAssetEx<BreakMaterialBehaviour>;

[Serializable]
public sealed class BreakMaterialBehaviour : BodyMaterialBehaviour
{
    public BreakMatData? data = new();

    private protected override bool IsReady => data != null;

    private protected override bool IsMeant(Renderer renderer) => IsPart(renderer, data!.Share.type, false);

    private protected override void Write(Material material, float progress) =>
        Write(material, data!.Share.colour, data.Share.offestCurve.At(progress), data.Share.dissolutionCurve.At(progress), true);

    private protected override void Restore(in Before before) => Write(before.Material, TimeLineMagicManager.DefaultColor, 0, 0, false);

    public override void Release()
    {
        data = null;
        base.Release();
    }

    static void Write(Material material, Color color, float offset, float share, bool isOn)
    {
        material.SetColor(ZShaderParam.BreakColorID, color.Linear);
        material.SetFloat(ZShaderParam.BreakOffsetID, offset);
        material.SetFloat(ZShaderParam.BreakProgressID, share);
        Switch(material, ZShaderParam.DissolutionOn, isOn);
    }
}
