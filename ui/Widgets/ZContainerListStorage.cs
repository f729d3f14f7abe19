/*
 * Stores one list of containers as a value for ZContainerListDictionary.
 */
namespace Orvex.ZUi;

public sealed class ZContainerListStorage : ValueStorage<List<ZContainer>>;
