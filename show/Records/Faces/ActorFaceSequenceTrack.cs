namespace Cutscene;

partial class ActorFaceSequenceTrack : IFaceRecord<ActorFaceSequenceTrack>
{
    /// <summary>Others may hold the old list of clips, so there is a new one.</summary>
    public void CopyFrom(ActorFaceSequenceTrack data) =>
        (Layer, SpecialLayer, Clips) = (data.Layer, data.SpecialLayer, FaceRecords.Copy(data.Clips, null));
}
