namespace Orvex.ZUi;

/// <summary>What plays together, by the occasion.</summary>
public sealed class ZMotweenContainerListDictionary : StoredDictionary<MotweenAnimType, List<ZMotweenProvider>, ZMotweenListStorage>;
