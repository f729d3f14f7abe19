/*
 * Copies a clip's start and duration, and its data into its own.
 */
namespace Cutscene;

partial class ActorFaceSequenceClip : IFaceRecord<ActorFaceSequenceClip>
{
    public void CopyFrom(ActorFaceSequenceClip data) =>
        (StartTime, Duration, Data) = (data.StartTime, data.Duration, FaceRecords.Copy(data.Data, Data));
}
