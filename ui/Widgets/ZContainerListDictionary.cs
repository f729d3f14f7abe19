namespace Orvex.ZUi;

/// <summary>The containers inside a container by the names that scripts use.</summary>
public sealed class ZContainerListDictionary : StoredDictionary<string, List<ZContainer>, ZContainerListStorage>;
