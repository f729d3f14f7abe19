namespace VeltEngine;

/// <summary>So many particles at once, in each round of the system.</summary>
[Serializable]
public struct ParticleBurst
{
    public float Time;
    public int Count;
}
