namespace VeltEngine;

public sealed class AssetOperation : AsyncOperation
{
    /// <summary>Null after a failure.</summary>
    public VeltObject? Asset { get; internal set; }
}
