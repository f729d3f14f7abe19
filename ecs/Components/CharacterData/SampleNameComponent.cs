using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

/// <summary>For the sample service.</summary>
[NotifyChanged]
public struct SampleNameComponent
{
    public string? Value;
}
