using Orvex.ZGame.Pure;

namespace Orvex.ZGame;

[NotifyChanged]
public struct SingGuideComponent
{
    public bool Forward;
    public float Value;

    /// <summary>Seconds; 0 while there is no bar.</summary>
    public float MaxValue;
    public float InitValue;
    public ESingGuideType Type;
}
