namespace VeltEngine;

public sealed class BundleOperation : AsyncOperation
{
    /// <summary>Null after a failure.</summary>
    public AssetBundle? Bundle { get; internal set; }
}
