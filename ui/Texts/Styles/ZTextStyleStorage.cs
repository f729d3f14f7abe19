/*
 * Names the storage type that the style table uses for values.
 */
namespace Orvex.ZUi;

public sealed class ZTextStyleStorage : ValueStorage<ZTextStyle>;
