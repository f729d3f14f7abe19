/*
 * Copies the layer, and vector and texture data into the objects it has.
 */
namespace Cutscene;

partial class ActorFaceSpecialStateData : IFaceRecord<ActorFaceSpecialStateData>
{
    public void CopyFrom(ActorFaceSpecialStateData data) =>
        (Layer, Vector2, Texture) = (data.Layer, FaceRecords.Copy(data.Vector2, Vector2), FaceRecords.Copy(data.Texture, Texture));
}
