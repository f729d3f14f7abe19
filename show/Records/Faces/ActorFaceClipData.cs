/*
 * Copies a clip's plain values, and its curve into the one it has.
 */
namespace Cutscene;

partial class ActorFaceClipData : IFaceRecord<ActorFaceClipData>
{
    public void CopyFrom(ActorFaceClipData data) =>
        (ClipName, Weight, EnableCurve, Curve) = (data.ClipName, data.Weight, data.EnableCurve, FaceRecords.Copy(data.Curve, Curve));
}
