namespace Orvex.ZGame;

/// <summary>For the sample service.</summary>
public struct SamplePureComponent
{
    public int Value;
}
