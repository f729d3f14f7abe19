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

    /// <summary>The way over ground that the feet make, in metres a second; 0 where they make none.</summary>
    public float groundSpeed;

    public readonly uint Key => hash;
}
