/*
 * Makes a body burst by driving its break colour, offset and progress from the curves of a record.
 * BreakMaterialBehaviour notes the values of the moment in one BreakMatChange, and its base class
 * finds the materials and has them written. At the end Reset notes the resting values, which go
 * out through the same Write.
 */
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
    /// <summary>
    /// Made by the first Fill or Reset and reused after that; IsMeant and Write rely on one of them
    /// having run.
    /// </summary>
    BreakMatChange? change;

    /// <summary>Without a body of its own that of a preview.</summary>
    private protected override Scenode? Target => base.Target is { } body && body ? body : (MagicMessage.Instance.AttackerZModel?.ModelGoComp as ModelGoComp)?.UGo;

    /// <summary>
    /// The record's type serves as the part bits that IsMeant passes to IsPart.
    /// </summary>
    private protected override void Fill(BreakMatData data, float progress)
    {
        var look = data.Share;
        change ??= new() { isAttack = true };
        (change.playable, change.reset, change.affectRangeFlag) = (Self, false, look.type);
        (change.colour, change.offest, change.dissolution) = (look.colour, look.offestCurve.At(progress), look.dissolutionCurve.At(progress));
    }

    private protected override void Reset(BreakMatData data)
    {
        change ??= new();
        // Clears the range flag too, which no longer matters: the end works on materials already
        // gathered. It leaves reset alone, so that is set right after.
        change.Release();
        (change.reset, change.colour) = (true, TimeLineMagicManager.DefaultColor);
    }

    private protected override bool IsMeant(Renderer renderer) => IsPart(renderer, change!.affectRangeFlag, false);

    private protected override void Write(Material material)
    {
        material.SetColor(ZShaderParam.BreakColorID, change!.colour);
        material.SetFloat(ZShaderParam.BreakOffsetID, change.offest);
        material.SetFloat(ZShaderParam.BreakProgressID, change.dissolution);
        // On while the clip runs and off once Reset has set the flag, so one method both applies
        // and undoes the effect.
        Switch(material, ZShaderParam.DissolutionOn, !change.reset);
    }
}
