namespace Orvex.ZGame;

public struct AnimationEventBlob
{
    public uint nameHash;

    /// <summary>A share of the clip.</summary>
    public float time;
    public float floatParam;
    public int intParam;
    public uint stringParamHash;
}
