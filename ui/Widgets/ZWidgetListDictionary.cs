namespace Orvex.ZUi;

/// <summary>The widget groups of a container by the names that scripts use.</summary>
public sealed class ZWidgetListDictionary : StoredDictionary<string, List<ZWidget>, ZWidgetListStorage>;
