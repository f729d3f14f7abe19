namespace Orvex.ZGame;

public struct ECSModelPlayAnimationData
{
    public float weight, speed;

    /// <summary>One that plays nothing lets the layer end.</summary>
    public RuntimeStateData runtimeState;
}
