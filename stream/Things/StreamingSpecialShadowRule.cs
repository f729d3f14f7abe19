using VeltEngine;

namespace Orvex.Streaming;

/// <summary>For tools: things whose shadows are those of their finest level.</summary>
public sealed class StreamingSpecialShadowRule : DataAsset
{
    public List<string> OriginalShadowObject = [];
}
