using VeltEngine;

namespace Cutscene;

/// <summary>A sequence of faces in a file of its own.</summary>
public sealed class ActorFaceSequenceRuntime : DataAsset
{
    public int Id;
    public List<ActorFaceSequenceClip> Clips = [];

    public ActorFaceSequenceRuntime(int id, List<ActorFaceSequenceClip> clips) => (Id, Clips) = (id, clips);

    /// <summary>For those that are loaded.</summary>
    ActorFaceSequenceRuntime() { }
}
