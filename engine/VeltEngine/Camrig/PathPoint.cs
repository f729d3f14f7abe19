namespace VeltEngine.Camrig;

[Serializable]
public struct PathPoint
{
    public Vector3 position;

    /// <summary>Degrees, round the way.</summary>
    public float roll;
}
