/*
 * Stores one list of widget groups as a value for ZWidgetListDictionary.
 */
namespace Orvex.ZUi;

public sealed class ZWidgetListStorage : ValueStorage<List<ZWidget>>;
