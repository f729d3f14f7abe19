namespace VeltEngine.Playback;

/// <summary>Changes a pose after its clips and goals. It keeps what it needs in its own fields and allocates nothing.</summary>
public interface IPoseJob
{
    void ProcessRootMotion(PoseStream s);
    void ProcessAnimation(PoseStream s);
}
