namespace Cutscene;

partial class ActorFaceData : IFaceRecord<ActorFaceData>
{
    /// <summary>The expression alone: how eyes and mouth move by themselves is up to each record.</summary>
    public void CopyFrom(ActorFaceData data) =>
        (States, SpecialStates) = (FaceRecords.Copy(data.States, States), FaceRecords.Copy(data.SpecialStates, SpecialStates));
}
