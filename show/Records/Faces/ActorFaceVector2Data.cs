/*
 * Copies the vector and its switch, and both curves into its own.
 */
namespace Cutscene;

partial class ActorFaceVector2Data : IFaceRecord<ActorFaceVector2Data>
{
    public void CopyFrom(ActorFaceVector2Data data) =>
        (Vector2, EnableCurve, XCurve, YCurve) = (data.Vector2, data.EnableCurve, FaceRecords.Copy(data.XCurve, XCurve), FaceRecords.Copy(data.YCurve, YCurve));
}
