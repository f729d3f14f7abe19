using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine;

namespace Magic;

// Clips that let a body burst.

public sealed class BreakMaterialTrack : TrackAssetEx<BreakMaterialBehaviour>;

public sealed class BreakMaterialChange : PlayableAssetEx<BreakMaterialBehaviour>;

[Serializable]
public sealed class BreakMaterialBehaviour : BodyMaterialBehaviour<BreakMatData>
{
    /// <summary>Without a body of its own that of a preview.</summary>
    private protected override Scenode? Target => base.Target is { } body && body ? body : (MagicMessage.Instance.AttackerZModel?.ModelGoComp as ModelGoComp)?.UGo;

    private protected override bool IsMeant(Renderer renderer, BreakMatData data) => IsPart(renderer, data.Share.type, false);

    private protected override void Write(Material material, BreakMatData data, float progress) =>
        Write(material, data.Share.colour, data.Share.offestCurve.At(progress), data.Share.dissolutionCurve.At(progress), true);

    private protected override void Restore(in MaterialBefore before, BreakMatData data) => Write(before.Material, TimeLineMagicManager.DefaultColor, 0, 0, false);

    static void Write(Material material, Color color, float offset, float share, bool isOn)
    {
        material.SetColor(ZShaderParam.BreakColorID, color);
        material.SetFloat(ZShaderParam.BreakOffsetID, offset);
        material.SetFloat(ZShaderParam.BreakProgressID, share);
        Switch(material, ZShaderParam.DissolutionOn, isOn);
    }
}
