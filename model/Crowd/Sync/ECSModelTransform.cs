namespace Orvex.ZGame;

public struct ECSModelTransform
{
    /// <summary>Which of the values are meant.</summary>
    public TransformParts dirtyBit;
    public Vector3 scale, position;
    public Quaternion rotation;
}
