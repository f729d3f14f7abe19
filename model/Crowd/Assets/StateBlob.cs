namespace Orvex.ZGame;

public struct StateBlob : IBinarySearch<uint>
{
    /// <summary>Never 0.</summary>
    public uint hash;

    /// <summary>Seconds of the change to it.</summary>
    public float fadeDuration;
    public MotionBlob motion;
    public float length;
    public bool isLooping;
    public float speed;

    public readonly uint Key => hash;
}
