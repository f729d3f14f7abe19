/*
 * Makes one face texture record like another: plain values first, then the eight curves.
 */
namespace Cutscene;

partial class ActorFaceTextureData : IFaceRecord<ActorFaceTextureData>
{
    public void CopyFrom(ActorFaceTextureData data)
    {
        (Texture, EnableFlip, Color) = (data.Texture, data.EnableFlip, data.Color);
        (PosX, PosY, Scale, Rotation) = (data.PosX, data.PosY, data.Scale, data.Rotation);
        (EnableColorRGBCurve, EnableColorAlphaCurve) = (data.EnableColorRGBCurve, data.EnableColorAlphaCurve);
        (EnablePosCurve, EnableScaleCurve, EnableRotationCurve) = (data.EnablePosCurve, data.EnableScaleCurve, data.EnableRotationCurve);
        // A plain assignment would leave both records with one curve, and the next CopyFrom into
        // either would change both. Curves are copied even if their switch is off, and one that is
        // null there becomes null here.
        ColorRedCurve = FaceRecords.Copy(data.ColorRedCurve, ColorRedCurve);
        ColorGreenCurve = FaceRecords.Copy(data.ColorGreenCurve, ColorGreenCurve);
        ColorBlueCurve = FaceRecords.Copy(data.ColorBlueCurve, ColorBlueCurve);
        ColorAlphaCurve = FaceRecords.Copy(data.ColorAlphaCurve, ColorAlphaCurve);
        PosXCurve = FaceRecords.Copy(data.PosXCurve, PosXCurve);
        PosYCurve = FaceRecords.Copy(data.PosYCurve, PosYCurve);
        ScaleCurve = FaceRecords.Copy(data.ScaleCurve, ScaleCurve);
        RotationCurve = FaceRecords.Copy(data.RotationCurve, RotationCurve);
    }
}
