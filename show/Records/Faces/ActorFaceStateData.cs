/*
 * Copies a state's plain values, and its clips into its own list.
 */
namespace Cutscene;

partial class ActorFaceStateData : IFaceRecord<ActorFaceStateData>
{
    public void CopyFrom(ActorFaceStateData data) =>
        (Layer, AutoIndex, Type, Clips) = (data.Layer, data.AutoIndex, data.Type, FaceRecords.Copy(data.Clips, Clips));
}
