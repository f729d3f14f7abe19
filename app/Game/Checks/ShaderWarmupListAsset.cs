using VeltEngine;

namespace Orvex.Core;

/// <summary>What is compiled once for each version of the resources.</summary>
public sealed class ShaderWarmupListAsset : DataAsset
{
    /// <summary>Of all collections together.</summary>
    public int VariantCount;

    public List<ShaderVariants?> Collections = [];
}
