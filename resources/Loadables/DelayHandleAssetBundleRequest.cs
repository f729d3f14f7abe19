namespace ZResource;

/// <summary>A bundle of the engine that is to go.</summary>
/// <param name="Operation">The unloading, once it was started.</param>
readonly record struct DelayHandleAssetBundleRequest(AssetBundle Bundle, AsyncOperation? Operation = null);
