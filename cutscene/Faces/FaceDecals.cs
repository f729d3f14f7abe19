/*
 * Works out how a picture on a face looks at one moment, taking each value from its curve or from
 * its fixed number, and hands the result to the head.
 */
using Orvex.ZGame;
using VeltEngine;

namespace Cutscene;

/// <summary>Tears, blushes and the like: pictures on a face.</summary>
static class FaceDecals
{
    /// <summary>As it is in a moment of its expression.</summary>
    public static void ShowDecal(this HeadCompBase head, ActorFaceTextureData data, float time)
    {
        var color = data.EnableColorRGBCurve ? new Color(data.ColorRedCurve.At(time), data.ColorGreenCurve.At(time), data.ColorBlueCurve.At(time)) : data.Color;
        var place = new ModelFaceHandleData
        {
            OpenFlip = data.EnableFlip,
            Param = new(data.EnableScaleCurve ? data.ScaleCurve.At(time) : data.Scale, data.EnablePosCurve ? data.PosXCurve.At(time) : data.PosX,
                data.EnablePosCurve ? data.PosYCurve.At(time) : data.PosY, data.EnableRotationCurve ? data.RotationCurve.At(time) : data.Rotation),
        };
        // Alpha has its own switch, so a decal of fixed colour can still fade. The caller has
        // checked that Texture is not empty.
        head.ReplaceTexture(data.Texture!, new(color.R, color.G, color.B, data.EnableColorAlphaCurve ? data.ColorAlphaCurve.At(time) : data.Color.A), place);
    }
}
