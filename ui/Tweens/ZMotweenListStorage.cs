/*
 * Names a concrete storage type for provider lists, which ZMotweenContainerListDictionary uses.
 */
namespace Orvex.ZUi;

public sealed class ZMotweenListStorage : ValueStorage<List<ZMotweenProvider>>;
